#pragma once

#include <vector>

#include "base/Geometry.h"

namespace platform {
class Path;
}

namespace rooms {

// A polygon, closed from its last corner to the first. It is a value.
struct RoomGridPoly {
  static RoomGridPoly fromRect(const Rect& rect);

  // Exact for convex ones. Those that only touch intersect too.
  static bool intersects(const RoomGridPoly& first, const RoomGridPoly& second);

  // By the even-odd rule. Of an upright rectangle, the left and top edges are inside and the others aren't.
  bool contains(Point point) const;
  bool containsPoly(const RoomGridPoly& other) const;
  Rect getBoundingRect() const;
  platform::Path outline() const;

  void offset(double dx, double dy);
  // About the origin, against the clock on the screen.
  void rotate(double radAngle);

  friend bool operator==(const RoomGridPoly&, const RoomGridPoly&) = default;

  std::vector<Point> vertices;
};

}  // namespace rooms
