#pragma once

#include "games/blackjack/mavs/MavGameState.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace blackjack::second {

struct SretvalJoinGame;

// The second table's room. It joins the game as it is made: once at a shared table, five times at a solo one.
class MavRoomBlackjack2 : public MavRoomSocial {
 public:
  MavRoomBlackjack2(Autocleaner* owner, Room* room);

  const bool fMultiplayer;
  // The game; none until the server has described the table.
  PROPERTY(Ref<MavGameState>, mavGameState)
  // True once the player can't play here any more. It never becomes false again.
  PROPERTY_RW(bool, fUnexpectedServerResponse)

  COMMAND(command_back)

 private:
  FString stAtStake();
  void onJoinGame(const SretvalJoinGame& sretval);
  void countJoin();
  void onGameState(const ServerpushGameState& serverpush);
  void takeCenterSeat();

  const Ref<Round> m_round;
  int32_t m_countJoins = 0;
};

}  // namespace blackjack::second
