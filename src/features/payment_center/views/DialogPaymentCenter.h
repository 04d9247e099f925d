#pragma once

#include "app/model_view/DialogView.h"
#include "display/dialogs/Dialog.h"

namespace payment_center {

using namespace app;

class MavPaymentCenter;
class MavTransactionLimit;

// The dialog's frame, and the boxes for whatever the Mav's state requires.
class DialogPaymentCenter : public DialogView {
 public:
  DialogPaymentCenter(Autocleaner* owner, MavPaymentCenter* mav);

  // Only asks the Mav to close. The Mav's owner then disposes this dialog.
  void close() override;

 private:
  void thank();
  Ref<Dialog> mkQuestionDelete(const FString& stQuestion);
  Ref<Dialog> mkBrowserCover();
  Ref<Dialog> mkQuestionLimit(MavTransactionLimit* mav);
  Ref<Dialog> mkLoyaltyPopup();

  const Ref<MavPaymentCenter> m_mav;
};

}  // namespace payment_center
