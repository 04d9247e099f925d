#pragma once

#include "display/dialogs/Dialog.h"

namespace shell {

class MavLevelUp;

// The dialog of a new level. It claims the level when it is made, and has the mascot present the coins and up to three
// new games.
class DialogLevelUp : public Dialog {
 public:
  DialogLevelUp(Autocleaner* owner, MavLevelUp* mav);
};

}  // namespace shell
