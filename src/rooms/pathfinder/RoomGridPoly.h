#pragma once

#include <vector>

#include "base/Geometry.h"

namespace platform {
class Path;
}

namespace rooms {

// A polygon, closed from its last corner to the first.
struct RoomGridPoly {
  static RoomGridPoly fromRect(const Rect& rect);

  // Whether two polygons overlap or touch. The answer is exact for convex ones.
  static bool intersects(const RoomGridPoly& first, const RoomGridPoly& second);

  // Uses the even-odd rule. Of an upright rectangle, the left and top edges count as inside, the others don't.
  bool contains(Point point) const;
  bool containsPoly(const RoomGridPoly& other) const;
  Rect getBoundingRect() const;
  platform::Path outline() const;

  void offset(double dx, double dy);
  // Rotates about the origin, counter-clockwise on the screen.
  void rotate(double radAngle);

  friend bool operator==(const RoomGridPoly&, const RoomGridPoly&) = default;

  std::vector<Point> vertices;
};

}  // namespace rooms
