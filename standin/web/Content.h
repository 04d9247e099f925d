#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "standin/web/WebRequest.h"

namespace standin {

// The files of the content server: texts, manifests, pictures, effects, fonts and sounds. They are made when requested,
// and kept in memory. No path leads to a file on this machine.
std::optional<WebAnswer> contentOf(std::string_view stPath);

// A row for files of a feature that are the same in every world, so that they are made once. `pattern` is a path
// relative to the host, in which '*' stands for any characters. If the function makes nothing, there is no such file.
struct Content {
  std::string_view pattern;
  std::optional<std::string> (*make)(std::string_view stPath);

  void add() const;
};

// Also keeps files that took long to make in a folder beside the program, from now on. All runs of the program share
// them, even at the same time. When the program or its data change, the folder is cleared.
void keepContentOnDisk();

// The size of everything that is kept in memory, in bytes.
std::size_t cbyteOfContent();

// True for a file that the client can do without, such as a picture that a player has made.
bool fMayBeMissing(std::string_view stPath);

}  // namespace standin
