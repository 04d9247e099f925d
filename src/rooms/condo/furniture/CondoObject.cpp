/*
 * Turns the description of a piece of furniture into numbers once, in the constructor, and answers
 * questions about its place from them. Views and scale are read first, because the blocks are
 * built with the final scale and angle, and whether the piece is an obstacle follows from the
 * blocks. The queries then either project the piece through the camera or compare shapes on the
 * floor. Stacking comes last: `stackAndSort` links raised pieces to their carriers, and the depths
 * it sorts by depend on those links.
 */
#include "rooms/condo/furniture/CondoObject.h"

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "core/helpers/HelperNumber.h"
#include "display/display3d/Camera3D.h"
#include "rooms/model/Facing.h"

namespace rooms {

namespace condoObject_cpp {

using platform::Xml;

// Things that begin higher than this above the floor don't block the way.
constexpr double kHighestObstacle = 50;

// The direction of a view. Furniture is never shown exactly from the side, so 90 and 270 degrees are changed a little.
double radOfView(double deg) {
  // An angle that isn't a finite number counts as 0.
  return radFromDeg(deg == 90 ? 80 : deg == 270 ? 280 : std::isfinite(deg) ? deg : 0);
}

double scaleOf(const Xml& part) {
  // A scale of 0 counts as 1, as a factor of 0 would leave the piece without any size.
  double scale = part.number("scale");
  return scale == 0 ? 1 : scale;
}

// The polygon is taken by value, so the block's own footprint stays relative to the piece.
RoomGridPoly placed(RoomGridPoly poly, const Position& position) {
  poly.offset(position.a, position.b);
  return poly;
}

}  // namespace condoObject_cpp

// Reading the description

CondoObject::CondoObject(const FurnitureItem& itemPlaced)
    : item(itemPlaced),
      m_pivot{std::trunc(item.xml["part"].number("x")), std::trunc(item.xml["part"].number("y")) - 100},
      m_placement(item.location == "tabl" ? kStackBottom : Placement(item.xml.whole("placement"))),
      m_angle(condoObject_cpp::radOfView(item.xmlView().number("angle"))) {
  readViews();
  readScale();
  // Needs the final `m_scale`, so it can't move above `readScale`.
  m_boundingBox = BoundingBox::readFromXML(item.xml, m_scale, -m_angle);
  // The top must be above the floor and the bottom no higher than the limit. With a bottom of 15,
  // a piece placed at 35 begins at 50 and still blocks, while one placed at 36 doesn't.
  m_isCollidable =
      m_boundingBox.getMax().c > 0 && m_boundingBox.getMin().c + item.position.c <= condoObject_cpp::kHighestObstacle;
}

void CondoObject::readViews() {
  using namespace condoObject_cpp;
  std::vector<Xml> parts = item.xml.children("part");
  if (parts.size() > 2) throw Error("Error: do not support more than 2 parts");
  for (const Xml& part : parts) {
    std::vector<Xml> views = part.children("view");
    // The list grows to the longest part. Where both parts have a view of the same index, the
    // second part's angle replaces the first's.
    m_rgangleOfView.resize(std::max(m_rgangleOfView.size(), views.size()));
    for (std::size_t iview = 0; iview < views.size(); ++iview) {
      std::string_view stAngle = views[iview].attribute("angle");
      if (stAngle == "all" && views.size() > 1) throw Error("multiple views illegal when use all");
      // Without an angle, views follow each other in steps of 45 degrees, so view 3 gets 135.
      m_rgangleOfView[iview] =
          stAngle.empty() ? radFromDeg(45. * iview) : radOfView(std::trunc(HelperNumber::parse(stAngle)));
    }
  }
}

// Sums up the scales in the description. Item files rely on two oddities: the first part's scale counts twice, and any
// scale overrules the entry's adjustment.
void CondoObject::readScale() {
  using namespace condoObject_cpp;
  m_defaultScale *= scaleOf(item.xml["part"]);
  // The adjustment can at most halve or double the scale: with a default of 3 the result stays
  // between 1.5 and 6.
  m_scale = std::min(std::max(m_defaultScale + item.getScaleAdjust(), m_defaultScale / 2), 2 * m_defaultScale);
  for (const Xml& part : item.xml.children("part")) {
    // With a single part of scale 0.5, the default has already become 3 * 0.5 = 1.5, and here both
    // scales become 0.75. The clamped value from above is lost.
    if (part.has("scale")) m_scale = m_defaultScale *= scaleOf(part);
  }
}

double CondoObject::getAngleForView(int32_t view) const {
  return view < std::ssize(m_rgangleOfView) ? m_rgangleOfView[view] : 0;
}

// In the scene

Rect CondoObject::rcArt(const Camera3D& camera, Point size, bool fFromAtlas) const {
  double scale = camera.getDistanceRatio(item.position.b) * m_scale;
  // A horizontal pivot of 0 marks art from the atlas as centred on the piece's position. Other art
  // has its upper left corner at the pivot.
  Point corner = fFromAtlas && m_pivot.x == 0 ? m_pivot - size * 0.5 : m_pivot;
  Point at = camera.getScreenCoords(item.position) + corner * scale;
  return {at.x + CondoLayout::xCenter, at.y, size.x * scale, size.y * scale};
}

// The blocks are projected as if the piece stood straight ahead and a little raised, where the lens distorts them
// least.
Rect CondoObject::rcCollision(const Camera3D& camera) const {
  Position reference{0, item.position.b, item.position.c + 400};
  RoomGridPoly seen;
  for (const BoundingBoxElement& block : m_boundingBox.elements) {
    for (Point corner : block.getFootprint().vertices) {
      for (double c : {block.getMin().c, block.getMax().c})
        seen.vertices.push_back(camera.getScreenCoords(reference + Position{corner.x, corner.y, c}));
    }
  }
  // Takes back the raise and the sideways shift of the reference, so that the bounds lie where the
  // piece really stands.
  Point offset = camera.getScreenCoords(item.position) - camera.getScreenCoords(reference);
  return seen.getBoundingRect().moved(offset.x + CondoLayout::xCenter, offset.y);
}

// On the floor

RoomGridPoly CondoObject::getFootprint() const {
  if (m_boundingBox.elements.empty()) return {};
  return condoObject_cpp::placed(m_boundingBox.elements.front().getFootprint(), item.position);
}

Rect CondoObject::getFootprintBounds() const {
  Rect all;
  // The blocks are united before they are turned, and the turn is applied once to the whole.
  for (const BoundingBoxElement& block : m_boundingBox.elements) all = all.united(block.getFootprintUnrotated());
  RoomGridPoly poly = RoomGridPoly::fromRect(all);
  poly.rotate(-m_angle);
  return poly.getBoundingRect();
}

bool CondoObject::intersects(const CondoObject& other) const {
  using namespace condoObject_cpp;
  // Pieces that stack by view can only meet each other, and only when they share the same view.
  if ((m_placement == kStackByView) != (other.m_placement == kStackByView)) return false;
  if (m_placement == kStackByView && getView() != other.getView()) return false;
  const Position &here = item.position, &there = other.item.position;
  for (const BoundingBoxElement& mine : m_boundingBox.elements) {
    for (const BoundingBoxElement& theirs : other.m_boundingBox.elements) {
      // Touching counts as the same height: a bottom at 120 meets a top at 120, but a bottom at
      // 121 doesn't.
      bool fSameHeight = std::trunc(there.c + theirs.getMax().c) >= std::trunc(here.c + mine.getMin().c) &&
                         std::trunc(there.c + theirs.getMin().c) <= std::trunc(here.c + mine.getMax().c);
      if (fSameHeight &&
          RoomGridPoly::intersects(placed(mine.getFootprint(), here), placed(theirs.getFootprint(), there)))
        return true;
    }
  }
  return false;
}

// Above and behind each other

bool CondoObject::isOnTopOf(const Camera3D& camera, const CondoObject& lower, bool containsFully) const {
  Position min = lower.m_boundingBox.getMin(), max = lower.m_boundingBox.getMax();
  // The foot is followed along the line of sight to the height of the lower piece's top. So it
  // counts where the foot is seen, not where it stands on the floor.
  Position foot = camera.get3DPositionForC(camera.getScreenCoords(item.position) - camera.getFocalPoint(),
                                           lower.item.position.c + max.c);
  Position own = containsFully ? m_boundingBox.getMax() - m_boundingBox.getMin() : Position{};
  // Each side of the top moves in by a quarter of the upper piece's size. A piece 30 wide takes 7
  // from the left and 7 from the right.
  Rect top = Rect{min.a, min.b, max.a - min.a, max.b - min.b}.grown(-std::trunc(own.a / 4), -std::trunc(own.b / 4));
  RoomGridPoly poly = RoomGridPoly::fromRect(top);
  poly.rotate(-lower.getAngleForView(lower.getView()));
  return condoObject_cpp::placed(poly, lower.item.position).contains({foot.a, foot.b});
}

double CondoObject::getDepth() const {
  if (m_boundingBox.getMax().c <= 0) return kDepthFlat;
  double depth = std::trunc(item.position.b);
  // A piece behind its carrier's origin would be drawn first and be covered by it. With the
  // carrier at 250 and the piece at 290, the depth becomes 249. A piece that is already nearer
  // keeps its own depth.
  return m_stackedOn && depth > m_stackedOn->getDepth() ? m_stackedOn->getDepth() - 1 : depth;
}

void stackAndSort(std::vector<Ref<CondoObject>>& rgobject, const Camera3D& camera) {
  for (CondoObject* upper : rgobject) {
    if (upper->getPlacement() != CondoObject::kStackTop || upper->getPosition().c <= 0) continue;
    // The first carrier in the list's order wins. The link is a plain pointer, so the carrier must
    // live as long as the upper piece's depth is asked for.
    auto carrier = std::ranges::find_if(rgobject, [&](CondoObject* lower) {
      bool fCarries =
          lower->getPlacement() == CondoObject::kStackBottom || lower->getPlacement() == CondoObject::kStackTopOrBottom;
      return fCarries && upper->isOnTopOf(camera, *lower, true);
    });
    if (carrier != rgobject.end()) upper->setStackedOn(*carrier);
  }
  // The links must be complete here, since the depths use them. The largest depth comes first, and
  // pieces of equal depth keep their order.
  std::ranges::stable_sort(rgobject, std::greater(), [](CondoObject* object) { return object->getDepth(); });
}

}  // namespace rooms
