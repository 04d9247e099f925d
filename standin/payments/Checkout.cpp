// The servlets and the page with which orders are opened and paid.
#include <set>

#include "app/payment_system/model/Kpayid.h"
#include "platform/dates/LocalTime.h"
#include "platform/formats/Xml.h"
#include "standin/payments/Orders.h"
#include "standin/players/Language.h"
#include "standin/players/Profile.h"

namespace standin {
namespace checkout_cpp {

using app::Kpayid;
using platform::Json;
using platform::Xml;

constexpr std::pair<const Kpayid*, const char*> kMethods[] = {
    {&Kpayid::Card, "card"}, {&Kpayid::Wallet, "wallet"}, {&Kpayid::Mail, "check"}};

// A text of the shop.
std::string st(const WebCall& call, std::string_view stkey, const std::vector<std::string>& params = {}) {
  return say(call, text("qy.payment_center.shop.", stkey), params);
}

std::string titleOf(const WebCall& call, const Goods& goods) {
  return say(call, text("qy.payment_center.goods.", goods.productid));
}

struct StoredCard {
  bool fStored = false;
  STORED_AS("checkout stored card", fStored)
};

void addProduct(const WebCall& call, Xml product, Player& buyer, const Goods& goods) {
  auto add = [&](const char* name, const TextPart& value) { product.add(name).setText(value); };
  add("id", goods.productid);
  add("productTitle", titleOf(call, goods));
  add("secondaryDescription", st(call, "no_money"));
  add("price", goods.stPrice);
  add("gemsNow", goods.gems);
  add("loyaltyRewardGems", gemsOfLoyalty(buyer, goods));
  add("type", goods.cmonth ? "MEMBERSHIP" : "GEMS");
  if (goods.cmonth) {
    add("residencyType", goods.fElite ? 2 : 1);
    add("paymentModelLabel", st(call, "once"));
    add("paymentModelDescription", st(call, "days", {text(goods.cmonth * 365 / 12)}));
  }
  for (auto [kpayid, stkey] : kMethods) {
    Xml method = product.add("paymentMethod");
    method.add("id").setText(kpayid->dbvalue());
    method.add("label").setText(st(call, stkey));
  }
}

void products(WebCall& call) {
  Xml xml("products");
  if (Player* buyer = call.signedIn()) {
    for (const Goods& goods : goodsForSale(call.world)) addProduct(call, xml.add("product"), *buyer, goods);
  }
  call.xml(xml.write());
}

void campaigns(WebCall& call) {
  std::optional<Date> dateEnd = dateCampaignEnds(call.world);
  if (!dateEnd) return call.json(Json::list());
  Json bonuses = Json::list();
  if (call.world.setting("campaign") == "percent") {
    constexpr int32_t kEveryProduct = -1;
    bonuses.add(Json::object({{"product_id", kEveryProduct}, {"percentage", kPercentCampaign}}));
  } else {
    for (const Goods& goods : goodsForSale(call.world)) {
      bonuses.add(Json::object({{"product_id", goods.productid},
                                {"gem_bonus", gemsOfCampaign(goods)},
                                {"coin_bonus", coinsOfCampaign(call.world, goods)}}));
    }
  }
  platform::LocalTime end = platform::localTime(dateEnd->milliseconds);
  std::string stEnd = text(end.year, '-', end.month, '-', end.day, ' ', end.hour, ':', end.minute, ":00.0");
  call.json(Json::list({Json::object(
      {{"gem_campaign_id", 1}, {"description", "Weekend"}, {"end_time", stEnd}, {"bonus_percentages", bonuses}})}));
}

void refuseOrder(WebCall& call, int32_t code, std::string_view st) {
  call.xml(text("<r><statusCode>", code, "</statusCode><statusMessage>", st, "</statusMessage></r>"));
}

void initiatePayment(WebCall& call, bool fStore) {
  if (!fStore && call.world.takeSetting("next", "overlimit")) return refuseOrder(call, 4, st(call, "over_limit"));
  Player* buyer = call.signedIn();
  Order* order = buyer ? openOrder(*buyer, call, fStore) : nullptr;
  if (!order) return refuseOrder(call, 0, st(call, "not_for_sale"));
  Xml xml("r");
  xml.add("statusCode").setText(1);
  xml.add("orderID").setText(order->orderid);
  if (!fStore) {
    xml.add("redirectURL")
        .setText(text("http://localhost:", call.portWeb, "/pay?buyer=", buyer->userid, "&orderID=", order->orderid));
  }
  call.xml(xml.write());
}

// The proofs of purchases in phones' stores that have been used. Each pays for one order, whoever shows it.
struct ProofsTaken {
  std::set<std::string> all;
  STORED_AS("checkout proofs taken", all)
};

std::string_view proofIn(const WebCall& call) {
  std::string_view stToken = call.value("purchaseToken");
  return stToken.empty() ? call.value("receipt") : stToken;
}

// Books the signed-in player's order, unless the payment is declined. An order that was booked before is confirmed
// again.
bool charge(WebCall& call, bool fStore) {
  Player* buyer = call.signedIn();
  Order* order = buyer ? findOrder(*buyer, call.number("orderID")) : nullptr;
  if (!order || order->fStore != fStore) return false;
  if (!order->dateBooked && call.world.takeSetting("next", "declined")) return false;
  if (fStore && !order->dateBooked && !call.world.state<ProofsTaken>().all.emplace(proofIn(call)).second) return false;
  book(call.world, *order);
  return !order->fCancelled;
}

void completeStorePayment(WebCall& call) {
  call.xml(charge(call, true)
               ? "<r><status>1</status></r>"
               : text("<r><status>2</status><statusMessage>", st(call, "declined"), "</statusMessage></r>"));
}

void quickBuy(WebCall& call) {
  Player* buyer = call.signedIn();
  if (!buyer) return call.json(Json::object({{"errors", st(call, "not_signed_in")}}));
  bool& fStored = buyer->state<StoredCard>().fStored;
  std::string_view stMethod = call.value("method");
  if (stMethod == "getProfile" && fStored) {
    call.json(Json::object({{"quickBuyID", buyer->userid},
                            {"paymentMethodID", Kpayid::Card.dbvalue()},
                            {"label", st(call, "test_card")},
                            {"lastDigits", "0000"}}));
  } else if (stMethod == "deleteProfile") {
    fStored = false;
    call.json(Json::object({{"statusMessage", "OK"}}));
  } else if (stMethod == "completePayment" && !(fStored && charge(call, false))) {
    call.json(Json::object({{"errors", st(call, "declined")}}));
  } else {
    call.json(Json::object());
  }
}

void payPage(WebCall& call) {
  Player* buyer = call.world.find(call.number("buyer"));
  Order* order = buyer ? findOrder(*buyer, call.number("orderID")) : nullptr;
  if (!order || order->fStore) return call.page(st(call, "no_order"), st(call, "no_money"));

  std::string_view stPressed = call.request.stMethod == "POST" ? call.value("button") : "";
  if (stPressed == "cancel" && !order->dateBooked) order->fCancelled = true;
  if (stPressed == "pay" && !order->dateBooked && !order->fCancelled) {
    book(call.world, *order);
    if (order->method == Kpayid::Card.dbvalue()) buyer->state<StoredCard>().fStored = true;
  }

  const char* stkeyTitle = order->dateBooked ? "booked" : order->fCancelled ? "canceled" : "order";
  std::string stGoods = st(call, "price", {titleOf(call, order->goods()), std::string(order->goods().stPrice)});
  call.page(st(call, stkeyTitle), text("<b>", st(call, "no_money"), "</b></p><p>", stGoods));
  if (order->dateBooked || order->fCancelled) {
    call.answer.stBody += text("<p>", st(call, "go_back"), "</p>");
  } else {
    call.buttons({{"pay", st(call, "pay")}, {"cancel", st(call, "cancel")}});
  }
}

const Feature feature{
    servlet("members/getProductsAndPaymentMethods", &products),
    servlet("members/getEligibleGemCampaigns", &campaigns),
    servlet("members/initiatePayment", [](WebCall& call) { initiatePayment(call, false); }),
    servlet("ext/initiatePayment", [](WebCall& call) { initiatePayment(call, true); }),
    servlet("completeGooglePlayPayment", &completeStorePayment),
    servlet("completeAmazonInAppPurchase", &completeStorePayment),
    servlet("completeITunesPayment", &completeStorePayment),
    servlet("members/finance/quickBuy", &quickBuy),
    servlet("members/requestLimitIncrease", "{}"),
    servlet("/pay", &payPage),
    setting("next", "declined|overlimit", "the next payment is refused"),
    setting("card", "on|off", "a card is stored for quick payments",
            [](Player& player, const Setting& value) { player.state<StoredCard>().fStored = value.fOn(); }),
};

}  // namespace checkout_cpp
}  // namespace standin
