#pragma once

#include <cstdint>

#include "platform/picture/Picture.h"

namespace platform {

// What is laid around or over a picture: on texts by the processor, on whole objects by the GPU layer.
struct Effect {
  enum class Kind { Blur, Glow, DropShadow };

  static Effect blur(double blur) { return {Kind::Blur, 0, 1, blur, blur}; }
  static Effect glow(uint32_t color, double alpha, double blur) { return {Kind::Glow, color, alpha, blur, blur}; }
  static Effect dropShadow(double distance, double degAngle, uint32_t color, double alpha, double blur) {
    return {Kind::DropShadow, color, alpha, blur, blur, distance, degAngle};
  }

  Kind kind = Kind::Glow;
  uint32_t color = 0;  // 0xRRGGBB
  double alpha = 1;    // above 1 it makes the glow denser
  // Pixels. Nothing reaches further from where it was than 0.67 of these.
  double blurX = 0, blurY = 0;
  double distance = 0, degAngle = 0;  // of the shadow; 0 is to the right, 90 down

  friend bool operator==(const Effect&, const Effect&) = default;
};

// Draws the effect into the picture itself, which must have room for it: the picture doesn't grow.
void applyEffect(Picture& picture, const Effect& effect);

}  // namespace platform
