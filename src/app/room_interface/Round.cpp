#include "app/room_interface/Round.h"

#include "app/shell_communication/Linkshell.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/currency/Ledger.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace app {
namespace round_cpp {

// Charms pay after this time at the latest. A game such as solitaire is settled late, and balances that differ for long
// are reported.
constexpr int32_t kDtickCharmsAtLatest = 30'000;

// Decides when charms pay for a bet: once the player has seen its result, whichever round it belongs to.
class CharmsTurn : public Cache<CharmsTurn> {
 public:
  void onStake() {
    ++m_cstake;
    m_fDue = false;
  }
  void onDecided() {
    --m_cstake;
    m_timerLate.start(kDtickCharmsAtLatest, {this, &CharmsTurn::onLate});
  }
  // The server tells what charms pay after it has answered the bet, so that may not have come yet.
  void pay() {
    Ledger* ledger = Ledger::current();
    m_fDue = ledger && !ledger->fFollowed();
    if (m_fDue) ledger->followed.add({this, &CharmsTurn::onFollowed});
    if (Linkshell::fInit()) Linkshell::instance().doCharmPayouts();
  }

 private:
  void onFollowed() {
    if (m_fDue) pay();
  }
  // Charms wait for stakes that are undecided: deciding those starts the timer again.
  void onLate() {
    if (m_cstake <= 0) pay();
  }

  int32_t m_cstake = 0;
  bool m_fDue = false;
  Timer m_timerLate{this};
};

}  // namespace round_cpp

using round_cpp::CharmsTurn;

Stake::Stake(Round* round, Money money, int32_t dtickTween)
    : m_round(round), m_money(money), m_csettled(round->m_csettled) {
  if (Ledger* ledger = Ledger::current()) ledger->beginWait();
  CharmsTurn::instance()->onStake();
  ++round->m_cstake;
  round->m_fOpen = true;
  round->adjustBalances(-money, dtickTween);
}

void Stake::decide(const Outcome& outcome) {
  Ref<Round> round = std::exchange(m_round, nullptr);
  if (!round) return;
  --round->m_cstake;
  if (Ledger* ledger = Ledger::current()) ledger->endWait(outcome.kind == Outcome::Unknown);
  CharmsTurn::instance()->onDecided();
  if (outcome.kind == Outcome::Refused) round->adjustBalances(m_money, 0);
  if (outcome.kind != Outcome::Taken) return;
  if (m_csettled == round->m_csettled) return round->owe(outcome.winnings);
  round->adjustBalances(outcome.winnings, 0);
  CharmsTurn::instance()->pay();
}

Round::Round(Autocleaner* screen, std::string stGame) : CancellableForAutoclean(screen), m_stGame(std::move(stGame)) {}

void Round::onDispose() {
  if (m_fOpen) settle();
  CancellableForAutoclean::onDispose();
}

Ref<Stake> Round::take(Money stake, int32_t dtickTween) {
  return make<Stake>(this, stake, dtickTween);
}

void Round::onNoAnswer(const Ref<Stake>& stake, const Callback<void()>& functionNoAnswer) {
  stake->decide(Outcome::unknown());
  if (!fDisposed()) functionNoAnswer();
}

void Round::owe(Money money) {
  m_fOpen = true;
  m_owed += money;
  Ledger::owe(money);
  if (fDisposed()) settle();
}

void Round::credit(Money money, int32_t dtickTween) {
  m_fOpen = true;
  m_owed += -money;
  Ledger::owe(-money);
  adjustBalances(money, dtickTween);
}

void Round::settle(int32_t dtickTween) {
  credit(m_owed, dtickTween);
  m_fOpen = false;
  ++m_csettled;
  CharmsTurn::instance()->pay();
}

void Round::adjustBalances(Money money, int32_t dtickTween) {
  PlayerMe* me = Pcache::playerMe();
  if (me && money.coins) me->adjustCoinBalance(m_stGame, money.coins, dtickTween);
  if (me && money.gems) me->adjustGemBalance(money.gems, dtickTween);
}

}  // namespace app
