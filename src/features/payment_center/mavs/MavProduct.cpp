#include "features/payment_center/mavs/MavProduct.h"

#include "app/payment_system/WreqCheckout.h"
#include "features/payment_center/mavs/MavPaymentCenter.h"

namespace payment_center {

void MavKpayid::onDispose() {
  stCVV({});
  Mav::onDispose();
}

void MavKpayid::command_checkout() {
  m_mavCenter->checkout(this);
}

void MavKpayid::command_deleteQuickbuy() {
  if (quickbuy()) m_mavCenter->askToDeleteQuickbuy();
}

MavProduct::MavProduct(MavPaymentCenter* mavCenter, Product product)
    : Mav(mavCenter), product(std::move(product)), m_mavCenter(mavCenter) {}

void MavProduct::command_select() {
  m_mavCenter->select(this);
}

void MavProduct::buildMethods(const std::optional<Quickbuy>& quickbuy) {
  dropMethods();
  auto rgmav = make<MvectorOf<MavKpayid>>(true);
  for (const Product::Method& method : product.rgkpayid) {
    auto mav = make<MavKpayid>(this, m_mavCenter, method);
    if (quickbuy && quickbuy->kpayid == method.kpayid) mav->quickbuy(quickbuy);
    rgmav->push(mav);
  }
  rgmavKpayid_(rgmav);
}

void MavProduct::dropMethods() {
  disposeMvectorMav(rgmavKpayid().get());
  rgmavKpayid_(nullptr);
}

void MavTransactionLimit::command_confirmExpandLimit() {
  make<WreqPaymentRequestLimitIncrease>(m_productid)->send();
  stMessageIncreaseRequestSent_(LS("qy.payment_center.limit.sent.text"));
  m_functionFinished();
}

void MavTransactionLimit::command_declineExpandLimit() {
  m_functionFinished();
}

}  // namespace payment_center
