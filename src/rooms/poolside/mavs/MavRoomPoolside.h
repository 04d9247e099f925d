#pragma once

#include <optional>

#include "core/data_structures/Kenum.h"
#include "display/display3d/Position.h"
#include "rooms/poolside/model/DivingBoard.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace rooms {

// The ways to jump off the board. A dive is sent to the others as a move to the foot of the board, with the row's value
// as height.
class Kdive : public Kenum<Kdive> {
 public:
  static const Kdive CannonBall, Flip, Pencil;
  static constexpr Position positionBoardBase{kFootOfBoard.x, kFootOfBoard.y, 0};

  static const Kdive* fromValue(int32_t value) { return lookup(value); }
  // Null for any other move.
  static const Kdive* fromMove(const Position& position);

  int32_t value() const { return valueBase(); }
  Position positionMove() const { return positionBoardBase + Position{0, 0, double(value())}; }

  const std::string_view stAnimation;
  // The time after the jump, and the x in the room's view, at which he hits the water.
  const int32_t dtickSplash;
  const double xSplash;

 private:
  Kdive(int32_t value, std::string_view stAnimation, int32_t dtickSplash, double xSplash)
      : Kenum(value), stAnimation(stAnimation), dtickSplash(dtickSplash), xSplash(xSplash) {}
};

class MavRoomPoolside : public MavRoomSocialClub {
 public:
  MavRoomPoolside(Autocleaner* owner, Room* room);

  // The player's last choice of a dive. The trigger fires with every choice, even if it is the same again.
  PROPERTY(const Kdive*, kdive)
  const Trig trig_dive = trigNext();

  void dive(const Kdive* kdive);
  COMMAND(command_diveCannonBall)
  COMMAND(command_diveFlip)
  COMMAND(command_divePencil)
};

}  // namespace rooms
