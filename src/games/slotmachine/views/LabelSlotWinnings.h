#pragma once

#include "gamekit/effects/LabelWinnings.h"

namespace server {
class Kcurrency;
}

namespace slotmachine {
using namespace app;

// The number fonts of the machine that is loaded.
enum class KfontSlot { Number, FreeSpin, Payout };
Ref<StyleText> styleOfNumbers(KfontSlot kfont, double size, uint32_t color = 0xFFFFFF);

// Its sign; none without a currency.
std::string txnameOfCurrency(const Kcurrency* kcurrency, double sizeIcon);

// An amount of coins, or of a tournament's credits or points; without a currency a bare number.
class LabelSlotWinnings : public gamekit::LabelWinnings {
 public:
  LabelSlotWinnings(Autocleaner* owner, Txman* txman, const Kcurrency* kcurrency, const Ref<StyleText>& style,
                    const Rect& box, double sizeIcon = 0, double dyIcon = 0);
};

}  // namespace slotmachine
