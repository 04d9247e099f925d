#pragma once

#include <cmath>
#include <numbers>

#include "base/Geometry.h"
#include "display/display3d/Position.h"

// Directions in degrees: 0 is towards the viewer, 90 to the right. An avatar in a room can face six ways.
namespace rooms {

constexpr double radFromDeg(double deg) {
  return deg * std::numbers::pi / 180;
}

inline double degFacingOfTravel(const Position& from, const Position& to) {
  double deg = std::atan2(from.b - to.b, to.a - from.a) / radFromDeg(1);
  if (deg > 157.5 || deg < -157.5) return 270;
  return deg > 112.5 ? 315 : deg > 67.5 ? 0 : deg > 22.5 ? 45 : deg > -22.5 ? 90 : 180;
}

// The direction, of those six, towards a point at this offset from the avatar's feet on the screen.
inline double degFacingTowards(Point offset) {
  double deg = std::fmod(450 - std::atan2(offset.y, offset.x) / radFromDeg(1), 360);
  if (deg > 339 || deg <= 23.5) return 0;
  return deg <= 67.5 ? 45 : deg <= 135 ? 90 : deg <= 225 ? 180 : deg <= 292.5 ? 270 : 315;
}

}  // namespace rooms
