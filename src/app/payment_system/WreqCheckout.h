#pragma once

#include <string>
#include <string_view>

#include "app/payment_system/Product.h"
#include "app/payment_system/model/Kpayid.h"
#include "services/web_server/Wreq.h"

// Requests to the servlets with which a payment is made outside a phone's store. None is ever sent twice.
namespace app {

enum class Kpayerror : int32_t { Success = 1, OverLimit = 4, Unknown = -1 };

struct WretvalPayment : Wretval {
  // Whether the server has said yes or no. Otherwise nobody knows what it has done.
  bool fAnswered = false;

 protected:
  using Wretval::Wretval;
  // Logs an answer that can't be read, shortened and without its secrets.
  void failToRead(std::string_view stStart, const std::string& stAnswer);
};

struct WretvalInitiatePayment : WretvalPayment {
  WretvalInitiatePayment(Wreq* wreq, const std::string& stAnswer);

  Kpayerror kpayerror = Kpayerror::Unknown;
  bool fSubscription = false;
  std::string stMerchantOrderId;
  int32_t orderid = 0;
  // The page where the player pays. Empty unless it is safe to enter a card there.
  std::string urlRedirect;
};
struct WreqInitiatePayment : WreqFor<WretvalInitiatePayment> {
  WreqInitiatePayment(Productid productid, const Kpayid* kpayid, int32_t useridRecipient = 0,
                      bool fIgnoreCountryOverride = false);
};

struct WretvalQuickBuyCompletePayment : WretvalPayment {
  WretvalQuickBuyCompletePayment(Wreq* wreq, const std::string& stAnswer);
};
struct WreqQuickBuyCompletePayment : WreqFor<WretvalQuickBuyCompletePayment> {
  WreqQuickBuyCompletePayment(std::string_view stCVV, int32_t quickbuyid, int32_t orderid);
};

struct WretvalQuickDeleteProfile : WretvalPayment {
  WretvalQuickDeleteProfile(Wreq* wreq, const std::string& stAnswer);
};
struct WreqQuickBuyDeleteProfile : WreqFor<WretvalQuickDeleteProfile> {
  WreqQuickBuyDeleteProfile();
};

struct WreqPaymentRequestLimitIncrease : Wreq {
  explicit WreqPaymentRequestLimitIncrease(Productid productid);
};

}  // namespace app
