/*
 * Declares a view that keeps its model and one vector of tabs for its whole life, while the tab
 * strip, the spinner, the loyalty button and the checkout can be replaced. `MavPaymentCenter` and
 * `Ktab` are declared ahead, so code using their members includes their headers itself.
 */
#pragma once

#include "app/model_view/ViewTabs.h"

namespace payment_center {

using namespace app;

class MavPaymentCenter;
struct Ktab;

// The tabs, and below them the products of a tab or the checkout.
class ViewPaymentCenter : public ViewArea {
 public:
  ViewPaymentCenter(Autocleaner* owner, MavPaymentCenter* mav, double width, double height);

 private:
  Rect rcContent() const;
  void onProducts();
  void buildTabs();
  void addTab(const Ktab& ktab);
  Ref<DisplayObject> mkList(const Ktab* ktab, Autocleaner* owner, double width, double height);
  Ref<Button> mkLoyaltyButton();
  void showFailure();
  void onTab(MavSelectable* mavTab);
  void onSelection();

  const Ref<MavPaymentCenter> m_mav;
  const Ref<MvectorOf<MavTab>> m_rgmavTab = make<MvectorOf<MavTab>>(true);
  Ref<ViewTabs> m_tabs;
  Ref<MavTab> m_mavTabRewarded;
  Ref<DisplayObject> m_spinner, m_buttonLoyalty, m_checkout;
};

}  // namespace payment_center
