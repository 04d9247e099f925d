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

  // The last purchase's bet, also from an earlier visit.
  inline static int32_t coinBetTotal = kBetSizes[0];
  const BingoSoloStatics& statics() const { return m_statics; }
  // While true, no further ball is called.
  PROPERTY_RW(bool, fPaused)

  // Returns false, and tells the player, if he can't afford the bet.
  bool buyCards(int32_t coinBet);
  // Fired when a purchase has ended, with true if there is a new round.
  Event<bool> purchaseEnded;

  void claim(const Card& card);
  void updateLeaderboard(int32_t numBallsCalled);
  // Ends the round; the server pays all that hasn't been claimed.
  void endRound();
  COMMAND(command_back)

 private:
  void onBuyCardsDone(const SretvalBuyCards& sretval);
  void onNoAnswer();
  void onDispose() override;
  void book(double coins);
  void onPlayers(const std::vector<Ref<Player>>& rgplayer);
  void showLeaderboard();

  const Ref<Round> m_round = make<Round>(this, "SoloBingo");
  double m_coinsUnbooked = 0;  // of the round's win: the server books it bit by bit, as it is claimed
  BingoSoloStatics m_statics;
  std::vector<Ref<Gameplayer>> m_rggameplayer;
};

}  // namespace bingo::solo
