#pragma once

#include <set>

#include "rooms/condo/furniture/CondoObject.h"

namespace rooms {

class SittableCondoObject;

// A place on a piece of furniture: where somebody sits and which way he faces, for each of the piece's eight views.
class CondoSeat {
 public:
  // The least height of a seat that can be used, in the room's units.
  static constexpr double kMinimumSeatHeight = 110;

  // Reads a `seat` element of the description, or the description's root if there is none.
  CondoSeat(const SittableCondoObject& object, const platform::Xml& xml);

  // The seat's place on the floor, relative to the piece's origin. Null if it can't be used in the view that is shown.
  std::optional<Position> getSeatPosition(const SittableCondoObject& object) const;
  // The direction in degrees in which the avatar faces: one of the six in which it can sit.
  double getSeatAngle(int32_t view) const;
  bool canSit(const SittableCondoObject& object) const;

  // The seat's index among the room's seats; -1 until it has one.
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

// Furniture with seats. Each seat is bound to a slot, which is its number in the room: the one that the entry's state
// names, or the lowest free one if another seat has that already.
class SittableCondoObject : public CondoObject {
 public:
  // `slotsBound` lists the slots that are taken in the room; the new seats' are added to it.
  SittableCondoObject(const FurnitureItem& item, std::set<int32_t>& slotsBound);

  const BoundingBox& getUnscaledBoundingBox() const { return m_boundingBoxNotScaled; }
  const std::vector<CondoSeat>& seats() const { return m_seats; }
  // The seat's place in the room.
  std::optional<Position> getPositionForSeat(const CondoSeat& seat) const;

  // Finds the nearest seat that can be used and isn't occupied, and returns its slot, or -1. If the piece has only one
  // seat, its slot is returned in any case.
  int32_t getClosestSeat(const Position& position, const std::set<int32_t>& slotsOccupied) const;

 private:
  const BoundingBox m_boundingBoxNotScaled;
  std::vector<CondoSeat> m_seats;
};

}  // namespace rooms
