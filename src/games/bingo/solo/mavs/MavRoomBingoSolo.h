#pragma once

#include "app/room_interface/Round.h"
#include "app/room_interface/mavs/MavRoom.h"
#include "base/Event.h"
#include "games/bingo/solo/model/BingoSoloStatics.h"
#include "server/server_objects/game_players/Gameplayer.h"

namespace bingo::solo {

using namespace app;

struct SretvalBuyCards;

// Buys rounds, books their bingos as they are claimed, and keeps the standings in the shell's sidebar.
class MavRoomBingoSolo : public MavRoom {
 public:
  MavRoomBingoSolo(Autocleaner* owner, Room* room);

  // Of the last purchase, also of an earlier visit.
  inline static int32_t coinBetTotal = kBetSizes[0];
  const BingoSoloStatics& statics() const { return m_statics; }
  // The next ball waits.
  PROPERTY_RW(bool, fPaused)

  // False, and the player is told, when he can't afford it.
  bool buyCards(int32_t coinBet);
  // Tells whether there is a new round.
  Event<bool> purchaseEnded;

  void claim(const Card& card);
  void updateLeaderboard(int32_t numBallsCalled);
  // Whatever hasn't been claimed is paid now.
  void endRound();
  COMMAND(command_back)

 private:
  void onBuyCardsDone(const SretvalBuyCards& sretval);
  void onNoAnswer();
  void onPlayers(const std::vector<Ref<Player>>& rgplayer);
  void showLeaderboard();

  const Ref<Round> m_round = make<Round>(this, "SoloBingo");
  BingoSoloStatics m_statics;
  std::vector<Ref<Gameplayer>> m_rggameplayer;
};

}  // namespace bingo::solo
