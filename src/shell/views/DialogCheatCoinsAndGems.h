#pragma once

#include "app/model_view/DialogView.h"

namespace shell {

class MavCheatCoinsAndGems;

// For developers: the balances, and a button for each cheat that changes them.
class DialogCheatCoinsAndGems : public DialogView {
 public:
  DialogCheatCoinsAndGems(Autocleaner* owner, MavCheatCoinsAndGems* mav);

 private:
  void update();

  Ref<LabelCoin> m_labelCoins;
  Ref<LabelGem> m_labelGems;
};

}  // namespace shell
