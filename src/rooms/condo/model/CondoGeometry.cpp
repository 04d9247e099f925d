/*
 * Computes the blocks of furniture and reads the suite's layout from XML. Blocks keep the
 * description's units together with a scale and an angle, which are applied only when a corner or
 * a footprint is asked for. The layout is checked while it is read, so a CondoLayout that exists
 * has a positive focal length and a floor with four corners.
 */
#include "rooms/condo/model/CondoGeometry.h"

#include <algorithm>

#include "base/Error.h"
#include "platform/formats/Xml.h"

namespace rooms {

Rect BoundingBoxElement::getFootprintUnrotated() const {
  // The last two values are sizes, not corners: with a scale of 2, `min.a` 10 and `max.a` 40, the
  // rectangle starts at 20 and is 60 wide.
  return {scale * min.a, scale * min.b, scale * (max.a - min.a), scale * (max.b - min.b)};
}

RoomGridPoly BoundingBoxElement::getFootprint() const {
  RoomGridPoly poly = RoomGridPoly::fromRect(getFootprintUnrotated());
  poly.rotate(angle);
  return poly;
}

BoundingBox BoundingBox::readFromXML(const platform::Xml& xml, double scale, double angle) {
  BoundingBox box;
  for (const platform::Xml& bounds : xml.children("bounds")) {
    box.elements.push_back({{bounds.number("xmin"), bounds.number("ymin"), bounds.number("zmin")},
                            {bounds.number("xmax"), bounds.number("ymax"), bounds.number("zmax")},
                            scale,
                            angle});
  }
  return box;
}

Position BoundingBox::getMin() const {
  // `std::ranges::min` needs at least one element.
  if (elements.empty()) return {};
  return std::ranges::min(elements, {}, [](const BoundingBoxElement& each) { return each.getMin().a; }).getMin();
}

Position BoundingBox::getMax() const {
  if (elements.empty()) return {};
  // With upper corners at `a` = 50 and 80, the one at 50 is returned, with its own `b` and `c`.
  // Values of different blocks are never mixed.
  return std::ranges::min(elements, {}, [](const BoundingBoxElement& each) { return each.getMax().a; }).getMax();
}

CondoLayout::CondoLayout(const platform::Xml& xml)
    : rect{xml.number("x"), xml.number("y"), xml.number("width"), xml.number("height")} {
  platform::Xml camera = xml["Camera"], layout = xml["Layout"];
  positionCamera = {camera.number("x"), camera.number("y"), camera.number("z")};
  focalPoint = {camera.number("focalX"), camera.number("focalY")};
  focalLength = camera.number("focalLength");
  // A `gridsquare` of 2.5 gives 25. The clamp keeps the number within the range of int32_t.
  gridsize = int32_t(std::clamp(layout.number("gridsquare") * 10, 0., 1e6));

  std::vector<Point> corners;
  for (const platform::Xml& vertex : layout["Perimeter"].children("Vertex"))
    corners.push_back({vertex.number("x"), vertex.number("y")});
  for (const platform::Xml& vertex : layout["PerimeterWorld"].children("Vertex"))
    perimeter.push_back({vertex.number("x"), vertex.number("y")});
  // Written as a negation so that NaN is rejected, too. The count must be checked before the four
  // corners are read below; further ones are ignored.
  if (!(focalLength > 0) || corners.size() < 4) throw Error("it has no camera or no floor");
  floorPlane = {corners[0], corners[1], corners[2], corners[3]};
}

}  // namespace rooms
