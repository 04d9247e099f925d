#pragma once

#include <cstdint>
#include <vector>

#include "base/Geometry.h"

namespace glaze {

// The rectangles of a large picture that hold all that shows of it. A software renderer fills holes like anything else,
// and the frames and lights around a game's table are mostly hole.
class ShownParts {
 public:
  // The picture is transparent.
  void reset(int width, int height);
  // This came to it. What was there before counts on, so that there may be more parts than needed, never fewer.
  void add(int x, int y, int width, int height, const uint32_t* pixels, int widthRow);
  // In pixels, side by side. Empty when drawing them apart wouldn't pay.
  const std::vector<Rect>& rgpart() const { return m_rgpart; }

 private:
  void findParts();

  int m_width = 0, m_height = 0, m_ctileRow = 0;
  std::vector<bool> m_rgfShown;  // by tile
  std::vector<Rect> m_rgpart;
};

}  // namespace glaze
