#pragma once

#include <array>
#include <vector>

#include "display/display3d/Position.h"
#include "rooms/pathfinder/RoomGridPoly.h"

namespace platform {
class Xml;
}

// The shapes of a suite, of which nothing is ever seen. On the floor, x is `a` and y is `b`.
namespace rooms {

// One block of a piece of furniture, about the piece's own origin.
struct BoundingBoxElement {
  Position min, max;  // in the units of the item's description
  double scale = 1;
  double angle = 0;  // about the upright axis

  Position getMin() const { return {min.a * scale, min.b * scale, min.c * scale}; }
  Position getMax() const { return {max.a * scale, max.b * scale, max.c * scale}; }
  Rect getFootprintUnrotated() const;
  RoomGridPoly getFootprint() const;
};

struct BoundingBox {
  // A block for each `bounds` of an item's description.
  static BoundingBox readFromXML(const platform::Xml& xml, double scale = 1, double angle = 0);

  // The corner of the block in which it has the least `a`: also for the upper one, which item files are made for. The
  // origin without blocks.
  Position getMin() const;
  Position getMax() const;

  std::vector<BoundingBoxElement> elements;
};

// Where the floor is seen, in the scene.
struct FloorPlane {
  Rect bounds() const { return outline().getBoundingRect(); }
  bool isPtInPlane(Point point) const { return outline().contains(point); }
  RoomGridPoly outline() const { return {{topLeft, topRight, bottomRight, bottomLeft}}; }

  Point topLeft, topRight, bottomRight, bottomLeft;
};

// "room.xml", which is the same for all suites.
struct CondoLayout {
  // The scene is 990 wide, and has the camera's axis so far from its left edge.
  static constexpr double xCenter = 539;

  // Throws an Error when the document has no camera or no floor.
  explicit CondoLayout(const platform::Xml& xml);

  Rect rect;  // of the scene in the room's view
  Position positionCamera;
  Point focalPoint;
  double focalLength;
  int32_t gridsize;
  FloorPlane floorPlane;
  std::vector<Position> perimeter;  // where people walk
};

}  // namespace rooms
