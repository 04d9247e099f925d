#pragma once

#include <cstdint>

#include "base/Geometry.h"

namespace rooms {

// Converts between the screen of the room camera and a room view's 2880 by 2160, by the margins that the room's picture
// leaves.
struct Vellum9Offsets {
  // The scale of the regions of doors and seats. It doesn't depend on the floor's scale.
  static constexpr double scaleVellum9ToGpu = 32. / 11;
  static constexpr int32_t dxQylonRoomHCenter = 1440, dxVellum9RoomHCenter = 539;

  int32_t top = 0, left = 0, bottom = 0, right = 0;
  // Shifts the floor's picture and the area that takes its touches, but nothing else.
  int32_t xOffsetGpu = 0;
  bool fScale = true;

  double scaleGpuFloor() const { return fScale ? (2880 - left - right) / 990. : 1; }
  int32_t yOffsetGpu() const { return top; }

  Point screenToDesign(Point screen) const {
    if (scaleGpuFloor() == 1) return {screen.x + dxVellum9RoomHCenter, screen.y};
    return screen * scaleGpuFloor() + origin();
  }
  Point designToScreen(Point design) const {
    return {(design.x - dxQylonRoomHCenter) / scaleGpuFloor(), (design.y - top) / scaleGpuFloor()};
  }
  Rect layoutToDesign(const Rect& region) const {
    return Matrix::scaling(scaleVellum9ToGpu, scaleVellum9ToGpu).apply(region).moved(origin().x, origin().y);
  }

 private:
  Point origin() const { return {dxQylonRoomHCenter, double(top)}; }
};

}  // namespace rooms
