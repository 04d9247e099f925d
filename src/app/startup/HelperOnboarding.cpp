/*
 * Runs a queue of onboarding tasks one after the other; the one at the front is active. Their
 * loading goes on side by side beforehand: the components are requested when the shell has loaded,
 * the wheel is spun when the Pcache is ready, and the bootstrap is told of each arrival.
 * `doOnboarding` then starts the front task, whose `done` leads a frame later to
 * `onOnboardTaskComplete`, which drops the task and calls `doOnboarding` again until the queue is
 * empty. Two flags in the helper let an earlier task decide whether a later one runs.
 */
#include "app/startup/HelperOnboarding.h"

#include <algorithm>
#include <optional>

#include "app/component_factory/Kcomponent.h"
#include "app/model_view/Mav.h"
#include "app/startup/CaskBootstrap.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "server/prize_wheel/SreqSpinPrizeWheel.h"
#include "server/server_objects/currency/Ledger.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/session/HelperLogin.h"

namespace app {

// One task of the onboarding. It owns the Mav that it builds.
class HelperOnboarding::Onboard : public SubscriberBase {
 public:
  Onboard(HelperOnboarding* helper, std::string_view nameDebug, const Kcomponent* kcomponent)
      : SubscriberBase(helper), nameDebug(nameDebug), m_helper(helper), m_kcomponent(kcomponent) {}

  // Only a view, so the text must outlive the task. The helper passes literals.
  const std::string_view nameDebug;

  void onShellLoaded() { m_kcomponent->load({this, &Onboard::onLoaded}); }
  virtual void onPcacheInitialized() {}
  virtual bool fLoaded() const { return fComponentLoaded(); }
  virtual void updateLoading(bool fInfoConnectionInitialized, bool fShellLoaded, bool fPcacheInitialized) = 0;
  virtual void doTask() = 0;

 protected:
  bool fComponentLoaded() const { return m_component; }
  CaskBootstrap* bootstrap() const { return m_helper->m_bootstrap; }
  // Ends the task on the next frame: a Mav may call this while it is being made, and the end of the task disposes it.
  void done() { after(this, 1, {m_helper, &HelperOnboarding::onOnboardTaskComplete, this}); }
  void onDispose() override {
    SubscriberBase::onDispose();
    if (m_component) m_component->dispose();
  }

  HelperOnboarding* const m_helper;
  Ref<Component> m_component;

 private:
  void onLoaded(Component* component) {
    // The component can arrive after the task has been disposed. Then it is neither kept nor
    // reported.
    if (fDisposed()) return;
    // Set before the bootstrap is told, so that `fLoading` already counts it if asked from there.
    m_component = component;
    bootstrap()->onInitTaskComplete();
  }

  const Kcomponent* const m_kcomponent;
};

// Needs two things before it counts as loaded: its component and the end of the spin, whether that
// succeeded or not.
class HelperOnboarding::OnboardDailyCoins : public Onboard {
 public:
  explicit OnboardDailyCoins(HelperOnboarding* helper) : Onboard(helper, "Daily Coins", Kcomponent::DailyCoins) {}

  void onPcacheInitialized() override {
    SreqSpinPrizeWheel(Kprizewheel::DailySpin)
        .send(this, {this, &OnboardDailyCoins::onSpin}, {this, &OnboardDailyCoins::onSpun});
  }
  bool fLoaded() const override { return fComponentLoaded() && m_fSpun; }
  void updateLoading(bool fInfoConnectionInitialized, bool fShellLoaded, bool) override {
    // The last argument stays true while the thing that the step waits for is missing: the info
    // connection for the spin, the shell for the component.
    bootstrap()->addLoadingMessage("Server Request - Prize Wheel", m_fSpun, !fInfoConnectionInitialized);
    bootstrap()->addLoadingMessage("Component - Daily Coins", fComponentLoaded(), !fShellLoaded);
  }

