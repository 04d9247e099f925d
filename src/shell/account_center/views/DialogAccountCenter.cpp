#include "shell/account_center/views/DialogAccountCenter.h"

#include "display/buttons/ButtonText.h"
#include "display/message_boxes/Messagebox.h"
#include "shell/account_center/mavs/MavAccountCenter.h"
#include "shell/account_center/views/ViewAccountCenter.h"

namespace shell {

DialogAccountCenter::DialogAccountCenter(Autocleaner* autocleanerParent, MavAccountCenter* mav)
    : DialogView(
          autocleanerParent, KstyleDialog::Standard, nullptr, computeFullscreenContentWidth(KstyleDialog::Standard),
          computeFullscreenContentHeight(KstyleDialog::Standard, true, false), LS("qy.accountcenter.title"), false),
      m_mav(mav) {
  fAutoRemoveAndDisposeOnClose = false;
  spriteContent()->addChild(make<ViewAccountCenter>(this, mav, widthContent(), heightContent()));
  auto buttonRedeem = mkButtonText(style()->styleButtonConfirm(), LS("qy.accountcenter.button.redeem"), 600, 160,
                                   {mav, &MavAccountCenter::command_referralCode});
  buttonRedeem->setX(2000);
  Layr::centerY(150, buttonRedeem, this);
  subscribe(mav, mav->prop_fSaveInProgress, {this, &DialogAccountCenter::onProgress});
  subscribeTrig(mav, mav->trig_saveSuccessful, {this, &DialogAccountCenter::closeNow});
  subscribeTrig(mav, mav->trig_saveFailed, {this, &DialogAccountCenter::onSaveFailed});
}

void DialogAccountCenter::close() {
  m_mav->command_changeSettings();
}

void DialogAccountCenter::onProgress() {
  setEnabled(!m_mav->fSaveInProgress());
  setStTitle(m_mav->fSaveInProgress() ? LS("qy.accountcenter.saving") : LS("qy.accountcenter.title"));
}

void DialogAccountCenter::onSaveFailed() {
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.accountcenter.saveerror.title"),
                         LS("qy.accountcenter.saveerror.settings"),
                         Messagebox::Told{this, &DialogAccountCenter::closeNow})
      ->showModal(Kmodal::Shell);
}

}  // namespace shell
