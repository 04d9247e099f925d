#pragma once

#include "display/dialogs/Dialog.h"

namespace server {
class Loyalty;
}

namespace app {

// Tells what one loyalty reward is good for.
class DialogLoyaltyPopup : public Dialog {
 public:
  // The callback is told of the close button, and not of `close()`.
  DialogLoyaltyPopup(Autocleaner* owner, const Loyalty* loyalty, const Clicked& functionOnDismissed = nullptr);
};

}  // namespace app
