#include "main/Components.h"

#include "app/component_factory/Kcomponent.h"
#include "app/startup/CaskBootstrap.h"
#include "shell/CaskShell.h"
#include "shell/help/CaskHelp.h"
#include "shell/level_up/CaskLevelUp.h"
#include "shell/whats_new/CaskWhatsNew.h"

namespace client {

using app::Kcomponent;

// A row that isn't named here isn't built yet.
void makeKcomponentStatic() {
  // The start.
  Kcomponent::Bootstrap.setEntryClass<app::CaskBootstrap>();

  // The shell and its dialogs.
  Kcomponent::Shell.setEntryClass<shell::CaskShell>();
  Kcomponent::Help.setEntryClass<shell::CaskHelp>();
  Kcomponent::LevelUp.setEntryClass<shell::CaskLevelUp>();
  Kcomponent::WhatsNew.setEntryClass<shell::CaskWhatsNew>();

  // Maps, the games menu and daily rewards.

  // Places.

  // Shops.

  // Games.

  // For developers.
}

}  // namespace client
