#pragma once

#include "app/model_view/DialogView.h"

namespace app {

class MavBuyItem;

// Asks whether to buy, shows that the answer is awaited, and tells what went wrong, or that it went well if the shop
// wants that said. It can't be closed while it waits.
class ViewBuyItem : public DialogView {
 public:
  ViewBuyItem(Autocleaner* owner, MavBuyItem* mav);

  void close() override;

 private:
  void update();
  void addButtons();
  void offerRemedy();

  const Ref<MavBuyItem> m_mav;
  Ref<Label> m_label;
  Ref<DisplayObject> m_spinner;
  std::vector<Ref<Button>> m_rgbutton;
};

}  // namespace app
