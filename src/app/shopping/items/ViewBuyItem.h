#pragma once

#include "app/model_view/DialogView.h"

namespace app {

class MavBuyItem;

// The dialogs of a purchase: the question, a box that waits for the answer, and the error. If the shop wants it, a
// success is reported, too. It can't be closed while it waits.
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
