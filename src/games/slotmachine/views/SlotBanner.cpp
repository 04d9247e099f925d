#include "games/slotmachine/views/SlotBanner.h"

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
  setPosition(Layout::rcFrame.center().x, config.dataPayoutPopup.box.center().y - 60);
}

}  // namespace slotmachine
