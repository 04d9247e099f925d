/*
 * Follows a bet from Ready to its result and books it as the server's messages arrive.
 * beginRound() opens a stake, onPush() books the bet and then finds the outcome, and decide()
 * closes the stake. At most one stake is open at a time, and m_fStaked tells whether its bet has
 * been booked.
 */
#include "games/quimble/server/VisitQuimble.h"

#include "games/quimble/model/Board.h"
#include "games/quimble/server/SreqQuimble.h"
#include "server/server_objects/currency/Ledger.h"

namespace quimble {

RoundResult::RoundResult(const MultiplayerMessage& message) {
  KeyValues keys = message.keys();
  lines = keys.whole("Lines", 0, kCells);
  coins = keys.whole("Coins");
  players = keys.whole("Players");
  // Players must be read before this, as it is the upper limit of the rank.
  rank = keys.whole("Rank", 1, players);
  islandUnlocked = keys.whole("Unlocked", 0, INT32_MAX, 0);
}

VisitQuimble::VisitQuimble() : Visit("Quimble") {
  subscribeServerpush<ServerpushQuimble>({this, &VisitQuimble::onPush});
}

void VisitQuimble::onDispose() {
  decide(Outcome::unknown());
  Visit::onDispose();
}

void VisitQuimble::beginRound() {
  decide(Outcome::unknown());
  // The amount stays open, since the bet is known only when Staked arrives.
  m_stake = round->take({});
  m_fStaked = false;
}

void VisitQuimble::onPush(const ServerpushQuimble& serverpush) {
  constexpr int32_t kDtickCount = 1500;
  if (!m_stake) return;
  MultiplayerMessage message(serverpush.stMessage);
  if (message.type == "Staked") {
    double bet = message.keys().whole("Bet");
    // Only the first Staked of a stake counts; booking a second one would take the bet twice.
    if (bet < 0 || std::exchange(m_fStaked, true)) return;
    round->owe({-bet});
    round->credit({-bet});
    // The server books nothing more before the result, so balances can be compared during the round.
    if (Ledger* ledger = Ledger::current()) ledger->endWait(false);
  } else if (message.type == "Result") {
    RoundResult result(message);
    // Without a booked bet or with unsound values, the winnings in the message aren't used.
    decide(m_fStaked && result.fSound() ? Outcome::won({double(result.coins)}) : Outcome::unknown());
    round->settle(kDtickCount);
  } else if (message.type == "Refused" && message.keys()["Request"] == "Ready") {
    decide(Outcome::refused());
  }
}

void VisitQuimble::decide(const Outcome& outcome) {
  // The member is emptied first, so a further call finds no stake and can't decide it twice.
  Ref<Stake> stake = std::exchange(m_stake, nullptr);
  if (!stake) return;
  // Only a booked bet has ended the ledger's wait, so only then must the wait begin again.
  Ledger* ledger = std::exchange(m_fStaked, false) ? Ledger::current() : nullptr;
  if (ledger) ledger->beginWait();  // which the stake ends
  stake->decide(outcome);
}

}  // namespace quimble
