/*
 * Makes the two VIP dialogs available as components, both with the same asset manifest. Each can
 * also take part in onboarding: it then builds its mav with callbacks that report whether the
 * dialog should be shown and when its step is complete.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "app/component_factory/Component.h"
#include "app/model_view/Mav.h"
#include "features/vip/mavs/MavVipRewards.h"
#include "features/vip/mavs/MavVipUpsell.h"
#include "features/vip/views/DialogVipRewards.h"
#include "features/vip/views/DialogVipUpsell.h"

namespace vip {

struct CaskVipRewards : CaskFor<MavVipRewards, DialogVipRewards>, ComponentOnboard {
  CaskVipRewards() : CaskFor({"features/upgrade_vip_dialogs/manifest"}) {}
  Ref<Mav> buildOnboardingMav(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow,
                              const Callback<void()>& functionOnboardComplete) override {
    return make<MavVipRewards>(owner, functionShouldShow, functionOnboardComplete);
  }
};

// Unlike the rewards, the upsell also takes a callback that opens the payment center, which its
// mav calls when the player chooses to upgrade.
struct CaskVipUpsell : CaskFor<MavVipUpsell, DialogVipUpsell>, ComponentOnboardUpsell {
  CaskVipUpsell() : CaskFor({"features/upgrade_vip_dialogs/manifest"}) {}
  Ref<Mav> buildOnboardingMav(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow,
                              const Callback<void()>& functionOnboardComplete,
                              const Callback<void()>& showPaymentCenterAsOnboardingTask) override {
    return make<MavVipUpsell>(owner, functionShouldShow, functionOnboardComplete, showPaymentCenterAsOnboardingTask);
  }
};

}  // namespace vip
