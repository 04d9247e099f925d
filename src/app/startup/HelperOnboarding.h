#pragma once

#include <deque>
#include <string>

#include "app/component_factory/Component.h"
#include "core/broadcasting/SubscriberBase.h"

namespace app {

class CaskBootstrap;

// Shows the screens that may come between the loading picture and the shell. At every start they are asked in this
// order: daily coins, VIP rewards, the VIP offer, the payment center if the player took that offer, scratch cards that
// have come, and, after those, cards to send. Each decides itself whether it has anything to show; one that hasn't
// decided within ten seconds is passed over.
//
// Their components are loaded, and the daily wheel is spun, while the bootstrap does its own tasks.
class HelperOnboarding : public SubscriberBase {
 public:
  // With `fTasks` false the shell comes at once, and nobody counts as new.
  HelperOnboarding(CaskBootstrap* bootstrap, bool fTasks);

  // Called by the bootstrap when the shell has loaded.
  void onShellLoaded();
  void onPcacheInitialized();
  bool fLoading() const;
  void updateLoading(bool fInfoConnectionInitialized, bool fShellLoaded, bool fPcacheInitialized);
  std::string composeTimeoutErrorMessage() const;
  // Runs the next task. After the last one it tells the bootstrap.
  void doOnboarding();

 private:
  class Onboard;
  class OnboardDailyCoins;
  class OnboardStandard;

  void onDispose() override;
  void onOnboardTaskComplete(Onboard* onboard);

  CaskBootstrap* const m_bootstrap;
  std::deque<Ref<Onboard>> m_rgonboard;  // the first one is running
  bool m_fUpgradeChosen = false, m_fScratchCardsShown = false;
};

}  // namespace app
