#pragma once

#include "app/model_view/DialogView.h"

namespace shell {

class MavCheatCoinsAndGems;

// For developers: a button for each cheat, under the balances that they change.
class DialogCheatCoinsAndGems : public DialogView {
 public:
  DialogCheatCoinsAndGems(Autocleaner* owner, MavCheatCoinsAndGems* mav);

 private:
  void update();

  Ref<LabelCoin> m_labelCoins;
  Ref<LabelGem> m_labelGems;
};

}  // namespace shell
