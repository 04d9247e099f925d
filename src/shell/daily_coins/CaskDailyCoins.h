#pragma once

#include "app/component_factory/Cask.h"
#include "shell/daily_coins/mavs/MavDailyCoins.h"
#include "shell/daily_coins/views/ViewDailyCoins.h"

namespace shell {

struct CaskDailyCoins : CaskFor<MavDailyCoins, ViewDailyCoins>, ComponentMavDailyCoins {
  CaskDailyCoins() : CaskFor({"features/daily_coins/manifest"}) {}

  Ref<Mav> buildMavDailyCoins(Autocleaner* owner, const SretvalSpinPrizeWheel& sretval,
                              const Callback<void()>& functionOnClose) override {
    return make<MavDailyCoins>(owner, sretval, functionOnClose);
  }
};

}  // namespace shell
