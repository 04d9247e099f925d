#pragma once

#include <cstdint>

#include "platform/picture/Picture.h"

namespace platform {

// A glow, shadow or the like around a picture. The processor applies it to texts, the GPU layer to whole objects.
struct Effect {
  enum class Kind { Blur, Glow, DropShadow };

  static Effect blur(double blur) { return {Kind::Blur, 0, 1, blur, blur}; }
  static Effect glow(uint32_t color, double alpha, double blur) { return {Kind::Glow, color, alpha, blur, blur}; }
  static Effect dropShadow(double distance, double degAngle, uint32_t color, double alpha, double blur) {
    return {Kind::DropShadow, color, alpha, blur, blur, distance, degAngle};
  }

  Kind kind = Kind::Glow;
  uint32_t color = 0;  // 0xRRGGBB
  double alpha = 1;    // a value above 1 makes the glow denser
  // In pixels. The effect reaches at most 0.67 of these beyond the picture.
  double blurX = 0, blurY = 0;
  double distance = 0, degAngle = 0;  // of the shadow; 0 degrees is to the right, 90 down

  friend bool operator==(const Effect&, const Effect&) = default;
};

// Draws the effect into the picture, which must have enough space around its content: its size doesn't change.
void applyEffect(Picture& picture, const Effect& effect);

}  // namespace platform
