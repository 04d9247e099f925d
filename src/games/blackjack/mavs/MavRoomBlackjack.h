#pragma once

#include "games/blackjack/model/Rules.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace blackjack::classic {

class VisitClassic;

// The classic table's room, and the account of the stay. The server takes each stake as it is placed; the player's
// balance only changes when he sees the hand's result, lets it wait for long, or leaves.
class MavRoomBlackjack : public MavRoomSocial {
 public:
  MavRoomBlackjack(Autocleaner* owner, Room* room);

  // Called when the player is about to bet.
  COMMAND(command_expectResult)
  COMMAND(command_collectResult)
  COMMAND(command_back)

 private:
  const Ref<VisitClassic> m_visit;
};

}  // namespace blackjack::classic
