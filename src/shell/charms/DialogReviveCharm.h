#pragma once

#include "app/model_view/DialogView.h"

namespace server {
struct Revive;
}

namespace app {
class MavReviveCharm;
}

namespace shell {

class DialogReviveCharm : public DialogView {
 public:
  DialogReviveCharm(Autocleaner* owner, MavReviveCharm* mav);

 private:
  Ref<DisplayObject> mkOption(const Revive& revive);
  void onState();

  const Ref<MavReviveCharm> m_mav;
  Ref<Label> m_labelMessage;
  std::vector<Ref<Button>> m_rgbutton;
};

}  // namespace shell
