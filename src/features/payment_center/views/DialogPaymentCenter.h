#pragma once

#include "app/model_view/DialogView.h"
#include "display/dialogs/Dialog.h"

namespace payment_center {

using namespace app;

class MavPaymentCenter;
class MavTransactionLimit;

// The frame, and the boxes that the Mav's state calls for: at most one of each kind.
class DialogPaymentCenter : public DialogView {
 public:
  DialogPaymentCenter(Autocleaner* owner, MavPaymentCenter* mav);

  // Asks the Mav, which closes it.
  void close() override;

 private:
  static void replace(Weak<Dialog>& box, const Ref<Dialog>& boxNew);
  void onPaymentError();
  void onDeleteQuestion();
  void onProcessing();
  void onTransactionLimit();
  void onRequestSent(MavTransactionLimit* mavLimit);
  void onLoyaltyDetails();

  const Ref<MavPaymentCenter> m_mav;
  Weak<Dialog> m_boxError, m_boxLimit, m_boxRequestSent, m_boxDelete, m_cover, m_popupLoyalty;
};

}  // namespace payment_center
