#pragma once

#include "app/model_view/DialogView.h"

namespace display {
class Textinput;
}

namespace profile {

using namespace app;

class MavSendInboxMessage;

class DialogSendInboxMessage : public DialogView {
 public:
  DialogSendInboxMessage(Autocleaner* owner, MavSendInboxMessage* mav);

  // Only tells the Mav, whose owner then disposes the dialog.
  void close() override;

 private:
  void onTalking();
  void focusField();

  const Ref<MavSendInboxMessage> m_mav;
  Ref<Textinput> m_textinputSubject, m_textinputBody;
};

}  // namespace profile
