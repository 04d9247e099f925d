#pragma once

#include <array>
#include <vector>

#include "display/display3d/Position.h"
#include "rooms/pathfinder/RoomGridPoly.h"

namespace platform {
class Xml;
}

// The invisible shapes of a suite: blocks and the floor. On the floor, x is `a` and y is `b`.
namespace rooms {

// One block of a piece of furniture, relative to the piece's origin.
struct BoundingBoxElement {
  Position min, max;  // in the units of the item's description
  double scale = 1;
  double angle = 0;  // about the vertical axis

  Position getMin() const { return {min.a * scale, min.b * scale, min.c * scale}; }
  Position getMax() const { return {max.a * scale, max.b * scale, max.c * scale}; }
  Rect getFootprintUnrotated() const;
  RoomGridPoly getFootprint() const;
};

struct BoundingBox {
  // A block for each `bounds` of an item's description.
  static BoundingBox readFromXML(const platform::Xml& xml, double scale = 1, double angle = 0);

  // The lower or the upper corner of one block: the one whose corner has the least `a`. That is so for the upper
  // corner, too, since item files are made for it. The origin if there are no blocks.
  Position getMin() const;
  Position getMax() const;

  std::vector<BoundingBoxElement> elements;
};

// The outline of the floor as it is seen in the scene.
struct FloorPlane {
  Rect bounds() const { return outline().getBoundingRect(); }
  bool isPtInPlane(Point point) const { return outline().contains(point); }
  RoomGridPoly outline() const { return {{topLeft, topRight, bottomRight, bottomLeft}}; }

  Point topLeft, topRight, bottomRight, bottomLeft;
};

// The document "room.xml", which is the same for all suites.
struct CondoLayout {
  // The x of the camera's axis in the scene, which is 990 wide.
  static constexpr double xCenter = 539;

  // Throws an Error when the document has no camera or no floor.
  explicit CondoLayout(const platform::Xml& xml);

  Rect rect;  // the place of the scene in the room's view
  Position positionCamera;
  Point focalPoint;
  double focalLength;
  int32_t gridsize;
  FloorPlane floorPlane;
  std::vector<Position> perimeter;  // the corners of the floor on which people walk
};

}  // namespace rooms
