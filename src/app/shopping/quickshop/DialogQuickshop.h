#pragma once

#include "app/model_view/DialogView.h"

namespace app {

class MavQuickshop;

class DialogQuickshop : public DialogView {
 public:
  DialogQuickshop(Autocleaner* owner, MavQuickshop* mav);

 private:
  void onDefs(MavQuickshop* mav);
};

}  // namespace app