  void doTask() override {
    if (!m_sretval || m_sretval->kserror != Kserror::Success) return done();
    // A new player sees no wheel, so the award is booked here. With an award of 500, `onSpin` has
    // entered 500 as owed; now the balance rises by 500 and -500 is entered, which settles the
    // debt.
    if (m_sretval->fFirstTimeUser) {
      Pcache::playerMe()->adjustCoinBalance("DailyCoins First Time User", m_sretval->dcoinTotalAward());
      Ledger::owe({-double(m_sretval->dcoinTotalAward())});
      return done();
    }
    Ref<Mav> mav = m_component->as<ComponentMavDailyCoins>()->buildMavDailyCoins(this, *m_sretval,
                                                                                 {this, &OnboardDailyCoins::done});
    bootstrap()->doComponentView(m_component, mav, false, false);
  }

 private:
  // The winnings aren't booked here: the screen credits what it shows.
  void onSpin(const SretvalSpinPrizeWheel& sretval) {
    // Copied, because `doTask` needs the answer only later, when the loading is over and the
    // task's turn has come.
    m_sretval.emplace(sretval);
    if (fSuccess(sretval.kserror)) Ledger::owe({double(sretval.dcoinTotalAward())});
    onSpun();
  }
  // Called after every spin, even if its answer can't be read. Then nothing is shown.
  void onSpun() {
    // Without an answer the player counts as not new.
    HelperLogin::fFirstTimeUser(m_sretval && m_sretval->fFirstTimeUser);
    m_fSpun = true;
    bootstrap()->onInitTaskComplete();
  }

  std::optional<SretvalSpinPrizeWheel> m_sretval;
  bool m_fSpun = false;
};

// Has the component build a Mav, waits for its word whether there is anything to show, and only
// then puts it on the screen.
class HelperOnboarding::OnboardStandard : public Onboard {
 public:
  // The task is run only if `*fWanted` is true by then. It sets `*fShown` when it has something to show.
  OnboardStandard(HelperOnboarding* helper, std::string_view nameDebug, const Kcomponent* kcomponent,
                  const bool* fWanted = nullptr, bool* fShown = nullptr)
      : Onboard(helper, nameDebug, kcomponent), m_fWanted(fWanted), m_fShown(fShown) {}

  void updateLoading(bool fInfoConnectionInitialized, bool fShellLoaded, bool fPcacheInitialized) override {
    bootstrap()->addLoadingMessage(text(nameDebug, " - Component"), fComponentLoaded(), !fShellLoaded);
    bootstrap()->addLoadingMessage(text(nameDebug, " - Pcache Ready"), fPcacheInitialized, !fInfoConnectionInitialized);
  }

  void doTask() override {
    // The flag is reached through a pointer and read only now, because an earlier task sets it
    // while it runs, long after this one was constructed.
    if (m_fWanted && !*m_fWanted) return done();
    // The time limit must exist before the Mav is built: the Mav may answer while it is being
    // made, and `onShouldShow` uses `m_undecided` at once.
    m_undecided = DelayerGroup::mk(this);
    m_undecided->call(10000, {this, &OnboardStandard::onUndecided});
    Callback<void(bool)> shouldShow{this, &OnboardStandard::onShouldShow};
    Callback<void()> complete{this, &OnboardStandard::done};
    // An upsell gets one more callback, with which it can ask for the payment center.
    if (auto* upsell = dynamic_cast<ComponentOnboardUpsell*>(m_component.get())) {
      m_mav = upsell->buildOnboardingMav(this, shouldShow, complete,
                                         {this, &OnboardStandard::showPaymentCenterAsOnboardingTask});
    } else {
      m_mav = m_component->as<ComponentOnboard>()->buildOnboardingMav(this, shouldShow, complete);
    }
  }

 private:
  void onShouldShow(bool fShouldShow) {
    // Once the group is disposed, an answer is dropped, so it can neither change the flag nor end
    // the task.
    if (m_undecided->fDisposed()) return;
    m_undecided->cancel();
    // Must be set before the task ends, since the task that depends on it reads it when its own
    // turn comes.
    if (m_fShown) *m_fShown = fShouldShow;
    if (!fShouldShow) return done();
    // Waits a frame because the answer can come from inside `buildOnboardingMav`, when `m_mav`
    // hasn't been assigned yet.
    after(this, 1, {this, &OnboardStandard::show});
  }
  void show() { bootstrap()->doComponentView(m_component, m_mav, false, false); }
  void onUndecided() {
    Output::warn(this, nameDebug, " doesn't say whether it has anything to show");
    // Silence counts as a no. If it is the receiving of scratch cards that stays silent, its flag
    // becomes false, and the sending is skipped as well.
    onShouldShow(false);
  }
  // Opens nothing yet. The payment center stands later in the queue and finds the flag there.
  void showPaymentCenterAsOnboardingTask() { m_helper->m_fUpgradeChosen = true; }

