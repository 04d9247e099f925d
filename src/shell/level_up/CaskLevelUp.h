#pragma once

#include "app/component_factory/Cask.h"
#include "shell/level_up/mavs/MavLevelUp.h"
#include "shell/level_up/views/DialogLevelUp.h"

namespace shell {

struct CaskLevelUp : CaskFor<MavLevelUp, DialogLevelUp> {
  CaskLevelUp() : CaskFor({"gamelogos/manifest", "features/level_up/manifest"}) {}
};

}  // namespace shell
