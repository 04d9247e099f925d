#pragma once

#include <cstdint>
#include <memory>

#include "base/Geometry.h"

namespace platform {

// What becomes of colours: each channel is multiplied and then moved, and clamped to 0 to 255.
struct ColorTransform {
  double red = 1, green = 1, blue = 1, alpha = 1;
  double redOffset = 0, greenOffset = 0, blueOffset = 0, alphaOffset = 0;

  uint32_t apply(uint32_t argb) const;

  friend bool operator==(const ColorTransform&, const ColorTransform&) = default;
};

// Pixels that the processor draws: 32 bits each, premultiplied, in the order that the GPU takes (blue, green, red,
// alpha in memory), row after row without gaps.
//
// A picture is a value, but copies share their pixels until one of them is changed; handing one on costs nothing, also
// to and from the threads that decode. Colours go in and out straight, as 0xAARRGGBB. Rectangles count whole pixels:
// fractions are dropped, and what lies outside the picture is left out.
class Picture {
 public:
  // Beyond these, making a picture leaves it empty and says so in the log.
  static constexpr int kMaxSide = 32767, kMaxArea = 8192 * 8192;

  Picture() = default;
  Picture(int width, int height, uint32_t argb = 0);

  int width() const { return m_width; }
  int height() const { return m_height; }
  bool fEmpty() const { return !m_pixels; }
  // The file it came from had no alpha channel, and nobody has changed it since.
  bool fOpaque() const { return m_fOpaque; }

  const uint32_t* pixels() const { return m_pixels.get(); }
  // Takes the pixels away from all other copies first. Valid until the picture is copied or changed otherwise.
  uint32_t* pixelsForWriting();

  // Outside the picture everything is transparent.
  uint32_t pixel(int x, int y) const;
  void setPixel(int x, int y, uint32_t argb);
  void fill(uint32_t argb);
  // Replaces what was there, as does the one below.
  void fill(const Rect& rect, uint32_t argb);
  void copyPixels(const Picture& source, const Rect& from, int x, int y);
  void transformColors(const ColorTransform& transform);

  // The smallest rectangle around everything that is not wholly transparent; empty when there is nothing.
  Rect visibleBounds() const;
  // A picture of the rectangle's size; transparent where the rectangle reaches over the edge.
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
