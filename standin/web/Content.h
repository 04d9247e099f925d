#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "standin/web/WebRequest.h"

namespace standin {

// The content server's files: texts, manifests, pictures, effects, fonts and sounds. They are made when they are asked
// for, and kept in memory. No path leads to a file of this machine.
std::optional<WebAnswer> contentOf(std::string_view stPath);

// A row for a feature's files that are the same in every world, and so are made once. `pattern` is a path below the
// host, in which '*' stands for any characters. Where the function makes nothing, there is no such file.
struct Content {
  std::string_view pattern;
  std::optional<std::string> (*make)(std::string_view stPath);

  void add() const;
};

// From now on, what took long to make is also kept in a folder beside the program, for all its runs, also for those
// at the same time. It is forgotten there when the program or its data have changed.
void keepContentOnDisk();

// How much is kept in memory.
std::size_t cbyteOfContent();

// The client does without these: pictures that players made, say.
bool fMayBeMissing(std::string_view stPath);

}  // namespace standin
