#pragma once

#include <cstdint>

namespace coin_sale {

// The server's number for the machine that sells these bundles.
constexpr int32_t INSTANT_COIN_MACHINE_SERVER_VALUE = 7;

enum class KcoinRibbon { None, BestDeal, Popular };

struct DataCoinBuyOption {
  // The highest bonus that is paid on top.
  constexpr double pctAmount() const { return pctBonus * coinAmount / 100; }
  // The bundle on a day with a boost, where 1 doubles the coins.
  constexpr DataCoinBuyOption dataWithSpecialOption(double pctSpecial) const {
    return {txCoinsImage, coinAmount + coinAmount * pctSpecial, pctBonus, gemCost, kcoinRibbon};
  }

  const char* txCoinsImage;
  double coinAmount, pctBonus;
  int32_t gemCost;
  KcoinRibbon kcoinRibbon = KcoinRibbon::None;
};

constexpr DataCoinBuyOption kCoinBuyOptions[] = {
    {"features/bulk_coin_dialog/icons/small_coins", 100'000, 40, 5},
    {"features/bulk_coin_dialog/icons/medium_coins", 500'000, 60, 25},
    {"features/bulk_coin_dialog/icons/large_coins", 2'000'000, 80, 100},
    {"features/bulk_coin_dialog/icons/xlarge_coins", 10'000'000, 100, 500, KcoinRibbon::BestDeal},
};

}  // namespace coin_sale
