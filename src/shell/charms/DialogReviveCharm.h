#pragma once

#include "app/model_view/DialogView.h"

namespace server {
class DefItemShop;
struct Revive;
}  // namespace server

namespace app {
class MavReviveCharm;
}

namespace shell {

class DialogReviveCharm : public DialogView {
 public:
  DialogReviveCharm(Autocleaner* owner, MavReviveCharm* mav);

 private:
  Ref<DisplayObject> mkOption(const Revive& revive);
  // Adds the button once the price is known.
  void offerSale(DefItemShop* def);
  void askToSell(DefItemShop* def);
  void onState();

  const Ref<MavReviveCharm> m_mav;
  Ref<Label> m_labelMessage;
  std::vector<Ref<Button>> m_rgbutton;
};

}  // namespace shell
