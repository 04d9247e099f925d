#pragma once

#include "app/component_factory/Cask.h"
#include "app/model_view/SpriteView.h"

namespace shell {
class MavRoommgr;
}

namespace developer {

// Runs one room without the shell around it, for whoever works on that room: `corvella --component MiniShell`.
class MavMiniShell : public Mav {
 public:
  explicit MavMiniShell(Autocleaner* owner);

  MavRoommgr* mavRoommgr() const { return m_mavRoommgr; }

 private:
  Ref<MavRoommgr> m_mavRoommgr;
};

struct ViewMiniShell : SpriteView {
  ViewMiniShell(Autocleaner* owner, MavMiniShell* mav, double width, double height);
};

struct CaskMiniShell : CaskFor<MavMiniShell, ViewMiniShell> {
  CaskMiniShell() : CaskFor({"shell_new/manifest"}) {}
};

}  // namespace developer
