/*
 * Works out where and in which direction people sit on a piece of furniture. A seat's spots, one
 * for each view that can be used, are computed once, in the units of the description. Scale and
 * position are applied only when a seat's place is asked for. The piece then gives its seats slots
 * from a set that the caller shares among pieces, and the search for the closest seat relies on
 * these slots and on the seats' height.
 */
#include "rooms/condo/furniture/SittableCondoObject.h"

#include <cmath>

#include <algorithm>
#include "core/debugging/Output.h"
#include "rooms/model/Facing.h"

namespace rooms {

namespace sittableCondoObject_cpp {

// Turns a position about the vertical axis.
Position turned(const Position& position, double rad) {
  Point point = Matrix::rotation(rad).apply(Point{position.a, position.b});
  return {point.x, point.y, position.c};
}

}  // namespace sittableCondoObject_cpp

CondoSeat::CondoSeat(const SittableCondoObject& object, const platform::Xml& xml) {
  using namespace sittableCondoObject_cpp;
  auto positionOf = [](const platform::Xml& element) {
    return Position{element.number("x"), element.number("y"), element.number("z")};
  };
  if (std::vector<platform::Xml> views = xml.children("view"); !views.empty()) {
    // Views listed in the description replace the rules below. Those beyond the array are ignored,
    // and a view that isn't listed gets no spot.
    for (std::size_t view = 0; view < std::min(views.size(), m_spots.size()); ++view)
      m_spots[view] = {positionOf(views[view]), views[view].number("angle")};
    return;
  }

  Position min = object.getUnscaledBoundingBox().getMin(), max = object.getUnscaledBoundingBox().getMax();
  // Without a position of its own, the seat lies 8 before the front edge: with an edge at -20, at
  // -28.
  Position front = xml.has("x") ? positionOf(xml) : Position{0, min.b - 8, 57};
  auto inView = [&](int32_t view, double a, double b, double degFacing) {
    // `a` and `b` are given as if the piece were seen from the front, and are turned with the view
    // here.
    return Spot{turned({a, b, front.c}, object.getAngleForView(view)), degFacing};
  };
  std::string_view type = xml.attribute("type");
  m_spots[0] = {front, 0};

  if (type == "ottoman" || type == "stool") {
    m_spots[1] = inView(1, front.a, front.b, 35);
    // The piece has no backrest to respect, so the side that is turned to the viewer serves as the
    // front, here an end of the box.
    m_spots[2] = inView(2, -max.a, 0, 0);
    m_spots[3] = inView(3, 0, max.b, -35);
    // Views 4 to 7 repeat views 0 to 3, so view 6 has the spot of view 2.
    std::copy_n(m_spots.begin(), 4, m_spots.begin() + 4);
  } else if (type == "bed" || type == "bed2" || type == "bed3") {
    for (int32_t view : {1, 2, 3}) {
      // People sit on one long end in views 1 to 3 and on the other in views 5 to 7, and face -35,
      // 0 or 35 degrees in both cases.
      m_spots[view] = inView(view, -max.a, 0, 35 * (view - 2));
      m_spots[view + 4] = inView(view + 4, -min.a, 0, 35 * (view - 2));
    }
    m_spots[4] = {{front.a, -front.b - 70, front.c}, 180};
    // Seen straight from the front or from behind, this type offers no seat.
    if (type == "bed2") m_spots[0] = m_spots[4] = std::nullopt;
  } else {
    for (int32_t view = 1; view < std::ssize(m_spots); ++view) {
      double deg = std::round(object.getAngleForView(view) / radFromDeg(1));
      m_spots[view] = inView(view, front.a, front.b, deg);
      // Seen from half behind, a person would sit inside the backrest, so the seat is moved.
      if (deg > 112.5 && deg < 157.5) m_spots[view]->position += {20, -30, 0};
      if (deg > 202.5 && deg < 247.5) m_spots[view]->position += {-20, -30, 0};
    }
  }
}

// The distance of the knees from the seat's edge doesn't grow when the piece is made larger.
std::optional<Position> CondoSeat::getSeatPosition(const SittableCondoObject& object) const {
  using namespace sittableCondoObject_cpp;
  const Spot* spot = spotOf(object.getView());
  if (!spot) return std::nullopt;
  // The spot is turned back into the piece's own directions, because only there can it be compared
  // with the edges of the box.
  Position own = turned(spot->position, -object.getAngle()), min = object.getUnscaledBoundingBox().getMin();
  auto scaled = [&](double along, double edge) {
    double overhang = std::max(edge - along, 0.);
    // The part up to the edge grows with the full scale, the part beyond it only with the default
    // one. For -28 and an edge at -20, at scales 4 and 3, this is -20 * 4 - 8 * 3 = -104.
    return (along + overhang) * object.getScale() - overhang * object.kDefaultScale();
  };
  return turned({scaled(own.a, min.a), scaled(own.b, min.b), 0}, object.getAngle());
}

double CondoSeat::getSeatAngle(int32_t view) const {
  double deg = spotOf(view) ? spotOf(view)->degFacing : 0;
  deg = std::trunc(deg < 0 ? deg + 360 : deg);
  // Rounds to the directions 0, 35, 90, 180, 270 and 325. An angle of -35 has become 325 by now,
  // and 135 still counts as 90 because the bounds are exclusive.
  return deg > 340 ? 0 : deg > 305 ? 325 : deg > 220 ? 270 : deg > 135 ? 180 : deg > 60 ? 90 : deg > 20 ? 35 : 0;
}

bool CondoSeat::canSit(const SittableCondoObject& object) const {
  const Spot* spot = spotOf(object.getView());
  // The height is compared after scaling, so the same seat can be too low on a small piece and
  // usable on a larger one.
  return spot && slot >= 0 && spot->position.c * object.getScale() >= kMinimumSeatHeight;
}

SittableCondoObject::SittableCondoObject(const FurnitureItem& itemPlaced, std::set<int32_t>& slotsBound)
    : CondoObject(itemPlaced), m_boundingBoxNotScaled(BoundingBox::readFromXML(item.xml)) {
  // Each seat reads the unscaled box and the angles of the views from this object, so both must be
  // set before this point.
  for (const platform::Xml& seat : item.xml.children("seat")) m_seats.emplace_back(*this, seat);
  // A piece without seat elements still gets one seat, read from the attributes of the item
  // itself.
  if (m_seats.empty()) m_seats.emplace_back(*this, item.xml);

  for (int32_t state = item.state; CondoSeat & seat : m_seats) {
    // Each seat takes the next six bits of the state, so its wish is a slot from 0 to 63.
    seat.slot = state & 63;
    state >>= 6;
    if (slotsBound.insert(seat.slot).second) continue;
    Output::trace(this, "slot already assigned ", seat.slot);
    // The lowest free slot is taken instead. The insertion in the condition also reserves it.
    for (seat.slot = 0; !slotsBound.insert(seat.slot).second;) ++seat.slot;
  }
}

std::optional<Position> SittableCondoObject::getPositionForSeat(const CondoSeat& seat) const {
  std::optional<Position> position = seat.getSeatPosition(*this);
  if (position) *position += getPosition();
  return position;
}

int32_t SittableCondoObject::getClosestSeat(const Position& position, const std::set<int32_t>& slotsOccupied) const {
  // A single seat is returned at once, without a look at `slotsOccupied` or `canSit`, so the
  // result doesn't tell whether it is free.
  if (m_seats.size() == 1) return m_seats.front().slot;
  int32_t slotClosest = -1;
  double distanceClosest = INFINITY;
  for (const CondoSeat& seat : m_seats) {
    if (slotsOccupied.contains(seat.slot) || !seat.canSit(*this)) continue;
    // `canSit` has made sure that there is a spot for this view, so the position has a value.
    double distance = getPositionForSeat(seat)->distanceTo(position);
    if (distance < distanceClosest) slotClosest = seat.slot, distanceClosest = distance;
  }
  return slotClosest;
}

}  // namespace rooms
