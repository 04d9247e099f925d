#include "server/server_objects/currency/Ledger.h"

#include "server/charm_interface/CacheCharmsOwned.h"
#include "server/gameserver/connection/GameServer.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace server {
namespace ledger_cpp {

// The server's count of the coins follows its answers by up to so long.
constexpr int32_t kDtickBalanceFollows = 1000;

}  // namespace ledger_cpp

Ledger::Ledger() {
  GameServer::instance().silenceChanged.add({this, &Ledger::onSilenceChanged});
}

Ledger* Ledger::current() {
  return GameServer::fExists() && Pcache::playerMe() ? instance() : nullptr;
}

void Ledger::beginWait() {
  if (fAtRest() && !m_fDoubt && !m_fAnswerMayCome) m_untoldAtRest = coinsUntold();
  ++m_cwait;
}

void Ledger::endWait(bool fLost) {
  --m_cwait;
  if (fLost) doubt();
  stir();
}

void Ledger::owe(Money money) {
  Ledger* ledger = current();
  if (!ledger) return;
  ledger->m_owed += money;
  ledger->stir();
}

void Ledger::onShortOfMoney() {
  m_fDoubt = m_fShort = true;
  stir();
}

void Ledger::stir() {
  m_timerRest.start(ledger_cpp::kDtickBalanceFollows, {this, &Ledger::onRest});
}

int32_t Ledger::gemsOwed() {
  Ledger* ledger = current();
  return ledger ? ledger->m_owed.gems : 0;
}

// What the server has booked, and is neither in the balance nor to be shown yet.
double Ledger::coinsUntold() const {
  PlayerMe* me = Pcache::playerMe();
  return me->coinBalanceServer() - me->coinBalance() - m_owed.coins;
}

void Ledger::onRest() {
  followed.fire();
  if (m_fDoubt && fAtRest() && !GameServer::instance().fToldOfEnd()) {
    Pcache::refreshMe({this, &Ledger::onRefreshed, std::vector<Known>()});
  }
}

void Ledger::onRefreshed(std::vector<Known> rgknown) {
  if (fDisposed()) return;
  bookDifference();
  for (Known& known : rgknown) known.callOnce();
}

void Ledger::bookDifference() {
  PlayerMe* me = Pcache::playerMe();
  if (!fAtRest()) return;
  m_fDoubt = false;
  m_fAnswerMayCome = GameServer::instance().fSilent();
  double coins = coinsUntold() - m_untoldAtRest;
  if (std::exchange(m_fShort, false)) coins = std::min(coins, coinsUntold());
  if (coins) me->adjustCoinBalance("Lost Answer", coins);
}

// A server that was stalled may have booked only now.
void Ledger::onSilenceChanged() {
  if (GameServer::instance().fSilent() || !std::exchange(m_fAnswerMayCome, false)) return;
  doubt();
  stir();
}

void Ledger::doubt() {
  m_fDoubt = true;
  if (!m_timerAsk.fPending()) m_timerAsk.start(1, {this, &Ledger::askForAll});
}

Callback<void()> Ledger::whenKnown(const Callback<void()>& functionKnown) {
  return {instance(), &Ledger::tellWhenKnown, Known(functionKnown)};
}

void Ledger::tellWhenKnown(const Known& known) {
  m_rgknown.push_back(known);
  doubt();
}

// The record comes last, and with it everybody is told.
void Ledger::askForAll() {
  CacheCharmsOwned::instance()->getCharms(nullptr, true, false, nullptr);
  CacheInventory::getInventory(nullptr, false, nullptr, true);
  Pcache::refreshMe({this, &Ledger::onRefreshed, std::exchange(m_rgknown, {})});
}

}  // namespace server
