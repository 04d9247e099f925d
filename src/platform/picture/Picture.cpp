/*
 * Stores, edits, crops, scales and compares premultiplied 32-bit images whose copies share one
 * buffer. Methods that change pixels get their pointer from pixelsForWriting, which first gives
 * the picture its own buffer if the current one is shared. Rectangles pass through wholeArea and
 * cut, or through shared when two pictures are involved, so the loops contain no bounds checks of
 * their own. Colours are premultiplied on the way in and unpremultiplied on the way out.
 */
#include "platform/picture/Picture.h"

#include <algorithm>
#include <cstring>

#include "base/Log.h"
#include "base/Text.h"
#include "platform/picture/Canvas.h"
#include "platform/picture/Pixels.h"

namespace platform {

namespace picture_cpp {

struct Area {
  int left, top, right, bottom;

  bool fEmpty() const { return left >= right || top >= bottom; }
};

// Position and size are truncated separately, so x = 1.6 with width 1.6 covers 1 to 2, not 1 to 3.
Area wholeArea(const Rect& rect) {
  int x = wholePixel(rect.x), y = wholePixel(rect.y);
  return {x, y, x + wholePixel(rect.width), y + wholePixel(rect.height)};
}

Area cut(const Area& area, int width, int height) {
  return {std::max(area.left, 0), std::max(area.top, 0), std::min(area.right, width), std::min(area.bottom, height)};
}

// The part of `from` that is inside the source and, moved to (x, y), also inside the target.
Area shared(const Picture& source, const Rect& from, const Picture& target, int64_t x, int64_t y) {
  // Cuts in the source's coordinates, for which the target's edges are moved back by (dx, dy).
  // Copying {0, 2, 4, 2} to (1, 1) within 4 x 4 pixels gives dx = 1 and dy = -1, so columns 0 to 3
  // and rows 2 to 4 remain, ends excluded.
  Area area = cut(wholeArea(from), source.width(), source.height());
  int64_t dx = x - wholePixel(from.x), dy = y - wholePixel(from.y);
  return {int(std::max<int64_t>(area.left, -dx)), int(std::max<int64_t>(area.top, -dy)),
          int(std::min<int64_t>(area.right, target.width() - dx)),
          int(std::min<int64_t>(area.bottom, target.height() - dy))};
}

// Adding 0.5 before the fraction is dropped rounds to the nearest integer. For 100 * 2 - 300 the
// result is negative and becomes 0.
uint32_t transformed(uint32_t value, double factor, double offset) {
  return uint32_t(std::clamp(wholePixel(value * factor + offset + 0.5), 0, 255));
}

}  // namespace picture_cpp

using picture_cpp::Area;

uint32_t ColorTransform::apply(uint32_t argb) const {
  using picture_cpp::transformed;
  return transformed(argb >> 24, alpha, alphaOffset) << 24 | transformed(argb >> 16 & 255, red, redOffset) << 16 |
         transformed(argb >> 8 & 255, green, greenOffset) << 8 | transformed(argb & 255, blue, blueOffset);
}

Picture::Picture(int width, int height, uint32_t argb) {
  if (width <= 0 || height <= 0) return;
  if (width > kMaxSide || height > kMaxSide || int64_t(width) * height > kMaxArea) {
    logLine(LogLevel::Warn, "Picture", text("Picture: too large: ", width, " x ", height));
    return;
  }
  m_width = width;
  m_height = height;
  // make_shared sets the pixels to zero, which is fully transparent, so a fill is needed only for
  // other colours.
  m_pixels = std::make_shared<uint32_t[]>(std::size_t(width) * height);
  if (argb) fill(argb);
}

uint32_t* Picture::pixelsForWriting() {
  // Cleared even if the new pixels turn out opaque, so code that wants the flag must set it after
  // this call.
  m_fOpaque = false;
  if (m_pixels && m_pixels.use_count() > 1) {
    std::size_t count = std::size_t(m_width) * m_height;
    auto own = std::make_shared_for_overwrite<uint32_t[]>(count);
    std::memcpy(own.get(), m_pixels.get(), count * 4);
    m_pixels = std::move(own);
  }
  return m_pixels.get();
}

uint32_t Picture::pixel(int x, int y) const {
  if (x < 0 || y < 0 || x >= m_width || y >= m_height) return 0;
  return unpremultiply(m_pixels[std::size_t(y) * m_width + x]);
}

void Picture::setPixel(int x, int y, uint32_t argb) {
  if (x < 0 || y < 0 || x >= m_width || y >= m_height) return;
  pixelsForWriting()[std::size_t(y) * m_width + x] = premultiply(argb);
}

void Picture::fill(uint32_t argb) {
  uint32_t* pixels = pixelsForWriting();
  std::fill_n(pixels, std::size_t(m_width) * m_height, premultiply(argb));
}

void Picture::fill(const Rect& rect, uint32_t argb) {
  Area area = picture_cpp::cut(picture_cpp::wholeArea(rect), m_width, m_height);
  if (area.fEmpty()) return;
  uint32_t* pixels = pixelsForWriting();
  for (int y = area.top; y < area.bottom; ++y) {
    std::fill_n(pixels + std::size_t(y) * m_width + area.left, area.right - area.left, premultiply(argb));
  }
}

void Picture::copyPixels(const Picture& source, const Rect& from, int x, int y) {
  Area area = picture_cpp::shared(source, from, *this, x, y);
  if (area.fEmpty()) return;
  // The extra reference makes pixelsForWriting allocate a new buffer when source and target are
  // the same, so memcpy reads the old pixels and its ranges don't overlap.
  Picture kept = source;  // the source may be this picture
  uint32_t* pixels = pixelsForWriting();
  int dx = x - wholePixel(from.x), dy = y - wholePixel(from.y);
  for (int row = area.top; row < area.bottom; ++row) {
    std::memcpy(pixels + std::size_t(row + dy) * m_width + area.left + dx,
                kept.pixels() + std::size_t(row) * kept.m_width + area.left, std::size_t(area.right - area.left) * 4);
  }
}

void Picture::transformColors(const ColorTransform& transform) {
  // An identity transform returns before pixelsForWriting, which keeps the buffer shared and the
  // opaque flag as it was.
  if (fEmpty() || transform == ColorTransform()) return;
  transformPixels(pixelsForWriting(), std::size_t(m_width) * m_height, transform);
}

void transformPixels(uint32_t* pixels, std::size_t count, const ColorTransform& transform) {
  // All channels are transformed in the same way, so one grey ramp serves as a look-up table for all four.
  uint32_t ramp[256];
  // The index is put in all four bytes: 100 becomes 0x64646464, and each byte of the result is one
  // channel's answer for 100.
  for (uint32_t i = 0; i < 256; ++i) ramp[i] = transform.apply(i * 0x01010101);
  for (std::size_t i = 0; i < count; ++i) {
    // Fully transparent pixels don't change, since they have no colour.
    if (!(pixels[i] >> 24)) continue;
    uint32_t argb = unpremultiply(pixels[i]);
    pixels[i] = premultiply((ramp[argb >> 24] & 0xFF000000) | (ramp[argb >> 16 & 255] & 0xFF0000) |
                            (ramp[argb >> 8 & 255] & 0xFF00) | (ramp[argb & 255] & 0xFF));
  }
}

Rect Picture::visibleBounds() const {
  int left = m_width, right = 0, top = m_height, bottom = 0;
  for (int y = 0; y < m_height; ++y) {
    const uint32_t* row = m_pixels.get() + std::size_t(y) * m_width;
    int first = int(std::find_if(row, row + m_width, [](uint32_t pixel) { return pixel != 0; }) - row);
    if (first == m_width) continue;
    // The search from the right needs no lower limit, since the pixel at `first` isn't zero.
    int last = m_width - 1;
    while (!row[last]) --last;
    left = std::min(left, first);
    right = std::max(right, last + 1);
    top = std::min(top, y);
    bottom = y + 1;
  }
  if (bottom == 0) return {};
  return {double(left), double(top), double(right - left), double(bottom - top)};
}

Picture Picture::cropped(const Rect& rect) const {
  Picture part(wholePixel(rect.width), wholePixel(rect.height));
  part.copyPixels(*this, rect, 0, 0);
  return part;
}

Picture Picture::scaled(int width, int height) const {
  // An empty picture has to leave here, since its width and height of zero would be divisors
  // below.
  if (fEmpty() || (width == m_width && height == m_height)) return *this;
  Canvas canvas(width, height);
  canvas.draw(*this, Matrix::scaling(double(width) / m_width, double(height) / m_height));
  return canvas.finish();
}

// The opaque flag isn't compared. Two empty pictures are equal, as both have a null buffer.
bool operator==(const Picture& a, const Picture& b) {
  if (a.m_width != b.m_width || a.m_height != b.m_height) return false;
  return a.m_pixels == b.m_pixels ||
         std::memcmp(a.m_pixels.get(), b.m_pixels.get(), std::size_t(a.m_width) * a.m_height * 4) == 0;
}

}  // namespace platform
