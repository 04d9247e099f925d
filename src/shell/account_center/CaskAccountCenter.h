#pragma once

#include "app/component_factory/Cask.h"
#include "shell/account_center/mavs/MavAccountCenter.h"
#include "shell/account_center/views/DialogAccountCenter.h"

namespace shell {

struct CaskAccountCenter : CaskFor<MavAccountCenter, DialogAccountCenter> {
  CaskAccountCenter() : CaskFor({"features/settings/manifest"}) {}
};

}  // namespace shell
