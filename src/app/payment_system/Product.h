#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/payment_system/model/Kpayid.h"
#include "base/Object.h"
#include "core/data_structures/Date.h"

namespace platform {
class Json;
class Xml;
}  // namespace platform

namespace app {

struct MobileProduct;

using Productid = int32_t;

enum class Kproduct : int32_t { TrialVIP = 49, Membership = 0, Gems = 1, Platinum = 2, GiftCertificate = 3 };

// Something that is sold for money.
struct Product {
  static constexpr Productid productidSpecialMailOffer = 7;

  // Reads the products in the document's order. With the list of a phone's store it returns only those that the store
  // sells, at the store's prices.
  static std::vector<Product> parse(const platform::Xml& xml, const std::vector<MobileProduct>* rgproductMobile);

  bool fMembership() const { return kproduct == Kproduct::Membership || kproduct == Kproduct::Platinum; }

  struct Method {
    const Kpayid* kpayid;
    std::string stLabel;
  };

  Productid productid = 0;
  Kproduct kproduct = Kproduct::Gems;
  std::string stTitle, stDescriptionSecondary, stPrice, stPriceLocalized;
  std::vector<Method> rgkpayid;
  int32_t gemNowBase = 0;
  int32_t gemNowLoyaltyReward = -1;  // -1 when the document gives none
  std::string stMembershipModel, stMembershipModelDescription;
};

// What a campaign adds to a product.
struct Prodbonus {
  static constexpr Productid productidAll = -1;

  Productid productid = 0;
  double coinBonus = 0;
  int32_t gemBonus = 0, percentGemBonus = 0;
  std::string stDescription;
};

class Campaign : public virtual Object {
 public:
  explicit Campaign(const platform::Json& json);

  // Compares with the server's clock. A campaign whose end can't be read has expired.
  bool fExpired() const;

  int32_t campaignid = 0;
  std::string stDebugDescription;
  std::optional<Date> dateEnd;
  std::vector<Prodbonus> rgprodbonus;
};

// A card that the server keeps for the player.
struct Quickbuy {
  bool operator==(const Quickbuy&) const = default;

  int32_t quickbuyid = 0;
  const Kpayid* kpayid = nullptr;
  std::string stLabel, stLastDigits;
};

// Reads a whole number from an element of the payment servlets' answers, or returns the fallback.
int32_t wholeOf(const platform::Xml& element, int32_t fallback = 0);

}  // namespace app
