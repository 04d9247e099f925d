#pragma once

#include <string>

#include "core/data_structures/Kenum.h"
#include "platform/network/HttpClient.h"

namespace services {

// The web server's servlets: their addresses, the variables that they need, and other properties. `Wreq` calls them.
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

  // The address below the main URL. Secure servlets have a scheme and a port of their own, unless the server is on this
  // machine.
  std::string urlServlet() const;
  // The names of the variables that a call must have, separated by blanks.
  const std::string_view stRequiredVars;
  platform::HttpMethod method() const {
    return m_traits & Get ? platform::HttpMethod::Get : platform::HttpMethod::Post;
  }
  // Whether the servlet is idempotent, so that a call may be repeated. Most others create, count, send or charge
  // something.
  bool fRepeatable() const { return m_traits & Repeatable; }
  // Whether the servlet gets data of payment cards.
  bool fSecure() const { return m_traits & Secure; }

 private:
  enum Trait { Get = 1, Secure = 2, Repeatable = 4 };
  Kservlet(std::string_view path, std::string_view stRequiredVars, int traits = 0)
      : TableRow(path), stRequiredVars(stRequiredVars), m_traits(traits) {}

  const int m_traits;
};

}  // namespace services
