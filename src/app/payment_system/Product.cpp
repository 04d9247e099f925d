/*
 * Turns the web server's product XML and campaign JSON into records for the payment center.
 * Product::parse picks the products, matching them with the phone store's list if there is one,
 * and read fills in each of them, with substitutes for a missing title, price or number. Campaign
 * reads its own JSON and decides whether it is over.
 */
#include "app/payment_system/Product.h"

#include <algorithm>
#include <cstdio>

#include "app/mobile/store/MobileStore.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "platform/dates/LocalTime.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "services/game_context/Systeminfo.h"

namespace app {

using platform::Json;
using platform::Xml;

namespace product_cpp {

Kproduct kproductOf(const Xml& element) {
  std::string stType = lowerCase(element["type"].text());
  // The type is compared in lower case. A membership with residencyType 2 is Platinum, and any
  // other residencyType gives Membership; types that aren't listed here count as Gems.
  if (stType == "membership") return wholeOf(element["residencyType"]) == 2 ? Kproduct::Platinum : Kproduct::Membership;
  return stType == "gc" ? Kproduct::GiftCertificate : Kproduct::Gems;
}

Product read(const Xml& element, const MobileProduct* productMobile) {
  Product product{.productid = wholeOf(element["id"]), .kproduct = kproductOf(element)};
  product.stTitle = element["productTitle"].fNone() ? "Missing Title" : element["productTitle"].text();
  product.stDescriptionSecondary = element["secondaryDescription"].text();
  // On a phone, the store's price replaces both of the server's prices. An empty one gets a
  // substitute text in stPrice, while stPriceLocalized stays empty.
  product.stPrice = productMobile ? productMobile->stPrice : element["price"].text();
  if (product.stPrice.empty()) product.stPrice = "unknown price";
  product.stPriceLocalized = productMobile ? productMobile->stPrice : element["localizedPrice"].text();
  product.gemNowBase = wholeOf(element["gemsNow"]);
  // The fallback of -1 tells a missing reward from a reward of 0.
  product.gemNowLoyaltyReward = wholeOf(element["loyaltyRewardGems"], -1);
  if (product.fMembership()) {
    product.stMembershipModel = element["paymentModelLabel"].text();
    product.stMembershipModelDescription = element["paymentModelDescription"].text();
  }
  for (const Xml& method : element.children("paymentMethod")) {
    // A payment method with an unknown id is left out, and the product is kept.
    if (const Kpayid* kpayid = Kpayid::fromDbvalue(wholeOf(method["id"]))) {
      product.rgkpayid.push_back({kpayid, method["label"].text()});
    }
  }
  return product;
}

// Reads a time such as "2017-01-31 23:59:59.0", in the device's time zone.
Date readEndTime(const std::string& st) {
  platform::LocalTime time;
  // sscanf returns how many fields it filled. Six reach the seconds, so the fraction may be
  // missing: "2017-01-31 23:59:59" gives 6 and is accepted, while a date alone gives 3 and is
  // reported.
  if (std::sscanf(st.c_str(), "%4d-%2d-%2d %2d:%2d:%2d.%3d", &time.year, &time.month, &time.day, &time.hour,
                  &time.minute, &time.second, &time.millisecond) >= 6) {
    return {platform::dateOfLocal(time)};
  }
  Output::warn("Campaign", "Its end can't be read: ", firstCodeUnits(st, 40));
  return {};
}

}  // namespace product_cpp

int32_t wholeOf(const Xml& element, int32_t fallback) {
  double number = HelperNumber::parse(element.text());
  // The range is tested before the cast, which is undefined for numbers that don't fit: 3000000000
  // gives the fallback. NaN fails both comparisons and gives it too. A fraction is cut off, so 2.9
  // becomes 2.
  return number >= INT32_MIN && number <= INT32_MAX ? int32_t(number) : fallback;
}

std::vector<Product> Product::parse(const Xml& xml, const std::vector<MobileProduct>* rgproductMobile) {
  std::vector<Product> rgproduct;
  for (const Xml& element : xml.children("product")) {
    const MobileProduct* productMobile = nullptr;
    if (rgproductMobile) {
      auto found = std::ranges::find(*rgproductMobile, wholeOf(element["id"]), &MobileProduct::idProduct);
      // A product that the store doesn't list is skipped. Without a store list, all products are
      // kept.
      if (found == rgproductMobile->end()) continue;
      productMobile = &*found;
    }
    rgproduct.push_back(product_cpp::read(element, productMobile));
  }
  return rgproduct;
}

Campaign::Campaign(const Json& json)
    : campaignid(json["gem_campaign_id"].whole()), stDebugDescription(json["description"].text()) {
  if (json.has("end_time")) dateEnd = product_cpp::readEndTime(json["end_time"].text());
  for (const Json& bonus : json["bonus_percentages"].elements()) {
    rgprodbonus.push_back({bonus["product_id"].whole(), bonus["coin_bonus"].number(), bonus["gem_bonus"].whole(),
                           bonus["percentage"].whole(), bonus["bonusDescription"].text()});
  }
}

bool Campaign::fExpired() const {
  // A campaign without an end doesn't expire, and one with an end still runs at that exact moment.
  return dateEnd && Systeminfo::instance()->dateCurrent() > *dateEnd;
}

}  // namespace app
