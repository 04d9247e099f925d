#pragma once

#include <span>

#include "standin/Feature.h"

namespace standin {

// Something that can be bought for money: gems, or a membership for some months.
struct Goods {
  int32_t productid;
  std::string_view stPrice;
  int32_t gems = 0, cmonth = 0;
  bool fElite = false;
};
std::span<const Goods> goodsForSale(World& world);

// What a buyer gets in addition to the goods: for his floor, and during a campaign.
int32_t gemsOfLoyalty(Player& buyer, const Goods& goods);
constexpr int32_t kPercentCampaign = 20;
int32_t gemsOfCampaign(const Goods& goods);
int64_t coinsOfCampaign(World& world, const Goods& goods);
// When the campaign ends; none if there isn't one.
std::optional<Date> dateCampaignEnds(World& world);

// An order. What it brings is fixed when it is opened.
struct Order {
  int32_t orderid = 0, productid = 0, useridBuyer = 0, useridRecipient = 0, method = 0;
  bool fStore = false;
  int32_t gems = 0;
  int64_t coins = 0;
  std::optional<Date> dateBooked;
  bool fCancelled = false;
  STORED(orderid, productid, useridBuyer, useridRecipient, method, fStore, gems, coins, dateBooked, fCancelled)

  const Goods& goods() const;
};

// Opens an order for the call's "productID", "paymentMethodID" and "recipientUserID". None for anything that can't be
// bought.
Order* openOrder(Player& buyer, const WebCall& call, bool fStore);
Order* findOrder(Player& buyer, int32_t orderid);
// Gives the player what he has ordered, unless the order has been booked or cancelled already.
void book(World& world, Order& order);

// Puts a player's cash back aside if its week is over. A new membership brings nothing for the weeks before.
void closeCashBackWeek(Player& player);

}  // namespace standin
