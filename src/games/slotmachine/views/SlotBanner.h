#pragma once

#include "gamekit/effects/Celebration.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace server {
class Kcurrency;
}

namespace slotmachine {
using namespace app;

// The payout pop-up, which celebrates a win across the reels. It has the machine's numbers, and its currency.
class SlotBanner : public gamekit::Celebration {
 public:
  SlotBanner(Autocleaner* owner, const ConfigSlotMachine& config, Size size, const FString& stHeadline,
             const Kcurrency* kcurrency, double amount, int32_t dtickCount);
};

}  // namespace slotmachine
