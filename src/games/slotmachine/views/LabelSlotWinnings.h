#pragma once

#include "gamekit/effects/LabelWinnings.h"

namespace server {
class Kcurrency;
}

namespace slotmachine {
using namespace app;

// The number fonts, which come with the machine that is loaded.
enum class KfontSlot { Number, FreeSpin, Payout };
Ref<StyleText> styleOfNumbers(KfontSlot kfont, double size, uint32_t color = 0xFFFFFF);

// The texture of a currency's symbol; empty without a currency.
std::string txnameOfCurrency(const Kcurrency* kcurrency, double sizeIcon);

// An amount of coins, or of a tournament's credits or points. Without a currency it is just a number.
class LabelSlotWinnings : public gamekit::LabelWinnings {
 public:
  LabelSlotWinnings(Autocleaner* owner, Txman* txman, const Kcurrency* kcurrency, const Ref<StyleText>& style,
                    const Rect& box, double sizeIcon = 0, double dyIcon = 0);
};

}  // namespace slotmachine
