#pragma once

#include "app/component_factory/Cask.h"
#include "shell/help/mavs/MavHelp.h"
#include "shell/help/views/DialogHelp.h"

namespace shell {

struct CaskHelp : CaskFor<MavHelp, DialogHelp> {
  CaskHelp() : CaskFor({"features/video_tutorials_zvu/manifest"}) {}
};

}  // namespace shell
