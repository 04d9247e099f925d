#pragma once

#include "app/room_interface/mavs/MavRoom.h"
#include "games/roulette/model/GameState.h"

namespace app {
class Round;
}

namespace roulette {

struct ServerpushGameState;

// Hears the table, and keeps the account of the visit.
class MavRoomRoulette : public MavRoom {
 public:
  MavRoomRoulette(Autocleaner* owner, Room* room);
  ~MavRoomRoulette() override;

  // The chip value that the table was chosen for.
  const int32_t coinBet;
  // All that the game offers, rising.
  std::vector<int32_t> rgchipValue() const;

  const Trig trig_receivedState = trigNext();
  const GameState& gameStatePushed() const { return m_gameStatePushed; }

  // Moves the balance that the player sees. Whatever the server books otherwise is made up for by `settle`, and at the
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
