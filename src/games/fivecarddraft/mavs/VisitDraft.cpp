/*
 * Books stake, prize and jackpot from the state pushes, with stake and prize on one round and the
 * jackpot on another.
 */
#include "games/fivecarddraft/mavs/VisitDraft.h"

#include "games/fivecarddraft/model/GameSync.h"
#include "games/fivecarddraft/server/Messages.h"

namespace fivecarddraft {

VisitDraft::VisitDraft() : Visit("FiveCard Bet"), roundJackpot(make<Round>(this, "FiveCard Jackpot")) {
  subscribeServerpush<ServerpushSyncGameState>({this, &VisitDraft::onSync});
}

void VisitDraft::settle() {
  for (Round* each : {round.get(), roundJackpot.get()}) {
    if (each->owed().coins) each->settle();
  }
}

void VisitDraft::onSync(const IServerpush& serverpush) {
  constexpr int32_t kDtickDebit = 2000;
  GameSync sync = GameSync::read(serverpush.msgbody);
  if (sync.fTutorialGame || sync.fPendingNewGame) return;
  if (sync.fGameStarted) {
    // What is still owed from the last game must be settled before the new stake goes onto the
    // same round.
    settle();
    round->owe({-sync.coinRoomCost});
    round->credit({-sync.coinRoomCost}, kDtickDebit);
    m_fStaked = true;
  }
  // The flag is cleared only when there is a result, so a stake is paid out once even if the
  // results are pushed again.
  if (const ResultInfo* result = sync.resultOfClient(); result && std::exchange(m_fStaked, false)) {
    round->owe({result->coinsWon});
    if (double coins = result->seat.coinJackpotWinAmount) roundJackpot->owe({coins});
  }
}

}  // namespace fivecarddraft
