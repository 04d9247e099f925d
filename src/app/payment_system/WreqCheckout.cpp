#include "app/payment_system/WreqCheckout.h"

#include "base/Error.h"
#include "core/display_strings/FString.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "platform/network/Loopback.h"
#include "platform/network/Url.h"
#include "services/game_context/URLs.h"
#include "services/loading/Kloadfail.h"
#include "services/loading/Secrets.h"
#include "services/web_server/Kservlet.h"

namespace app {

using platform::Json;
using platform::Xml;

namespace wreqCheckout_cpp {

// Reads an answer. Null for a text that isn't such a document.
template <class Document>
Document parse(const std::string& stAnswer) {
  try {
    return Document::parse(stAnswer);
  } catch (const Error&) {
    return {};
  }
}

std::string quote(std::string_view st) {
  return std::string(firstCodeUnits(withoutSecrets(st), 200));
}

std::string orPlainly(std::string_view stError) {
  return stError.empty() ? LS("qy.payment_center.error.refused").toString() : quote(stError);
}

}  // namespace wreqCheckout_cpp

void WretvalPayment::failToRead(std::string_view stStart, const std::string& stAnswer) {
  stError = stAnswer.empty() ? LS("qy.payment_center.error.unreachable").toString()
                             : text(stStart, wreqCheckout_cpp::quote(stAnswer));
}

WretvalInitiatePayment::WretvalInitiatePayment(Wreq* wreq, const std::string& stAnswer) : WretvalPayment(wreq) {
  Xml xml = wreqCheckout_cpp::parse<Xml>(stAnswer);
  if (!(fAnswered = !xml.fNone())) {
    failToRead("Sorry but an unknown error has occurred: ", stAnswer);
    return;
  }
  auto code = Kpayerror(wholeOf(xml["statusCode"]));
  if (code == Kpayerror::Success || code == Kpayerror::OverLimit) kpayerror = code;
  if (kpayerror != Kpayerror::Success) {
    stError = wreqCheckout_cpp::orPlainly(xml["statusMessage"].text());
    return;
  }
  fSubscription = lowerCase(xml["isSubscription"].text()) == "true";
  stMerchantOrderId = xml["merchantOrderID"].text();
  orderid = wholeOf(xml["orderID"]);
  std::string url = xml["redirectURL"].text(), stScheme = platform::urlScheme(url);
  if (stScheme == "https" || (stScheme == "http" && platform::fOnThisMachine(url))) urlRedirect = url;
}

WreqInitiatePayment::WreqInitiatePayment(Productid productid, const Kpayid* kpayid, int32_t useridRecipient,
                                         bool fIgnoreCountryOverride)
    : WreqFor(Kservlet::InitiatePayment, Kloadfail::Warning) {
  setValue("productID", productid);
  setValue("paymentMethodID", kpayid->dbvalue());
  setValue("recipientUserID", useridRecipient);
  if (fIgnoreCountryOverride) setValue("ignoreCountryOverride", true);
  setValue("userID", URLs::userid());
}

WretvalQuickBuyCompletePayment::WretvalQuickBuyCompletePayment(Wreq* wreq, const std::string& stAnswer)
    : WretvalPayment(wreq) {
  Json json = wreqCheckout_cpp::parse<Json>(stAnswer), errors = json["errors"];
  if (!(fAnswered = json.kind() == Json::Kind::Object)) {
    failToRead("Parsing Error: ", stAnswer);
  } else if (!errors.fNone()) {
    stError = wreqCheckout_cpp::orPlainly(errors.text(errors.write()));
  }
}

WreqQuickBuyCompletePayment::WreqQuickBuyCompletePayment(std::string_view stCVV, int32_t quickbuyid, int32_t orderid)
    : WreqFor(Kservlet::QuickBuy, Kloadfail::Warning) {
  setValue("method", "completePayment");
  setValue("ccCVV2", stCVV);
  setValue("quickBuyID", quickbuyid);
  setValue("orderID", orderid);
}

WretvalQuickDeleteProfile::WretvalQuickDeleteProfile(Wreq* wreq, const std::string& stAnswer) : WretvalPayment(wreq) {
  Json json = wreqCheckout_cpp::parse<Json>(stAnswer);
  if (!(fAnswered = json.kind() == Json::Kind::Object)) {
    failToRead("Delete quick buy parse error: ", stAnswer);
  } else if (std::string stStatus = json["statusMessage"].text(); stStatus != "OK") {
    stError = wreqCheckout_cpp::orPlainly(stStatus);
  }
}

WreqQuickBuyDeleteProfile::WreqQuickBuyDeleteProfile() : WreqFor(Kservlet::QuickBuy, Kloadfail::Warning) {
  setValue("method", "deleteProfile");
  setValue("userID", URLs::userid());
}

WreqPaymentRequestLimitIncrease::WreqPaymentRequestLimitIncrease(Productid productid)
    : Wreq(Kservlet::PaymentRequestLimitIncrease, Kloadfail::Warning) {
  setValue("productID", productid);
}

}  // namespace app
