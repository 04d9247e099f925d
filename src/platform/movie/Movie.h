#pragma once

#include <memory>
#include <string_view>

#include "platform/formats/Zip.h"
#include "platform/movie/Node.h"

namespace platform {

// A file of item art that has been read (docs/formats.md). It never changes: copies cost nothing, any thread may read
// one and hand it on, and all trees that are made of it share its drawings and pictures.
class Movie {
 public:
  Movie() = default;
  // Throw an Error for a file that is damaged, incomplete, circular or too large.
  static Movie read(std::string_view bytes);
  static Movie read(const ZipFiles& files);

  bool fEmpty() const { return !m_root; }
  // A new tree each time, with all its clips standing at frame 1; none for an empty movie.
  Ref<Clip> makeTree() const;
  // Its first frame, whole and in the middle. For any thread.
  Picture drawFitted(int width, int height) const;

 private:
  struct Symbol;
  class Reader;
  std::shared_ptr<const Symbol> m_root;
};

// A new tree whose clips play. For a file that is refused none, and a line in the log that names the source.
Ref<Clip> loadMovie(std::string_view bytes, std::string_view source);

}  // namespace platform
