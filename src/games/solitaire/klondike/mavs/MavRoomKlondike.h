#pragma once

#include "app/room_interface/mavs/MavRoom.h"
#include "games/solitaire/klondike/mavs/GameModel.h"

namespace solitaire::klondike {

// The room's model: the choice of the bet, and one game after another.
class MavRoomKlondike : public MavRoom {
 public:
  MavRoomKlondike(Autocleaner* owner, Room* room);

  PROPERTY_RW(int32_t, coinBet)
  // The current game, which stays after its end until the next is dealt. None while the bet is being chosen.
  PROPERTY(Ref<GameModel>, game)
  // True while the server is asked for a deal.
  PROPERTY(bool, fStarting)

  COMMAND(command_play)
  COMMAND(command_changeBet)

 private:
  FString stAtStake();
  void onDealt(int32_t coinBet, const SretvalStartGameKlondike& sretval);
  void askForDeal(int32_t coinBet);
  void onDealLost();
  void setGame(Ref<GameModel> game);

  const Ref<Round> m_round;
};

}  // namespace solitaire::klondike
