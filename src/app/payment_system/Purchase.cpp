#include "app/payment_system/Purchase.h"

#include <algorithm>
#include <optional>

#include "app/payment_system/CachePaymentSystem.h"
#include "core/helpers/Delayer.h"
#include "platform/clock/Clock.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/currency/Ledger.h"
#include "server/server_objects/notifications/SreqNotifyServer.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/HelperDeveloper.h"
#include "services/game_context/Plat.h"
#include "services/json_driven/SoundJsonDriven.h"
#include "services/login/HelperAdPixels.h"

namespace app {

namespace purchase_cpp {

constexpr int32_t kDtickBetweenQuestions = 20'000, kCquestion = 180;

// What was paid before `moment` has been fetched.
struct LastPaid : Cache<LastPaid> {
  std::optional<Purchase::Moment> moment;
};

}  // namespace purchase_cpp

// Asks only for payments that no other `Purchase` has fetched: several payment pages may be open at once.
SreqLastPurchase Purchase::sreqLastPurchase() const {
  const std::optional<Moment>& last = purchase_cpp::LastPaid::instance()->moment;
  return SreqLastPurchase(std::min(m_earliest.dtickPassed(), last.value_or(m_earliest).dtickPassed()));
}

void Purchase::keepAsking() {
  refused();
  askAgain(purchase_cpp::kCquestion);
}

void Purchase::askAgain(int32_t cleft) {
  if (!Pcache::playerMe()) return;
  sreqLastPurchase().send(Caches::owner(), {this, &Purchase::onAskedAgain, cleft, platform::tick()},
                          {this, &Purchase::askLater, cleft});
}

void Purchase::askLater(int32_t cleft) {
  if (cleft > 0) after(Caches::owner(), purchase_cpp::kDtickBetweenQuestions, {this, &Purchase::askAgain, cleft - 1});
}

// This answer already tells what the payment has brought, so it isn't asked for again: that answer could get lost.
void Purchase::onAskedAgain(int32_t cleft, int32_t tickAsked, const SretvalLastPurchase& sretval) {
  const std::optional<Moment>& last = purchase_cpp::LastPaid::instance()->moment;
  bool fFetchedMeanwhile = last && last->tick >= tickAsked;
  if (!sretval.fLastPurchaseSucceeded || fFetchedMeanwhile) return askLater(cleft);
  announce();
  onLastPurchase(sretval);
}

void Purchase::askWhetherPaid(Autocleaner* owner, const Callback<void(bool)>& functionAnswer) {
  using Reply = CancellableCallback<bool>;
  auto reply = make<Reply>(owner, functionAnswer);
  sreqLastPurchase().send(
      nullptr,
      {reply.get(),
       [](Reply* reply, const SretvalLastPurchase& sretval) { reply->doCallback(sretval.fLastPurchaseSucceeded); }},
      {reply.get(), &Reply::doCallback, false});
}

void Purchase::paid() {
  announce();
  sreqLastPurchase().send(nullptr, {this, &Purchase::onLastPurchase}, {this, &Purchase::fetch});
}

void Purchase::announce() {
  SreqNotifyServer(true, true, true).send();
  HelperAdPixels::start(Pcache::useridMe());
  if (Plat::fDesktop() && !HelperDeveloper::fStandAlone() && platform::webPage()) {
    HelperBrowser::externalCall("onPixelEvent", {"PurchaseCompleted"});
  }
  CachePaymentSystem::resetCache();
}

void Purchase::onLastPurchase(const SretvalLastPurchase& sretval) {
  if (sretval.fLastPurchaseSucceeded) {
    Ref<Round> round = make<Round>(nullptr, "Payment center coins received");
    if (m_fForMe) round->owe({Ledger::untold(sretval.dcoinReceived), std::max(sretval.dgemReceived, 0)});
    settleWithClink(*round);
  }
  fetch();
}

// No push tells of gems or a membership. The record also has what was paid on another page, so it is fetched after a
// gift, too: that page's `Purchase` won't hear of it.
void Purchase::fetch() {
  purchase_cpp::LastPaid::instance()->moment = Moment();
  m_fMayBePaid = false;
  Pcache::refreshMe();
}

void Purchase::onDispose() {
  Ledger* ledger = m_fMayBePaid ? Ledger::current() : nullptr;
  if (ledger) ledger->askAtRest();
}

void settleWithClink(Round& round) {
  round.settle(1000);
  make<SoundJsonDriven>(nullptr, "config/sound/dialogs.json")->play("coins_bought");
}

}  // namespace app
