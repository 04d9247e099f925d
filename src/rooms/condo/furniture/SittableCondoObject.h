#pragma once

#include <set>

#include "rooms/condo/furniture/CondoObject.h"

namespace rooms {

class SittableCondoObject;

// A place on a piece of furniture: for each of the piece's eight views, where somebody sits and which way he faces.
class CondoSeat {
 public:
  // In the room's units.
  static constexpr double kMinimumSeatHeight = 110;

  // From a `seat` of the description, or from its root.
  CondoSeat(const SittableCondoObject& object, const platform::Xml& xml);

  // On the floor, from the piece's origin; none if it can't be used in the piece's view.
  std::optional<Position> getSeatPosition(const SittableCondoObject& object) const;
  // One of the six ways in which an avatar can sit, in degrees.
  double getSeatAngle(int32_t view) const;
  bool canSit(const SittableCondoObject& object) const;

  // Its index among the room's seats; -1 until it has one.
  int32_t slot = -1;

 private:
  struct Spot {
    Position position;
    double degFacing;
  };
  const Spot* spotOf(int32_t view) const {
    return view < std::ssize(m_spots) && m_spots[view] ? &*m_spots[view] : nullptr;
  }

  std::array<std::optional<Spot>, 8> m_spots;
};

// Furniture with seats. Each is bound to a slot of the room: that which the entry's state names, or else, if another
// seat has that already, the lowest free one.
class SittableCondoObject : public CondoObject {
 public:
  // The slots that are bound in the room so far; its own are added.
  SittableCondoObject(const FurnitureItem& item, std::set<int32_t>& slotsBound);

  const BoundingBox& getUnscaledBoundingBox() const { return m_boundingBoxNotScaled; }
  const std::vector<CondoSeat>& seats() const { return m_seats; }
  // In the room.
  std::optional<Position> getPositionForSeat(const CondoSeat& seat) const;

  // The slot of the nearest seat that can be used and isn't among the occupied, or -1. Of a piece with one seat, always
  // that one's.
  int32_t getClosestSeat(const Position& position, const std::set<int32_t>& slotsOccupied) const;

 private:
  const BoundingBox m_boundingBoxNotScaled;
  std::vector<CondoSeat> m_seats;
};

}  // namespace rooms
