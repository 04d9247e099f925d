#pragma once

#include "app/model_view/DialogView.h"

namespace create_party {

using namespace app;

class MavPartyCreate;

// The frame of the wizard. It shows one page at a time with its buttons, and reports errors.
class DialogPartyCreate : public DialogView {
 public:
  DialogPartyCreate(Autocleaner* owner, MavPartyCreate* mav);

 private:
  void onPage();
  Ref<Container> mkPage();
  void layOutButtons();
  void onCanPay();
  void onError();
  // Shows a notice with the texts of these keys.
  void showBox(std::string_view stkeyTitle, std::string_view stkeyText);

  const Ref<MavPartyCreate> m_mav;
  Ref<Button> m_buttonBack, m_buttonNext, m_buttonCoins, m_buttonGems;
  Ref<Label> m_labelPay;
  Ref<Dialog> m_messagebox;
};

}  // namespace create_party