  // Both pointers lead to flags of the helper, which owns the tasks. Null means that the task
  // doesn't depend on another, or that no other depends on it.
  const bool* const m_fWanted;
  bool* const m_fShown;
  Ref<DelayerGroup> m_undecided;
  Ref<Mav> m_mav;
};

HelperOnboarding::HelperOnboarding(CaskBootstrap* bootstrap, bool fTasks)
    : SubscriberBase(bootstrap), m_bootstrap(bootstrap) {
  // Without tasks there is no spin to tell whether the player is new, so that is settled here. The
  // queue stays empty: `fLoading` is false from the start, and `doOnboarding` completes at once.
  if (!fTasks) {
    HelperLogin::fFirstTimeUser(false);
    return;
  }
  // The order matters beyond what the player sees: the task that sets a flag must stand before the
  // one that reads it, as the upsell does before the payment center, and receiving before sending.
  m_rgonboard = {
      make<OnboardDailyCoins>(this),
      make<OnboardStandard>(this, "Vip Rewards", Kcomponent::VipRewards),
      make<OnboardStandard>(this, "Vip Upsell", Kcomponent::VipUpsell),
      make<OnboardStandard>(this, "Payment Center", Kcomponent::PaymentCenter, &m_fUpgradeChosen),
      make<OnboardStandard>(this, "Receive Scratch Cards", Kcomponent::ReceiveScratchCards, nullptr,
                            &m_fScratchCardsShown),
      make<OnboardStandard>(this, "Send Scratch Cards", Kcomponent::SendScratchCards, &m_fScratchCardsShown),
  };
}

void HelperOnboarding::onDispose() {
  SubscriberBase::onDispose();
  m_rgonboard.clear();
}

void HelperOnboarding::onShellLoaded() {
  for (Onboard* onboard : m_rgonboard) onboard->onShellLoaded();
}

void HelperOnboarding::onPcacheInitialized() {
  for (Onboard* onboard : m_rgonboard) onboard->onPcacheInitialized();
}

bool HelperOnboarding::fLoading() const {
  return !std::ranges::all_of(m_rgonboard, [](const Ref<Onboard>& onboard) { return onboard->fLoaded(); });
}

void HelperOnboarding::updateLoading(bool fInfoConnectionInitialized, bool fShellLoaded, bool fPcacheInitialized) {
  for (Onboard* onboard : m_rgonboard)
    onboard->updateLoading(fInfoConnectionInitialized, fShellLoaded, fPcacheInitialized);
}

// Gives a line for each task that isn't loaded, such as "- Could not load Vip Upsell", and an
// empty text if none is missing.
std::string HelperOnboarding::composeTimeoutErrorMessage() const {
  std::string st;
  for (Onboard* onboard : m_rgonboard) {
    if (!onboard->fLoaded()) st += text("- Could not load ", onboard->nameDebug, "\n");
  }
  return st;
}

void HelperOnboarding::doOnboarding() {
  // Keeps the helper alive to the end of this call, even if the bootstrap lets go of it in
  // `onOnboardingComplete`.
  Ref<HelperOnboarding> alive = this;
  m_bootstrap->removeCurrentComponentView();
  m_bootstrap->stCurrentOnboarding(m_rgonboard.empty() ? "" : m_rgonboard.front()->nameDebug);
  m_rgonboard.empty() ? m_bootstrap->onOnboardingComplete() : m_rgonboard.front()->doTask();
}

// Expects the front task, since only that one runs. The view goes before the component that it
// came from is disposed, and the task must leave the queue before `doOnboarding`, or it would be
// started again. The queue's reference keeps `onboard` valid until then.
void HelperOnboarding::onOnboardTaskComplete(Onboard* onboard) {
  m_bootstrap->removeCurrentComponentView();
  onboard->dispose();
  m_rgonboard.pop_front();
  doOnboarding();
}

}  // namespace app
