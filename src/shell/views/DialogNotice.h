#pragma once

#include "display/dialogs/Dialog.h"

namespace shell {

class MavNotice;

// A notice with a picture of what is lacking, its text, and a button for each of the model's commands.
class DialogNotice : public Dialog {
 public:
  DialogNotice(Autocleaner* owner, MavNotice* mav);
};

}  // namespace shell
