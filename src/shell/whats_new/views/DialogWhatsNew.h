#pragma once

#include "app/model_view/DialogView.h"

namespace display {
class SpriteRow;
}

namespace shell {

class MavWhatsNew;
class MavWhatsNewItem;

// The news as a list. A click on a row follows its link.
class DialogWhatsNew : public DialogView {
 public:
  DialogWhatsNew(Autocleaner* owner, MavWhatsNew* mav);

 private:
  void fillRow(SpriteRow* row, MavWhatsNewItem* mavItem, double width, double height);
  void updateStatus();

  const Ref<MavWhatsNew> m_mav;
  Ref<DisplayObject> m_status;
};

}  // namespace shell
