#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>

#include "platform/picture/Picture.h"

// Arithmetic on single pixels, for the files in the folders picture and text.
namespace platform {

// Multiplies all four channels by factor / 255 and rounds, for a factor from 0 to 255. Works on two channels at a time.
inline uint32_t scalePixel(uint32_t pixel, uint32_t factor) {
  uint32_t even = (pixel & 0xFF00FF) * factor + 0x800080;
  uint32_t odd = (pixel >> 8 & 0xFF00FF) * factor + 0x800080;
  even = (even + (even >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
  odd = (odd + (odd >> 8 & 0xFF00FF)) & 0xFF00FF00;
  return even | odd;
}

inline uint32_t premultiply(uint32_t argb) {
  uint32_t alpha = argb >> 24;
  if (alpha == 255) return argb;
  return alpha << 24 | (scalePixel(argb, alpha) & 0xFFFFFF);
}

inline uint32_t unpremultiply(uint32_t pixel) {
  uint32_t alpha = pixel >> 24;
  if (alpha == 255 || alpha == 0) return pixel;
  auto straight = [&](int shift) {
    return std::min<uint32_t>(255, ((pixel >> shift & 255) * 255 + alpha / 2) / alpha) << shift;
  };
  return alpha << 24 | straight(16) | straight(8) | straight(0);
}

// Blends the upper pixel over the lower one; both are premultiplied.
inline uint32_t over(uint32_t upper, uint32_t lower) {
  return upper + scalePixel(lower, 255 - (upper >> 24));
}

// For premultiplied pixels that aren't in a Picture.
void transformPixels(uint32_t* pixels, std::size_t count, const ColorTransform& transform);

// Converts a double to an integer, dropping the fraction. Safe for any value.
inline int wholePixel(double value) {
  constexpr double kLimit = 1 << 30;
  return value >= -kLimit && value <= kLimit ? int(value) : value > 0 ? int(kLimit) : value < 0 ? -int(kLimit) : 0;
}

}  // namespace platform
