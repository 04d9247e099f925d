#pragma once

#include "app/model_view/SpriteView.h"
#include "display/lazy_list/SpriteRow.h"

namespace payment_center {

using namespace app;

class MavPaymentCenter;
class MavProduct;

// The checkout: the selected product at the left, the ways of paying for it at the right.
class ViewCheckout : public SpriteView {
 public:
  ViewCheckout(Autocleaner* owner, MavPaymentCenter* mav, MavProduct* mavProduct, double width, double height);

 private:
  void buildProduct(MavPaymentCenter* mav, const Rect& rc);
  void buildMethods();

  const Ref<MavProduct> m_mavProduct;
  const Rect m_rcMethods;
  Ref<SpriteRow> m_methods;
};

}  // namespace payment_center
