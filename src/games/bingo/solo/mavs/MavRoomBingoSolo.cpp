#include "games/bingo/solo/mavs/MavRoomBingoSolo.h"

#include "app/room_interface/Unanswered.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "games/bingo/solo/server/SreqBingoSolo.h"
#include "server/server_objects/currency/Kcurrency.h"
#include "server/server_objects/currency/Ledger.h"

namespace bingo::solo {

MavRoomBingoSolo::MavRoomBingoSolo(Autocleaner* owner, Room* room) : MavRoom(owner, room) {
  CardPatController::setBingoToKcardPats(KcardPats::fromNumber(KcardPats::Standard));
}

void MavRoomBingoSolo::command_back() {
  Linkshell::instance().command_openGamesMenuBingo();
}

bool MavRoomBingoSolo::buyCards(int32_t coinBet) {
  if (Pcache::playerMe()->coinBalance() < coinBet) {
    Linkshell::instance().showNoticeCoins();
    return false;
  }
  coinBetTotal = coinBet;
  m_round->bet({double(coinBet)}, SreqBuyCards(numBetCards, coinBet), {this, &MavRoomBingoSolo::onBuyCardsDone},
               {this, &MavRoomBingoSolo::onNoAnswer});
  return true;
}

void MavRoomBingoSolo::onBuyCardsDone(const SretvalBuyCards& sretval) {
  if (!sretval.fSuccess()) {
    Output::error(this, "SretvalBuyCards ERROR _kserror: ", getCode(sretval.kserror));
    return Linkshell::instance().command_gotoCasinoLobby();
  }
  m_statics = sretval.round;
  book(-m_statics.getCoinTotal());
  std::vector<int32_t> rguserid;
  for (const OtherPlayer& player : m_statics.rgOtherplayerLeaderboard) rguserid.push_back(player.userid);
  Pcache::getPlayers(this, rguserid, {this, &MavRoomBingoSolo::onPlayers});
  purchaseEnded.fire(true);
}

// Without an answer, the round can't be shown. It is paid all the same.
void MavRoomBingoSolo::onNoAnswer() {
  SreqCallBingoSolo(KmsgtagBingoSolo::kAllCards, {}).send();
  showNoAnswer(this);
  purchaseEnded.fire(false);
}

void MavRoomBingoSolo::claim(const Card& card) {
  ++m_statics.numBingosClaimed;
  SreqCallBingoSolo(card.id, Long::fromUint(card.coinsTotal)).send();
  book(double(card.coinsTotal));
  m_round->credit({double(card.coinsTotal)}, 500);
}

void MavRoomBingoSolo::endRound() {
  SreqCallBingoSolo(KmsgtagBingoSolo::kAllCards, {}).send();
  book(m_coinsUnbooked);
  m_round->settle();
  updateLeaderboard(INT32_MAX);
}

void MavRoomBingoSolo::onDispose() {
  book(m_coinsUnbooked);
  MavRoom::onDispose();
}

// Tells the `Ledger` what the server books now, or negative what it has still to book.
void MavRoomBingoSolo::book(double coins) {
  m_coinsUnbooked -= coins;
  Ledger::owe({coins});
}

void MavRoomBingoSolo::onPlayers(const std::vector<Ref<Player>>& rgplayer) {
  MvectorGameplayer* sidebar = Linkshell::instance().openSidebarGameplayers(LS("qy.bingosolo.bingos"));
  if (!sidebar) return;
  sidebar->removeAll();
  m_rggameplayer.clear();
  for (const Ref<Player>& player : rgplayer) {
    if (player) m_rggameplayer.push_back(Gameplayer::mk(player, true, Kcurrency::TourneyScore));
  }
  showLeaderboard();
  for (const Ref<Gameplayer>& row : m_rggameplayer) sidebar->push(row);
}

void MavRoomBingoSolo::updateLeaderboard(int32_t numBallsCalled) {
  m_statics.updateLeaderboard(numBallsCalled);
  showLeaderboard();
}

void MavRoomBingoSolo::showLeaderboard() {
  for (int32_t index = 1; const OtherPlayer& player : m_statics.rgOtherplayerLeaderboard) {
    for (const Ref<Gameplayer>& row : m_rggameplayer) {
      if (row->userid != player.userid) continue;
      row->score(player.numBingosClaimed);
      row->pctProgress(player.percentComplete);
      row->index(index);
    }
    ++index;
  }
}

}  // namespace bingo::solo
