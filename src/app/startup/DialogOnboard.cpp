/*
 * Plays its sound once, when the dialog first reaches the stage, and on closing ends the
 * onboarding step through the model.
 */
#include "app/startup/DialogOnboard.h"

#include "display/dialogs/StyleDialog.h"
#include "display/message_boxes/Messagebox.h"
#include "display/modal/Kmodal.h"

namespace app {

DialogOnboard::DialogOnboard(Autocleaner* owner, MavOnboard* mav, const Ref<StyleDialog>& styleDialog, double width,
                             double height, const FString& stTitle)
    : DialogView(owner, styleDialog, nullptr, width, height, stTitle), m_mavOnboard(mav) {
  fAutoRemoveAndDisposeOnClose = false;
  onNotice(Notice::AddedToStage, {this, &DialogOnboard::chime});
}

void DialogOnboard::chime() {
  offNotice(Notice::AddedToStage, {this, &DialogOnboard::chime});
  soundManager->play("dialogue_prompt");
}

void DialogOnboard::close() {
  // Held locally, so that the call after the base's `close` doesn't depend on this dialog's
  // members any more.
  Ref<MavOnboard> mav = m_mavOnboard;
  DialogView::close();
  mav->command_close();
}

void DialogOnboard::showNotice(const FString& stTitle, const FString& stMessage, double dyRaised) {
  // At most one notice is open: the earlier one goes before the next is made.
  if (m_notice) m_notice->remove(true);
  auto notice = make<MessageboxNotice>(this, KstyleDialog::Standard, stTitle, stMessage);
  notice->showModal(Kmodal::Shell);
  notice->setY(notice->y() - dyRaised);
  m_notice = notice.get();
}

}  // namespace app
