#include "app/room_interface/Round.h"

#include "app/charms/MavPendingCharmPayouts.h"
#include "app/shell_communication/Linkshell.h"
#include "core/broadcasting/SubscriberBase.h"
#include "core/helpers/Delayer.h"
#include "server/gameserver/connection/GameServer.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace app {
namespace round_cpp {

// The server's count of the coins follows its answers by up to so long.
constexpr int32_t kDtickBalanceFollows = 1000;
// A game of patience is settled late; balances that differ for long are reported.
constexpr int32_t kDtickCharmsAtLatest = 30'000;

// All rounds together, for as long as the player is signed in. What a lost answer has brought is told by how much the
// untold coins have grown since a moment at which nothing was under way; it is asked at the next such moment.
class Ledger : public SubscriberBase {
 public:
  Ledger() : SubscriberBase(Caches::owner()) {
    GameServer::instance().silenceChanged.add({this, &Ledger::onSilenceChanged});
  }

  // None when nobody is signed in.
  static Ledger* instance() {
    static Weak<Ledger> ledger;
    if (!GameServer::fExists() || !Pcache::playerMe()) return nullptr;
    if (!ledger || ledger->fDisposed()) ledger = make<Ledger>();
    return ledger;
  }

  void beginWait() {
    if (fAtRest() && !m_fDoubt && !m_fAnswerMayCome) m_untoldAtRest = coinsUntold();
    ++m_cstake;
    m_fCharmsDue = false;
  }
  void endWait(bool fLost) {
    --m_cstake;
    m_fDoubt |= fLost;
    m_timerCharms.start(kDtickCharmsAtLatest, {this, &Ledger::onCharmsLate});
    stir();
  }
  void owe(Money money) { m_owed += money; }
  void stir() { m_timerRest.start(kDtickBalanceFollows, {this, &Ledger::onRest}); }
  // What the charms pay for a bet is told behind its answer, and may not have come yet.
  void payCharms() {
    m_fCharmsDue = m_timerRest.fPending();
    if (Linkshell::fInit()) Linkshell::instance().doCharmPayouts();
  }

 private:
  bool fAtRest() const { return m_cstake <= 0 && !m_timerRest.fPending(); }

  // What the server has booked, and is neither in the balance nor coming from a round or a charm.
  double coinsUntold() const {
    PlayerMe* me = Pcache::playerMe();
    return me->coinBalanceServer() - me->coinBalance() - m_owed.coins - MavPendingCharmPayouts::coinsHeldBack();
  }

  // Of a round that is still open its end will remind.
  void onCharmsLate() {
    if (m_cstake <= 0) payCharms();
  }

  void onRest() {
    if (m_fCharmsDue) payCharms();
    if (m_fDoubt && fAtRest() && !GameServer::instance().fToldOfEnd()) {
      Pcache::refreshMe({this, &Ledger::onRefreshed});
    }
  }

  void onRefreshed() {
    if (fDisposed()) return;
    PlayerMe* me = Pcache::playerMe();
    if (m_owed.gems) me->adjustGemBalance(-m_owed.gems);  // the server's count, which he has now, holds these too
    if (!fAtRest()) return;
    m_fDoubt = false;
    m_fAnswerMayCome = GameServer::instance().fSilent();
    if (double coins = coinsUntold() - m_untoldAtRest) me->adjustCoinBalance("Lost Answer", coins);
    payCharms();
  }

  // A server that was stalled may have booked only now.
  void onSilenceChanged() {
    if (GameServer::instance().fSilent() || !std::exchange(m_fAnswerMayCome, false)) return;
    m_fDoubt = true;
    stir();
  }

  Money m_owed;
  int32_t m_cstake = 0;
  double m_untoldAtRest = 0;
  bool m_fDoubt = false, m_fAnswerMayCome = false, m_fCharmsDue = false;
  Timer m_timerRest{this}, m_timerCharms{this};
};

}  // namespace round_cpp

Stake::Stake(Round* round, Money money, int32_t dtickTween)
    : m_round(round), m_money(money), m_csettled(round->m_csettled) {
  if (auto* ledger = round_cpp::Ledger::instance()) ledger->beginWait();
  ++round->m_cstake;
  round->m_fOpen = true;
  round->adjustBalances(-money, dtickTween);
}

void Stake::decide(const Outcome& outcome) {
  Ref<Round> round = std::exchange(m_round, nullptr);
  if (!round) return;
  --round->m_cstake;
  if (auto* ledger = round_cpp::Ledger::instance()) ledger->endWait(outcome.kind == Outcome::Unknown);
  if (outcome.kind == Outcome::Refused) round->adjustBalances(m_money, 0);
  if (outcome.kind != Outcome::Taken) return;
  if (m_csettled == round->m_csettled) return round->owe(outcome.winnings);
  round->adjustBalances(outcome.winnings, 0);
  if (auto* ledger = round_cpp::Ledger::instance()) ledger->payCharms();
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
  if (auto* ledger = round_cpp::Ledger::instance()) {
    ledger->owe(money);
    ledger->stir();
  }
  if (fDisposed()) settle();
}

void Round::credit(Money money, int32_t dtickTween) {
  m_fOpen = true;
  m_owed += -money;
  if (auto* ledger = round_cpp::Ledger::instance()) ledger->owe(-money);
  adjustBalances(money, dtickTween);
}

void Round::settle(int32_t dtickTween) {
  credit(m_owed, dtickTween);
  m_fOpen = false;
  ++m_csettled;
  if (auto* ledger = round_cpp::Ledger::instance()) ledger->payCharms();
}

void Round::adjustBalances(Money money, int32_t dtickTween) {
  PlayerMe* me = Pcache::playerMe();
  if (me && money.coins) me->adjustCoinBalance(m_stGame, money.coins, dtickTween);
  if (me && money.gems) me->adjustGemBalance(money.gems, dtickTween);
}

}  // namespace app
