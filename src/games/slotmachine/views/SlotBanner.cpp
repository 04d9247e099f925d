#include "games/slotmachine/views/SlotBanner.h"

#include <algorithm>

#include "games/slotmachine/model/Layout.h"
#include "games/slotmachine/views/LabelSlotWinnings.h"
#include "games/slotmachine/views/SlotReels.h"

namespace slotmachine {

SlotBanner::SlotBanner(Autocleaner* owner, const ConfigSlotMachine& config, Size size, const FString& stHeadline,
                       const Kcurrency* kcurrency, double amount, int32_t dtickCount)
    : Celebration(
          owner, size, stHeadline, amount,
          {.txnameIcon = txnameOfCurrency(kcurrency, config.dataPayoutPopup.sizeIcon),
           .styleAmount = styleOfNumbers(KfontSlot::Payout, config.dataPayoutPopup.size, config.dataPayoutPopup.color),
           .dtickCount = dtickCount,
           .colorShade = shade(config.payoutBackgroundColor, 0.2)}) {
  // The banner isn't placed below the room's middle, although one machine's box reaches down to the controls. A
  // jackpot's is lower, for its crown to stay clear of the display at the top.
  Point middle = Layout::rcFrame.center();
  setPosition(middle.x, std::min(config.dataPayoutPopup.box.center().y, middle.y) + (size == Size::Grand ? 40 : -60));
}

}  // namespace slotmachine
