#pragma once

#include <cstdint>
#include <vector>

#include "base/Geometry.h"

namespace glaze {

// Finds the parts of a large picture that aren't transparent, so that only these are drawn: a software renderer spends
// as much time on transparent pixels, and the frames and lights around a game's table are mostly empty.
class ShownParts {
 public:
  // Starts with a transparent picture.
  void reset(int width, int height);
  // Adds pixels that were drawn into the picture. Those that they replace still count, so there may be too many parts,
  // but never too few.
  void add(int x, int y, int width, int height, const uint32_t* pixels, int widthRow);
  // Rectangles in pixels that don't overlap. Empty if drawing them separately wouldn't save time.
  const std::vector<Rect>& rgpart() const { return m_rgpart; }

 private:
  void findParts();

  int m_width = 0, m_height = 0, m_ctileRow = 0;
  std::vector<bool> m_rgfShown;  // for each tile, whether anything in it is visible
  std::vector<Rect> m_rgpart;
};

}  // namespace glaze
