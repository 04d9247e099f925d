/*
 * Lists requests to the web server, one constant for each, and builds the full address of a
 * request. A constant consists of a path, parameter names separated by spaces, and flags joined
 * with `|`. It contains no host: `urlServlet` asks for the main address on every call and, for a
 * secure request, changes it to HTTPS before it adds the path.
 */
#include "services/web_server/Kservlet.h"

#include "platform/network/Loopback.h"
#include "services/game_context/URLs.h"

namespace services {

// The spelling of names differs between entries: this one has `userid`, others have `userID`. Take
// a name exactly as its own entry has it. A hyphen, as in `machine-id`, is part of the name; only
// a space separates.
const Kservlet Kservlet::VerifyGuest{"guestdevicelogin", "machine-id userid", Repeatable};
const Kservlet Kservlet::CheckSession{"validsession", "sessionID", Repeatable};
const Kservlet Kservlet::Login{"login", "machine-id email password locale finger1", Repeatable};
// An empty second string stands for a request without named parameters. `Get` doesn't imply
// `Repeatable`, so both are given here, while `InitiatePayment` has `Get` alone.
const Kservlet Kservlet::LogOut{"logout", "", Get | Repeatable};
const Kservlet Kservlet::ForgotPassword{"forgot", ""};
const Kservlet Kservlet::AccountCreationTracking{"accountCreationTracking", "stage"};
const Kservlet Kservlet::AdPartnerPixels{"adPartnerPixels", "userID action"};
const Kservlet Kservlet::FingerprintSet{"finger", "finger1 finger2", Repeatable};
const Kservlet Kservlet::CreateUser{"createUser", "version email password gender avatarDesign machine-id locale"};
const Kservlet Kservlet::FacebookAuthenticate{"facebookAuthenticate", "reg access_token", Repeatable};
const Kservlet Kservlet::SaveGuest{
    "members/saveGuest", "email avatarName password birthday_mm birthday_dd birthday_yy newsLetter sessionID userID"};
const Kservlet Kservlet::CharacterSaveError{"reportSaveError", "errorcode"};
const Kservlet Kservlet::NewsletterCheck{"members/check-newsletter", "", Repeatable};
const Kservlet Kservlet::VerifyAvatarName{"members/verifyAvatarName", "avatarName sessionID userID", Repeatable};
const Kservlet Kservlet::ABTestError{"ABTestErrorLogger", "message"};
const Kservlet Kservlet::ABTestExperienceAffected{"members/markABTestExperienceAffected", "fullyQualifiedResourceName"};
const Kservlet Kservlet::ABTestGetOverrides{"members/getABTestResourceOverrides", "", Repeatable};
const Kservlet Kservlet::VerifyEmail{"ext/emailVerify", "email sessionID userID"};
const Kservlet Kservlet::Contact{"members/contact", "name email description type profile"};
const Kservlet Kservlet::ContactsLookup{"ext/contacts_lookup", "email password sessionID userID"};
const Kservlet Kservlet::PhotoMail{"ext/photo_mail", "to message userID crew_id"};
const Kservlet Kservlet::WhatsNew{"config/whatsnew", "world", Get | Repeatable};
const Kservlet Kservlet::GetEligibleGemCampaigns{"members/getEligibleGemCampaigns", "sessionID userID", Repeatable};
const Kservlet Kservlet::GemCampaignSeen{"members/markGemCampaignSeen", "campaignID sessionID userID", Repeatable};
const Kservlet Kservlet::Hi5Request{"members/hi5/makeRequest", "methodName"};
const Kservlet Kservlet::OdnoklassnikiData{"members/odnoklassnikiData", ""};
const Kservlet Kservlet::OdnoklassnikiRequest{"members/odnoklassniki/makeRequest", "methodName"};
const Kservlet Kservlet::PaymentAmazon{"completeAmazonInAppPurchase", "userID orderID receipt amazonUserID"};
const Kservlet Kservlet::PaymentBlackhawk{"members/completeBlackhawkPayment", "orderID PIN"};
const Kservlet Kservlet::PaymentGetCustomerDetails{"getCustomerDetails", "orderID", Get | Repeatable};
const Kservlet Kservlet::PaymentGetProductsAndPaymentMethods{"members/getProductsAndPaymentMethods", "sessionID userID",
                                                             Get | Repeatable};
const Kservlet Kservlet::PaymentGooglePlay{"completeGooglePlayPayment",
                                           "userID orderID jsonData purchaseToken signature"};
const Kservlet Kservlet::PaymentPlayPhone{"completePlayPhonePayment", "userID orderID receipt"};
const Kservlet Kservlet::InitiatePayment{"members/initiatePayment", "productID paymentMethodID userID sessionID", Get};
const Kservlet Kservlet::InitiatePaymentStandalone{"ext/initiatePayment",
                                                   "productID paymentMethodID env sessionID userID"};
const Kservlet Kservlet::PaymentiTunes{"completeITunesPayment", "userID orderID receipt"};
const Kservlet Kservlet::PaymentRequestLimitIncrease{"members/requestLimitIncrease", "productID"};
const Kservlet Kservlet::PaymentTxtNation{"members/finance/completeTxtNationPayment",
                                          "orderID transactionID billedCents"};
const Kservlet Kservlet::PreferredMobileProvider{"members/preferredMobileProvider", ""};
const Kservlet Kservlet::PromoService{"members/promoservice", ""};
const Kservlet Kservlet::UserGetSession{"getSession", "", Repeatable};
const Kservlet Kservlet::ValidateAddress{"members/validateAddress", "street city state zipCode country", Repeatable};
const Kservlet Kservlet::VerifyIP{"members/emailVerifyIP", ""};
const Kservlet Kservlet::RequestSubscriptionCancel{"members/requestSubscriptionCancel", ""};
// `Secure` has to be given entry by entry: `urlServlet` doesn't look at the path, so a place under
// `members/finance/` alone doesn't lead to HTTPS.
const Kservlet Kservlet::QuickBuy{"members/finance/quickBuy", "method", Secure};
const Kservlet Kservlet::CreditCardExpired{"members/finance/adyenSubscriptionCheck", "", Get | Secure | Repeatable};
const Kservlet Kservlet::CreditCardUpdateExpiration{"members/finance/adyenUpdateStoredDetails",
                                                    "orderID ccExpirationMM ccExpirationYY", Secure};
const Kservlet Kservlet::PaymentCreditCard{"members/finance/completeCreditCardPayment", "orderID sessionID userID",
                                           Get | Secure};
const Kservlet Kservlet::SaveImageToWebServer{"ext/imageSaveToDisk", "byteArray name"};
const Kservlet Kservlet::SendScreenShotEmail{"/mailScreenShots", "email"};
const Kservlet Kservlet::BannerFacebookOffer{"members/facebookOfferWall", ""};
const Kservlet Kservlet::TrackOfferWallUse{"members/trackOfferWallUse", "providerID"};

// Changes its own copy of the main address and appends the path last, so that the search for the
// port can't hit anything in the path.
std::string Kservlet::urlServlet() const {
  std::string url = URLs::urlMain();
  // An address on this machine keeps its scheme and port even for a secure request. Without the
  // flag, the request takes the main address as it is.
  if (fSecure() && !platform::fOnThisMachine(url)) {
    // Replaces just the four letters of the scheme. An address that already has `https` skips
    // this, but its port is still looked at below.
    if (platform::urlScheme(url) == "http") url.replace(0, 4, "https");
    // Searched only now, since the longer scheme has moved the port by one place. Port 8080
    // becomes 8443; an address with another port, or with none, keeps what it has.
    if (std::size_t iport = url.find(":8080"); iport != url.npos) url.replace(iport, 5, ":8443");
  }
  // Joins the two as they stand, without adding a slash. `append` returns a reference to the local
  // string, but the function returns by value, so the caller gets a copy of its own.
  return url.append(valueBase());
}

}  // namespace services
