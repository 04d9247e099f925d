#pragma once

#include "display/dialogs/Dialog.h"

namespace shell {

class MavNotice;

// A picture of what is lacking, the notice's text, and a button for each of its commands.
class DialogNotice : public Dialog {
 public:
  DialogNotice(Autocleaner* owner, MavNotice* mav);
};

}  // namespace shell
