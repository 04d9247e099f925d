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
      CreditCardUpdateExpiration, PaymentCreditCard, SaveImageToWebServer, SendScreenShotEmail, BannerFacebookOffer,
      TrackOfferWallUse;

  // Under the main URL. Secure servlets have a scheme and a port of their own, unless the server is on this machine.
  std::string urlServlet() const;
  // The variables that a call must carry, with blanks between them.
  const std::string_view stRequiredVars;
  platform::HttpMethod method() const {
    return m_traits & Get ? platform::HttpMethod::Get : platform::HttpMethod::Post;
  }
  // Calling it twice does no more than calling it once. Most others create, count, send or charge something.
  bool fRepeatable() const { return m_traits & Repeatable; }
  // It is told of payment cards.
  bool fSecure() const { return m_traits & Secure; }

 private:
  enum Trait { Get = 1, Secure = 2, Repeatable = 4 };
  Kservlet(std::string_view path, std::string_view stRequiredVars, int traits = 0)
      : TableRow(path), stRequiredVars(stRequiredVars), m_traits(traits) {}

  const int m_traits;
};

}  // namespace services
