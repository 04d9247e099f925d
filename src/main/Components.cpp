#include "main/Components.h"

#include "app/component_factory/Kcomponent.h"
#include "app/startup/CaskBootstrap.h"

namespace client {

using app::Kcomponent;

// A row that isn't named here isn't built yet.
void makeKcomponentStatic() {
  // The start.
  Kcomponent::Bootstrap.setEntryClass<app::CaskBootstrap>();

  // The shell and its dialogs.

  // Maps, the games menu and daily rewards.

  // Places.

  // Shops.

  // Games.

  // For developers.
}

}  // namespace client
