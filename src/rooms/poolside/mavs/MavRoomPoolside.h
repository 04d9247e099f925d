#pragma once

#include <optional>

#include "core/data_structures/Kenum.h"
#include "display/display3d/Position.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace rooms {

// A way to jump off the board. It travels as a move to the foot of the board, whose height is the row's value.
class Kdive : public Kenum<Kdive> {
 public:
  static const Kdive CannonBall, Flip, Pencil;
  static constexpr Position positionBoardBase{-1800, 2000, 0};

  static const Kdive* fromValue(int32_t value) { return lookup(value); }
  // None for any other move.
  static const Kdive* fromMove(const Position& position);

  int32_t value() const { return valueBase(); }
  Position positionMove() const { return positionBoardBase + Position{0, 0, double(value())}; }

  const std::string_view stAnimation;
  // When and where in the room's view he hits the water.
  const int32_t dtickSplash;
  const double xSplash;

 private:
  Kdive(int32_t value, std::string_view stAnimation, int32_t dtickSplash, double xSplash)
      : Kenum(value), stAnimation(stAnimation), dtickSplash(dtickSplash), xSplash(xSplash) {}
};

class MavRoomPoolside : public MavRoomSocialClub {
 public:
  MavRoomPoolside(Autocleaner* owner, Room* room);

  // The player's last choice; he has just made one, perhaps the same again.
  PROPERTY(const Kdive*, kdive)
  const Trig trig_dive = trigNext();

  void dive(const Kdive* kdive);
  COMMAND(command_diveCannonBall)
  COMMAND(command_diveFlip)
  COMMAND(command_divePencil)
};

}  // namespace rooms
