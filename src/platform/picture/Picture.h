#pragma once

#include <cstdint>
#include <memory>

#include "base/Geometry.h"

namespace platform {

// A colour transform: each channel is multiplied, then an offset is added, and the result is clamped to 0 to 255.
struct ColorTransform {
  double red = 1, green = 1, blue = 1, alpha = 1;
  double redOffset = 0, greenOffset = 0, blueOffset = 0, alphaOffset = 0;

  uint32_t apply(uint32_t argb) const;

  friend bool operator==(const ColorTransform&, const ColorTransform&) = default;
};

// An image in the processor's memory: 32 bits per pixel, premultiplied, in the GPU's order (blue, green, red, alpha),
// row after row without gaps.
//
// A picture has value semantics, but copies share their pixels until one is changed (copy on write). Passing one on is
// cheap, also between threads. Colours in functions are not premultiplied: 0xAARRGGBB. Rectangles are in whole pixels:
// fractions are dropped, and parts outside the picture are ignored.
class Picture {
 public:
  // A picture that exceeds these limits is empty, which is logged.
  static constexpr int kMaxSide = 32767, kMaxArea = 8192 * 8192;

  Picture() = default;
  Picture(int width, int height, uint32_t argb = 0);

  int width() const { return m_width; }
  int height() const { return m_height; }
  bool fEmpty() const { return !m_pixels; }
  // Whether the picture comes from a file without an alpha channel, and hasn't changed since.
  bool fOpaque() const { return m_fOpaque; }

  const uint32_t* pixels() const { return m_pixels.get(); }
  // Copies the pixels first if others share them. The pointer is valid until the picture is copied or changed
  // otherwise.
  uint32_t* pixelsForWriting();

  // Transparent outside the picture.
  uint32_t pixel(int x, int y) const;
  void setPixel(int x, int y, uint32_t argb);
  void fill(uint32_t argb);
  // These two replace pixels, instead of blending.
  void fill(const Rect& rect, uint32_t argb);
  void copyPixels(const Picture& source, const Rect& from, int x, int y);
  void transformColors(const ColorTransform& transform);

  // The smallest rectangle around all pixels that aren't fully transparent; may be empty.
  Rect visibleBounds() const;
  // A new picture with the rectangle's size. Parts outside this picture are transparent.
  Picture cropped(const Rect& rect) const;
  Picture scaled(int width, int height) const;

  friend bool operator==(const Picture& a, const Picture& b);

 private:
  friend class PictureReader;

  std::shared_ptr<uint32_t[]> m_pixels;
  int m_width = 0, m_height = 0;
  bool m_fOpaque = false;
};

}  // namespace platform
