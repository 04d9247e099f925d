#pragma once

#include <span>

#include "standin/Feature.h"

namespace standin {

// Gems, or so many months of a membership.
struct Goods {
  int32_t productid;
  std::string_view stPrice;
  int32_t gems = 0, cmonth = 0;
  bool fElite = false;
};
std::span<const Goods> goodsForSale(World& world);

// On top of the goods' own: for the buyer's floor, and while a campaign runs.
int32_t gemsOfLoyalty(Player& buyer, const Goods& goods);
constexpr int32_t kPercentCampaign = 20;
int32_t gemsOfCampaign(const Goods& goods);
int64_t coinsOfCampaign(World& world, const Goods& goods);
// None while there is no campaign.
std::optional<Date> dateCampaignEnds(World& world);

// What it brings is fixed when it is opened.
struct Order {
  int32_t orderid = 0, productid = 0, useridRecipient = 0, method = 0;
  bool fStore = false;
  int32_t gems = 0;
  int64_t coins = 0;
  std::optional<Date> dateBooked;
  bool fCancelled = false;
  STORED(orderid, productid, useridRecipient, method, fStore, gems, coins, dateBooked, fCancelled)

  const Goods& goods() const;
};

// By the call's "productID", "paymentMethodID" and "recipientUserID". None for what can't be bought.
Order* openOrder(Player& buyer, const WebCall& call, bool fStore);
Order* findOrder(Player& buyer, int32_t orderid);
// Nothing happens to one that is booked or cancelled.
void book(World& world, Order& order);

}  // namespace standin
