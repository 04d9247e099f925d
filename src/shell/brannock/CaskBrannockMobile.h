#pragma once

#include "app/component_factory/Cask.h"
#include "app/model_view/ViewArea.h"
#include "shell/brannock/MavBrannockShell.h"

namespace shell {

// The shell's view: the room fills the stage, and dialogs float above it.
class ViewBrannockShellRoot : public ViewArea {
 public:
  ViewBrannockShellRoot(Autocleaner* owner, MavBrannockShell* mav, double width, double height);
};

struct CaskBrannockMobile : CaskFor<MavBrannockShell, ViewBrannockShellRoot> {};

}  // namespace shell
