#include "app/payment_system/Purchase.h"

#include "app/payment_system/CachePaymentSystem.h"
#include "app/room_interface/Outcome.h"
#include "core/helpers/Delayer.h"
#include "platform/clock/Clock.h"
#include "server/server_objects/Cache.h"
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

// The player's last payment that was fetched.
struct LastPaid : Cache<LastPaid> {
  int32_t tick = INT32_MIN;
};

}  // namespace purchase_cpp

SreqLastPurchase Purchase::sreqLastPurchase() const {
  return SreqLastPurchase(platform::tick() - m_tickEarliest);
}

// Nothing is under way meanwhile that the balances would have to wait for.
void Purchase::keepAsking() {
  refused();
  askAgain(purchase_cpp::kCquestion);
}

void Purchase::askAgain(int32_t cleft) {
  // What another purchase has fetched since isn't fetched again.
  if (purchase_cpp::LastPaid::instance()->tick >= m_tickEarliest || !Pcache::playerMe()) return;
  askWhetherPaid(Caches::owner(), {this, &Purchase::onAskedAgain, cleft});
}

void Purchase::onAskedAgain(int32_t cleft, bool fPaid) {
  if (!fPaid && cleft > 0) {
    return after(Caches::owner(), purchase_cpp::kDtickBetweenQuestions, {this, &Purchase::askAgain, cleft - 1});
  }
  if (!fPaid || purchase_cpp::LastPaid::instance()->tick >= m_tickEarliest) return;
  m_stake = m_round->take({});
  paid();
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
  purchase_cpp::LastPaid::instance()->tick = platform::tick();
  SreqNotifyServer(true, true, true).send();
  HelperAdPixels::start(Pcache::useridMe());
  if (Plat::fDesktop() && !HelperDeveloper::fStandAlone() && platform::webPage()) {
    HelperBrowser::externalCall("onPixelEvent", {"PurchaseCompleted"});
  }
  sreqLastPurchase().send(nullptr, {this, &Purchase::onLastPurchase},
                          {m_stake.get(), &Stake::decide, Outcome::unknown()});
  CachePaymentSystem::resetCache();
}

void Purchase::onLastPurchase(const SretvalLastPurchase& sretval) {
  if (!sretval.fLastPurchaseSucceeded || sretval.dgemReceived < 0 || sretval.dcoinReceived < 0) {
    return m_stake->decide(Outcome::unknown());
  }
  m_stake->decide(Outcome::won(m_fForMe ? Money{sretval.dcoinReceived, sretval.dgemReceived} : Money{}));
  settleWithClink(*m_round);
  // No push tells of a membership. The record sets the gems outright, and so must come after they are added.
  if (m_fForMe) Pcache::refreshMe();
}

void settleWithClink(Round& round) {
  round.settle(1000);
  make<SoundJsonDriven>(nullptr, "config/sound/dialogs.json")->play("coins_bought");
}

}  // namespace app
