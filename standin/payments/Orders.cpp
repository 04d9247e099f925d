#include "standin/payments/Orders.h"

#include <algorithm>

#include "standin/Days.h"

#include "standin/players/Floors.h"
#include "standin/players/Profile.h"
#include "standin/profile/Mail.h"

namespace standin {
namespace orders_cpp {

constexpr Goods kGoods[] = {
    {26, "$4.99", 50},         {4, "$9.99", 110},
    {21, "$19.99", 230},       {6, "$49.99", 600},
    {28, "$99.99", 1300},      {29, "$199.99", 2800},
    {58, "$9.99", 0, 1},       {19, "$79.99", 0, 12},
    {2, "$19.99", 0, 1, true}, {59, "$159.99", 0, 12, true},
};

struct OrderBook {
  std::vector<Order> all;  // an order's id is its place in this list, from 1
  STORED_AS("orders order book", all)
};

// Books the newest order of a player who uses the desktop's store. His client shows no proof, but only says that
// something was bought.
void bookNewestOrder(Player& player, const MessageBody& request) {
  std::vector<Order>& all = player.state<OrderBook>().all;
  if (request.getBoolean(Tag::kDBGems) && !all.empty() && all.back().fStore) book(player.world, all.back());
}

// Tells what the player's payments since then have brought him together, since he may have paid on several pages.
void lastPurchase(Call& call) {
  std::vector<Order>& all = call.player.state<OrderBook>().all;
  if (!all.empty() && call.world.takeSetting("next", "paid")) book(call.world, all.back());
  Date dateEarliest{call.world.date().milliseconds - call.request.getLong(Tag::kDBTime).toNumber()};
  bool fPaid = false;
  int32_t gems = 0;
  int64_t coins = 0;
  for (const Order& order : all) {
    if (!order.dateBooked || order.dateBooked < dateEarliest) continue;
    fPaid = true;
    if (order.useridRecipient != call.player.userid) continue;
    gems += order.gems;
    coins += order.coins;
  }
  call.ok().addBoolean(Tag::kDBPaying, fPaid);
  if (!fPaid) return;
  call.answer.addInteger(Tag::kDBGems, gems);
  call.answer.addLong(Tag::kDBCoins, Long::fromInt64(coins));
}

const Feature feature{
    onNotifyServer(&bookNewestOrder),
    info(MsgTag::kTagMessageLastPurchase, &lastPurchase),
    setting("next", "paid", "the newest order is paid as if on its page"),
    setting("campaign", "on|off|expired|percent",
            "the gem campaign, which otherwise runs at weekends; percent: one without coins, told as a percentage"),
    setting("products", "none|all", "what is sold for money"),
};

}  // namespace orders_cpp

std::span<const Goods> goodsForSale(World& world) {
  return world.setting("products") == "none" ? std::span<const Goods>() : orders_cpp::kGoods;
}

int32_t gemsOfLoyalty(Player& buyer, const Goods& goods) {
  return goods.gems * loyaltyLevel(buyer, "bonusgems") / 100;
}

int32_t gemsOfCampaign(const Goods& goods) {
  return goods.gems * kPercentCampaign / 100;
}

int64_t coinsOfCampaign(World& world, const Goods& goods) {
  return world.setting("campaign") == "percent" ? 0 : goods.gems * 1000;
}

std::optional<Date> dateCampaignEnds(World& world) {
  Setting chosen = world.setting("campaign");
  int32_t day = today(world);
  int64_t cdayToMonday = 7 - (day + 3) % 7;
  if (chosen == "expired") return Date{(day - 1) * kDay};
  if (chosen ? chosen == "off" : cdayToMonday > 2) return std::nullopt;
  return Date{(day + cdayToMonday) * kDay};
}

const Goods& Order::goods() const {
  return *std::ranges::find(orders_cpp::kGoods, productid, &Goods::productid);
}

Order* openOrder(Player& buyer, const WebCall& call, bool fStore) {
  std::span<const Goods> forSale = goodsForSale(call.world);
  auto goods = std::ranges::find(forSale, call.number("productID"), &Goods::productid);
  Player* recipient = call.number("recipientUserID") ? call.world.find(call.number("recipientUserID")) : &buyer;
  if (goods == forSale.end() || !recipient) return nullptr;

  bool fCampaign = dateCampaignEnds(call.world) > call.world.date();
  std::vector<Order>& all = buyer.state<orders_cpp::OrderBook>().all;
  all.push_back({.orderid = int32_t(all.size()) + 1,
                 .productid = goods->productid,
                 .useridBuyer = buyer.userid,
                 .useridRecipient = recipient->userid,
                 .method = call.number("paymentMethodID"),
                 .fStore = fStore,
                 .gems = goods->gems + gemsOfLoyalty(buyer, *goods) + (fCampaign ? gemsOfCampaign(*goods) : 0),
                 .coins = fCampaign ? coinsOfCampaign(call.world, *goods) : 0});
  return &all.back();
}

Order* findOrder(Player& buyer, int32_t orderid) {
  std::vector<Order>& all = buyer.state<orders_cpp::OrderBook>().all;
  return orderid >= 1 && orderid <= std::ssize(all) ? &all[orderid - 1] : nullptr;
}

void book(World& world, Order& order) {
  if (order.dateBooked || order.fCancelled) return;
  order.dateBooked = world.date();
  Player& recipient = *world.find(order.useridRecipient);
  recipient.earn(order.coins, order.gems);
  if (const Goods& goods = order.goods(); goods.cmonth) {
    closeCashBackWeek(recipient);
    extendMembership(recipient, goods.cmonth * 365 / 12, goods.fElite);
    pushNameTag(recipient);
  }
  // Orders that were stored without a buyer are nobody's gift.
  if (!order.useridBuyer || order.useridBuyer == order.useridRecipient) return;
  std::string name = world.player(order.useridBuyer).state<Profile>().name;
  sendMail(recipient, {.stkey = "paid_gift", .params = {name}, .type = order.gems ? "gems" : "", .amount = order.gems});
}

}  // namespace standin
