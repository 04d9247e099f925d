#pragma once

#include <limits>

#include "app/model_view/Mav.h"
#include "app/room_interface/Round.h"
#include "core/display_strings/FString.h"
#include "features/coin_sale/model/DataCoinBuyOption.h"
#include "server/daily_specials/CacheDailyspecial.h"

namespace coin_sale {

using namespace app;

struct SretvalCoinMachinePlay;

class MavCoinSale : public Mav {
 public:
  explicit MavCoinSale(Autocleaner* owner);

  // Today's boost as a fraction; NaN until it is known.
  PROPERTY(double, pctSpecial, std::numeric_limits<double>::quiet_NaN())
  bool fSpecial() const { return pctSpecial() > 0; }
  // Whether the boost is being loaded.
  PROPERTY(bool, fLoading)
  // Whether a purchase waits for its answer. When it ends, either `coinsReceived` or `stError` is set.
  PROPERTY(bool, fBuying)
  PROPERTY(double, coinsReceived)
  PROPERTY(FString, stError)

  // Buys a bundle. If the player lacks the gems, the shell tells him so.
  void buyCoins(const DataCoinBuyOption& data);
  void requestDailySpecial(bool fForceUpdate = false);

 private:
  void onSpecials(const Dailyspecial& dailyspecial);
  void onAnswer(const SretvalCoinMachinePlay& sretval);
  void fail(const FString& stErrorGiven);

  const Ref<Round> m_round = make<Round>(this, "CoinSale");
  int32_t m_percentBoost = 0;
};

}  // namespace coin_sale
