#pragma once

#include "display/dialogs/Dialog.h"

namespace slotmachine {
using namespace app;

// Announces one of today's special offers on this machine: a picture, a sentence and OK.
class DialogSpecial : public Dialog {
 public:
  DialogSpecial(Autocleaner* owner, const std::string& txname, const FString& stTitle, const FString& stText);
};

struct DialogBonusFreeSpins : DialogSpecial {
  DialogBonusFreeSpins(Autocleaner* owner, int cspin);
};

struct DialogFindPellora : DialogSpecial {
  explicit DialogFindPellora(Autocleaner* owner);
};

}  // namespace slotmachine
