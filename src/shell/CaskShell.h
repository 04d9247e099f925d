#pragma once

#include "app/component_factory/Cask.h"
#include "shell/mavs/MavShellZV.h"
#include "shell/views/ViewShellRoot.h"

namespace shell {

struct CaskShell : CaskFor<MavShellZV, ViewShellRoot> {
  CaskShell()
      : CaskFor({"totems/manifest", "shell_new/manifest", "features/main_menu/manifest", "features/camera/manifest",
                 "features/party_favors_tray/manifest", "profile/manifest"}) {}
};

}  // namespace shell
