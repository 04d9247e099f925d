#pragma once

#include "services/web_server/Wreq.h"

namespace app {

struct WretvalInitiatePaymentStandAlone : Wretval {
  WretvalInitiatePaymentStandAlone(Wreq* wreq, const std::string& stAnswer);
  std::string stOrderId;
};
struct WreqInitiatePaymentStandAlone : WreqFor<WretvalInitiatePaymentStandAlone> {
  WreqInitiatePaymentStandAlone(int32_t productId, int32_t paymentMethodID, int32_t useridRecipient = 0);
};

struct WretvalCompleteMobilePurchase : Wretval {
  WretvalCompleteMobilePurchase(Wreq* wreq, const std::string& stAnswer);
  // Whether the server has said yes or no. Otherwise nobody knows what has become of the order.
  bool fAnswered = false;
};
// Shows the web server a store's proof that an order was paid.
struct WreqCompleteMobilePurchase : WreqFor<WretvalCompleteMobilePurchase> {
  WreqCompleteMobilePurchase(const Kservlet* kservlet, const std::string& orderId, const platform::UrlVariables& proof);
};

}  // namespace app
