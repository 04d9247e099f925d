#pragma once

#include <memory>
#include <string_view>

#include "platform/formats/Zip.h"
#include "platform/movie/Node.h"

namespace platform {

// A file of item art (docs/formats.md) after reading. It never changes and is thread-safe. Copies are cheap, and all
// trees that are made from it share its drawings and pictures.
class Movie {
 public:
  Movie() = default;
  // These throw an Error if the file is damaged, incomplete, circular or too large.
  static Movie read(std::string_view bytes);
  static Movie read(const ZipFiles& files);

  bool fEmpty() const { return !m_root; }
  // Makes a new tree, in which all clips are stopped at frame 1; null for an empty movie.
  Ref<Clip> makeTree() const;
  // Draws the first frame, scaled to fit and centred. Thread-safe.
  Picture drawFitted(int width, int height) const;

 private:
  struct Symbol;
  class Reader;
  std::shared_ptr<const Symbol> m_root;
};

// Reads a file, and makes a tree whose clips play. If the file is invalid, logs that with `source` and returns null.
Ref<Clip> loadMovie(std::string_view bytes, std::string_view source);

}  // namespace platform
