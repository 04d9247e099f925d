#pragma once

#include "app/model_view/SpriteView.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace server {
class Kcurrency;
}

namespace slotmachine {
using namespace app;

// The payout pop-up: a band across the reels with a headline and perhaps an amount, which counts up. Whoever has shown
// it long enough disposes it.
class SlotBanner : public SpriteView {
 public:
  SlotBanner(Autocleaner* owner, const ConfigSlotMachine& config, const FString& stHeadline,
             const Kcurrency* kcurrency = nullptr, double amount = 0, int32_t dtickCount = 0);

  // And then it ends.
  void fadeOutAfter(int32_t dtick);
};

}  // namespace slotmachine
