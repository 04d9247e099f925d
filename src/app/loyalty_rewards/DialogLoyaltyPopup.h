#pragma once

#include "display/dialogs/Dialog.h"

namespace server {
class Loyalty;
}

namespace app {

// A dialog that explains a loyalty reward.
class DialogLoyaltyPopup : public Dialog {
 public:
  // The callback is called when the player clicks the close button, but not on `close()`.
  DialogLoyaltyPopup(Autocleaner* owner, const Loyalty* loyalty, const Clicked& functionOnDismissed = nullptr);
};

}  // namespace app
