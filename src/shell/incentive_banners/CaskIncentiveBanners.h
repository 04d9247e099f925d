#pragma once

#include "app/component_factory/Cask.h"
#include "shell/incentive_banners/MavIncentiveBanners.h"
#include "shell/incentive_banners/ViewIncentiveBanners.h"

namespace shell {

struct CaskIncentiveBanners : CaskFor<MavIncentiveBanners, ViewIncentiveBanners> {
  CaskIncentiveBanners() : CaskFor({"features/incentive_banners/manifest"}) {}
};

}  // namespace shell
