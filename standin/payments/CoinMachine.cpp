// The coin sale, which sells coins for gems.
#include <algorithm>

#include "features/coin_sale/model/DataCoinBuyOption.h"
#include "server/prize_wheel/SreqSpinPrizeWheel.h"
#include "standin/Feature.h"
#include "standin/charms/DailySpecials.h"
#include "standin/prize_wheel/PrizeWheel.h"

namespace standin {
namespace coinMachine_cpp {

using coin_sale::DataCoinBuyOption;

void play(Call& call) {
  auto plain =
      std::ranges::find(coin_sale::kCoinBuyOptions, call.request.getInteger(Tag::kDBGems), &DataCoinBuyOption::gemCost);
  if (call.request.getInteger(Tag::kDBType) != coin_sale::INSTANT_COIN_MACHINE_SERVER_VALUE ||
      plain == std::end(coin_sale::kCoinBuyOptions)) {
    return call.refuse(Kserror::WrongType);
  }
  int32_t percentBoost = specialOf(call.world, Dailyspecial::KtypeCoinMachineBoost).value;
  if (call.request.getInteger(Tag::kDBSpecial) != percentBoost) return call.refuse(Kserror::InvalidPrice);
  if (!call.player.pay(0, plain->gemCost)) return call.refuse(Kserror::InsufficientMoney);

  // The bonus is rounded to whole thousands.
  DataCoinBuyOption today = plain->dataWithSpecialOption(percentBoost / 100.);
  auto coins = int32_t(today.coinAmount) + 1000 * call.world.pick(std::size_t(today.pctAmount() / 1000) + 1);
  call.player.earn(coins);
  writePrize(call.ok().createChild(Tag::kDBCanWin), coins);
}

const Feature feature{info(MsgTag::kTagMessageCoinMachinePlay, &play)};

}  // namespace coinMachine_cpp
}  // namespace standin
