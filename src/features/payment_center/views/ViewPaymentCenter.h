#pragma once

#include "app/model_view/ViewArea.h"
#include "display/buttons/Button.h"

namespace payment_center {

using namespace app;

class MavPaymentCenter;

// The tabs, and below them a tab's products or the checkout.
class ViewPaymentCenter : public ViewArea {
 public:
  ViewPaymentCenter(Autocleaner* owner, MavPaymentCenter* mav, double width, double height);

 private:
  enum Ktab { Membership, Gems };
  struct Tab {
    Ref<Button> button;
    Ref<DisplayObject> list;  // once it has been shown
  };

  Rect rcContent() const;
  void onProducts();
  void buildTabs();
  Ref<Button> mkLoyaltyButton();
  void showFailure();
  void onTabClicked(Ktab ktab);
  void onSelection();
  void showTab();

  const Ref<MavPaymentCenter> m_mav;
  Ref<DisplayObject> m_spinner, m_buttonLoyalty, m_checkout;
  Tab m_rgtab[2];
  Ktab m_ktab = Membership;
};

}  // namespace payment_center
