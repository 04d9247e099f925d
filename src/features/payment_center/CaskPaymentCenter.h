#pragma once

#include "app/component_factory/Cask.h"
#include "app/component_factory/Component.h"
#include "app/model_view/Mav.h"
#include "features/payment_center/mavs/MavPaymentCenter.h"
#include "features/payment_center/views/DialogPaymentCenter.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"

namespace payment_center {

struct CaskPaymentCenter : CaskFor<MavPaymentCenter, DialogPaymentCenter>, ComponentMavPaymentCenter, ComponentOnboard {
  CaskPaymentCenter() : CaskFor({"features/purchase_center/manifest"}) {}
  Ref<Mav> buildMav(Autocleaner* owner) override { return buildMavPaymentCenter(owner, Pcache::playerMe(), false); }
  Ref<Mav> buildMavPaymentCenter(Autocleaner* owner, Player* player, bool fShowGemsTab) override {
    return make<MavPaymentCenter>(owner, player, fShowGemsTab);
  }
  Ref<Mav> buildOnboardingMav(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow,
                              const Callback<void()>& functionOnboardComplete) override {
    return make<MavPaymentCenter>(owner, Pcache::playerMe(), false, functionShouldShow, functionOnboardComplete);
  }
};

}  // namespace payment_center
