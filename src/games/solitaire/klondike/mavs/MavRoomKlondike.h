#pragma once

#include "app/room_interface/mavs/MavRoom.h"
#include "games/solitaire/klondike/mavs/GameModel.h"

namespace solitaire::klondike {

// The bet, and one game after another.
class MavRoomKlondike : public MavRoom {
 public:
  MavRoomKlondike(Autocleaner* owner, Room* room);

  PROPERTY_RW(int32_t, coinBet)
  // None while the bet is being chosen. One that is over stays until the next is dealt.
  PROPERTY(Ref<GameModel>, game)
  // The deal has been asked for.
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
