#pragma once

#include "app/room_interface/mavs/MavRoom.h"
#include "games/roulette/model/GameState.h"

namespace app {
class Round;
}

namespace roulette {

struct ServerpushGameState;

// The room's model. It receives the table's pushes, and keeps the account of the visit.
class MavRoomRoulette : public MavRoom {
 public:
  MavRoomRoulette(Autocleaner* owner, Room* room);
  ~MavRoomRoulette() override;

  // The chip value with which the player has entered.
  const int32_t coinBet;
  // The chip values that the game offers, the smallest first.
  std::vector<int32_t> rgchipValue() const;

  const Trig trig_receivedState = trigNext();
  const GameState& gameStatePushed() const { return m_gameStatePushed; }

  // Changes the balance that the player sees. If the server books anything else, `settle` makes up for it, at the
  // latest when he leaves.
  void adjustCoinBalance(std::string_view stDescription, double value, int32_t dTickTween = 0);
  void settle();

  COMMAND(command_back)

 private:
  void receivedState(const ServerpushGameState& serverpush);

  const Ref<Round> m_round;
  GameState m_gameStatePushed;
};

}  // namespace roulette
