/*
 * Shows the form for writing a letter and leaves its state and the sending to the Mav. The two
 * fields are bound to the Mav's subject and body, and the send button and close() call its
 * commands. What the Mav reports comes back through its properties, as a locked form or an error
 * notice.
 */
#include "features/profile/messages/DialogSendInboxMessage.h"

#include <string>

#include "app/model_view/bindControl.h"
#include "app/model_view/bindDialog.h"
#include "core/display_strings/FString.h"
#include "display/dialogs/StyleDialog.h"
#include "display/input_focus/Focusgroup.h"
#include "display/layout/Layr.h"
#include "display/text_entry/Textinput.h"
#include "features/profile/messages/MavSendInboxMessage.h"

namespace profile {

DialogSendInboxMessage::DialogSendInboxMessage(Autocleaner* owner, MavSendInboxMessage* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, 2000, 1000, LS("qy.profile.inbox.send.title", mav->nameTo)),
      m_mav(mav) {
  using M = MavSendInboxMessage;
  addCancelButton();
  addConfirmButton(LS("qy.button.send"), false, {mav, &M::command_send});
  // Enter doesn't send the letter, which may be unfinished.
  buttonEnter = nullptr;

  m_textinputSubject = mkTextinput(style()->styleTextinput(), widthContent());
  m_textinputSubject->setStPrompt(LS("qy.profile.inbox.send.subject"));
  m_textinputSubject->setCcharMax(M::ccharSubjectMax);
  bindText(*this, m_textinputSubject.get(), mav, mav->prop_stSubject, &M::stSubject, &M::stSubject);

  // The body takes the height that the subject and the gap leave. The 40 must match the gap in the
  // layout below.
  double heightBody = heightContent() - m_textinputSubject->height() - 40;
  m_textinputBody = mkTextinput(style()->styleTextinputMultiline(), widthContent(), heightBody);
  m_textinputBody->setStPrompt(LS("qy.profile.inbox.send.message"));
  m_textinputBody->setCcharMax(M::ccharBodyMax);
  m_textinputBody->setFPreventPaste(true);
  bindText(*this, m_textinputBody.get(), mav, mav->prop_stBody, &M::stBody, &M::stBody);

  Layr::listV(Krefpt::Top, 0, {m_textinputSubject, 40, m_textinputBody}, spriteContent());
  make<Focusgroup>()->addRange({m_textinputSubject.get(), m_textinputBody.get()});
  onNotice(Notice::AddedToStage, {this, &DialogSendInboxMessage::focusField});

  subscribe(mav, mav->prop_fTalkingToServer, {this, &DialogSendInboxMessage::onTalking});
  // Closing the notice goes through the Mav, so that stSendError is reset along with it.
  bindNotice(this, mav, mav->prop_stSendError, mav->stSendError(), LS("qy.profile.inbox.send.error"),
             {mav, &M::command_closeSendError});
}

void DialogSendInboxMessage::close() {
  m_mav->command_cancel();
}

// If the subject is already filled in, only the body is left to write, so the focus starts there.
void DialogSendInboxMessage::focusField() {
  (m_mav->stSubject().empty() ? m_textinputSubject : m_textinputBody)->setFocused(true);
}

void DialogSendInboxMessage::onTalking() {
  // Locking the form prevents a second command_send during a request, which would fail the Mav's
  // check.
  setEnabled(!m_mav->fTalkingToServer());
}

}  // namespace profile
