#pragma once

#include "app/model_view/DialogView.h"

namespace gem_central {

using namespace app;

class MavGemCentral;

// The dialog of free gems: the player's balance, and below it a tile for each offer wall.
class DialogGemCentral : public DialogView {
 public:
  DialogGemCentral(Autocleaner* owner, MavGemCentral* mav);

 private:
  void drawOffers();
  void drawHeader();
  void onBuyGems();
  void onUnavailable();

  const Ref<MavGemCentral> m_mav;
};

}  // namespace gem_central
