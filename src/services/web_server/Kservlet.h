#pragma once

#include <string>

#include "core/data_structures/Kenum.h"
#include "platform/network/HttpClient.h"

namespace services {

// The web server's servlets: where they are, what they must be told, and how. `Wreq` calls them.
class Kservlet : public TableRow<Kservlet> {
 public:
  static const Kservlet VerifyGuest, CheckSession, Login, LogOut, ForgotPassword, AccountCreationTracking,
      AdPartnerPixels, FingerprintSet, CreateUser, FacebookAuthenticate, SaveGuest, CharacterSaveError, NewsletterCheck,
      VerifyAvatarName, ABTestError, ABTestExperienceAffected, ABTestGetOverrides, VerifyEmail, Contact, ContactsLookup,
      PhotoMail, WhatsNew, GetEligibleGemCampaigns, GemCampaignSeen, Hi5Request, OdnoklassnikiData,
      OdnoklassnikiRequest, PaymentAmazon, PaymentBlackhawk, PaymentGetCustomerDetails,
      PaymentGetProductsAndPaymentMethods, PaymentGooglePlay, PaymentPlayPhone, InitiatePayment,
      InitiatePaymentStandalone, PaymentiTunes, PaymentRequestLimitIncrease, PaymentTxtNation, PreferredMobileProvider,
      PromoService, UserGetSession, ValidateAddress, VerifyIP, RequestSubscriptionCancel, QuickBuy, CreditCardExpired,
      CreditCardUpdateExpiration, PaymentCreditCard, SaveImageToWebServer, SendScreenShotEmail, BannerFacebookOffer;

  // Under the main URL. Secure servlets have a scheme and a port of their own.
  std::string urlServlet() const;
  // The variables that a call must carry, with blanks between them.
  const std::string_view stRequiredVars;
  const platform::HttpMethod method;

 private:
  enum Security { Plain, Secure };
  Kservlet(std::string_view path, std::string_view stRequiredVars,
           platform::HttpMethod method = platform::HttpMethod::Post, Security security = Plain)
      : TableRow(path), stRequiredVars(stRequiredVars), method(method), m_fSecure(security == Secure) {}

  const bool m_fSecure;
};

}  // namespace services
