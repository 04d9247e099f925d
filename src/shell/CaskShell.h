#pragma once

#include "app/component_factory/Cask.h"
#include "display/texture_assets/ManifestTexture.h"
#include "shell/mavs/MavShellZV.h"
#include "shell/views/ViewShellRoot.h"

namespace shell {

struct CaskShell : CaskFor<MavShellZV, ViewShellRoot> {
  CaskShell()
      : CaskFor({"totems/manifest", "shell_new/manifest", "features/main_menu/manifest", "features/camera/manifest",
                 "features/party_favors_tray/manifest", "profile/manifest"}) {}

  // Animations of charms aren't loaded with the manifest. There are many charms, and each loads its own when it first
  // moves.
  Ref<Cancellable> buildView(Autocleaner* owner, Mav* mav, double width, double height,
                             const Built& functionCallback) override {
    ManifestTexture::load(owner, "totems/manifest", nullptr, {.fLoadAnimations = false});
    return CaskFor::buildView(owner, mav, width, height, functionCallback);
  }
};

}  // namespace shell
