/*
 * Divides a picture into square tiles, marks those that visible pixels touch, and turns the marked
 * tiles into a few rectangles. `reset` has to come first, since it sizes the grid. Each `add` only
 * sets marks and then rebuilds the rectangles from the whole grid.
 */
#include "platform/glaze/ShownParts.h"

#include <algorithm>

namespace glaze {

namespace shownParts_cpp {

constexpr int kTile = 32;
constexpr std::size_t kMostParts = 32;
constexpr double kMostShown = 0.8;

bool fEmpty(const uint32_t* pixels, int count) {
  uint32_t any = 0;
  for (int i = 0; i < count; ++i) any |= pixels[i];
  return any == 0;
}

}  // namespace shownParts_cpp

void ShownParts::reset(int width, int height) {
  using namespace shownParts_cpp;
  m_width = width;
  m_height = height;
  // Rounded up, so that a partial tile at the edge counts: a width of 100 gives 4 tiles.
  m_ctileRow = (width + kTile - 1) / kTile;
  m_rgfShown.assign(std::size_t(m_ctileRow) * std::size_t((height + kTile - 1) / kTile), false);
  m_rgpart.clear();
}

void ShownParts::add(int x, int y, int width, int height, const uint32_t* pixels, int widthRow) {
  using namespace shownParts_cpp;
  // With smoothing, a pixel also affects the one beside it.
  auto mark = [this](int xAt, int yAt) {
    if (xAt < 0 || yAt < 0 || xAt >= m_width || yAt >= m_height) return;
    m_rgfShown[std::size_t(yAt / kTile) * std::size_t(m_ctileRow) + std::size_t(xAt / kTile)] = true;
  };
  for (int yAt = y; yAt < y + height; ++yAt, pixels += widthRow) {
    for (int xAt = x; xAt < x + width;) {
      // The row is cut at tile borders: pixels 20 to 69 are examined as 20 to 31, 32 to 63 and 64
      // to 69.
      int end = std::min((xAt / kTile + 1) * kTile, x + width);
      if (!fEmpty(pixels + (xAt - x), end - xAt)) {
        // A visible pixel at the end of a span also marks the place beside it: one at 32 marks 31,
        // in the tile to the left.
        int first = pixels[xAt - x] ? xAt - 1 : xAt, last = pixels[end - 1 - x] ? end : end - 1;
        // The row below is limited to the picture. Otherwise the last row, if alone in its tiles,
        // would mark only the tiles above.
        for (int yNear : {yAt - 1, std::min(yAt + 1, m_height - 1)}) {
          for (int xNear : {first, xAt, last}) mark(xNear, yNear);
        }
      }
      xAt = end;
    }
  }
  findParts();
}

// Joins tiles into horizontal runs, and equal runs in consecutive rows into one rectangle.
void ShownParts::findParts() {
  using namespace shownParts_cpp;
  m_rgpart.clear();
  double shown = 0;
  for (int y = 0; y < m_height; y += kTile) {
    auto row = m_rgfShown.begin() + std::ptrdiff_t(y / kTile) * m_ctileRow, rowEnd = row + m_ctileRow;
    for (auto end = row;;) {
      auto start = std::find(end, rowEnd, true);
      if (start == rowEnd) break;
      end = std::find(start, rowEnd, false);
      double left = double(start - row) * kTile, right = std::min(double(end - row) * kTile, double(m_width));
      double height = std::min(kTile, m_height - y);
      shown += (right - left) * height;
      // Only a rectangle that ends exactly at this row and has the same edges can grow. Tiles 1
      // and 2 marked in the first two rows become {32, 0, 64, 64}.
      auto above = std::ranges::find_if(
          m_rgpart, [&](const Rect& part) { return part.bottom() == y && part.x == left && part.right() == right; });
      if (above == m_rgpart.end()) {
        m_rgpart.push_back({left, double(y), right - left, height});
      } else {
        above->height += height;
      }
    }
  }
  // Many rectangles, or ones that cover over 80% of the picture, are given up for an empty list.
  if (m_rgpart.size() > kMostParts || shown > kMostShown * m_width * m_height) m_rgpart.clear();
}

}  // namespace glaze
