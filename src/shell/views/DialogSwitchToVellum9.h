#pragma once

#include "app/model_view/DialogView.h"

namespace shell {

class MavSwitchToVellum9;

// Asks two questions before the player goes back to the older client.
class DialogSwitchToVellum9 : public DialogView {
 public:
  DialogSwitchToVellum9(Autocleaner* owner, MavSwitchToVellum9* mav);

 private:
  void onSwitch();

  const Ref<MavSwitchToVellum9> m_mav;
  Ref<Checkbox> m_checkboxBroken, m_checkboxMissing;
  Ref<Textinput> m_inputBroken, m_inputMissing;
};

}  // namespace shell
