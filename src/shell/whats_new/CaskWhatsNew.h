#pragma once

#include "app/component_factory/Cask.h"
#include "shell/whats_new/mavs/MavWhatsNew.h"
#include "shell/whats_new/views/DialogWhatsNew.h"

namespace shell {

struct CaskWhatsNew : CaskFor<MavWhatsNew, DialogWhatsNew> {};

}  // namespace shell
