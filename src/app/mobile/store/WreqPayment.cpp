/*
 * Builds the two payment requests to the web server and reads their XML answers. Both answer types
 * go through one parse helper, which reports trouble through `stError`; their constructors stop
 * there, so the remaining fields keep their defaults. In an answer that can be read, the status
 * "1" means success, and anything else becomes an error text.
 */
#include "app/mobile/store/WreqPayment.h"

#include "base/Error.h"
#include "core/display_strings/FString.h"
#include "platform/formats/Xml.h"
#include "services/game_context/URLs.h"
#include "services/loading/Kloadfail.h"

namespace app {

using platform::Xml;

namespace wreqPayment_cpp {

// Reads an answer. `stError`, which the player reads, is the answer's own, or the text of the key if there was no
// answer.
Xml parse(const std::string& stAnswer, std::optional<std::string>& stError, std::string_view stkeyUnanswered) {
  if (stAnswer.empty()) stError = LS(stkeyUnanswered).toString();
  // An error that was set before the call also ends it here. Callers must test `stError`, since
  // the empty Xml says nothing about the reason.
  if (stError) return {};
  try {
    return Xml::parse(stAnswer);
  } catch (const Error&) {
    stError = "XML Parse Error";
    return {};
  }
}

}  // namespace wreqPayment_cpp

WretvalInitiatePaymentStandAlone::WretvalInitiatePaymentStandAlone(Wreq* wreq, const std::string& stAnswer)
    : Wretval(wreq) {
  Xml xml = wreqPayment_cpp::parse(stAnswer, stError, "qy.payment_center.error.unreachable");
  if (stError) return;
  stOrderId = xml["orderID"].text();
  if (xml["statusCode"].text() != "1") {
    stError = xml["statusMessage"].text();
  } else if (stOrderId.empty()) {
    stError = "The order has no id";  // what is paid without one could never be credited
  }
}

WreqInitiatePaymentStandAlone::WreqInitiatePaymentStandAlone(int32_t productId, int32_t paymentMethodID,
                                                             int32_t useridRecipient)
    : WreqFor(Kservlet::InitiatePaymentStandalone, Kloadfail::Warning) {
  setValue("productID", productId);
  setValue("paymentMethodID", paymentMethodID);
  setValue("userID", URLs::userid());
  // A recipient of 0 means that there is none, and the field is left out.
  if (useridRecipient) setValue("recipientUserID", useridRecipient);
}

WretvalCompleteMobilePurchase::WretvalCompleteMobilePurchase(Wreq* wreq, const std::string& stAnswer) : Wretval(wreq) {
  Xml xml = wreqPayment_cpp::parse(stAnswer, stError, "qy.payment_center.error.store_unconfirmed");
  if (stError) return;
  // Reached only with a parsed answer, so silence or broken XML leaves this false. A refusal sets
  // both: the status "0" gives true here and an error that starts with "Failed with Error (0)".
  fAnswered = !xml["status"].fNone();
  std::string stStatus = xml["status"].text();
  if (stStatus != "1") stError = text("Failed with Error (", stStatus, ") ", xml["statusMessage"].text());
}

WreqCompleteMobilePurchase::WreqCompleteMobilePurchase(const Kservlet* kservlet, const std::string& orderId,
                                                       const platform::UrlVariables& proof)
    : WreqFor(kservlet, Kloadfail::Warning) {
  setValue("userID", URLs::userid());
  setValue("orderID", orderId);
  // The proof's pairs go in under their own names, so this request needn't know which fields a
  // store uses.
  for (const auto& [name, value] : proof) setValue(name, value);
}

}  // namespace app
