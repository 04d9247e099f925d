#pragma once

#include "app/model_view/DialogView.h"
#include "display/dialogs/Dialog.h"

namespace payment_center {

using namespace app;

class MavPaymentCenter;
class MavTransactionLimit;

// The frame, and the boxes that the Mav's state calls for.
class DialogPaymentCenter : public DialogView {
 public:
  DialogPaymentCenter(Autocleaner* owner, MavPaymentCenter* mav);

  // Asks the Mav, which closes it.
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
