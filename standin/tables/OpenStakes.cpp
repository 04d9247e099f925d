#include "standin/tables/OpenStakes.h"

#include <algorithm>
#include <map>

#include "standin/Feature.h"
#include "standin/players/Profile.h"

namespace standin {
namespace openStakes_cpp {

struct OpenStakes {
  std::map<int32_t, int64_t> mp_gameid_coins;
  // The part of these coins that has been booked as a bet.
  std::map<int32_t, int64_t> mp_gameid_coinsBet;
  STORED(mp_gameid_coins, mp_gameid_coinsBet)
};

void refundAll(World& world) {
  for (Player* player : world.persons()) {
    OpenStakes stakes = std::exchange(player->state<OpenStakes>(), {});
    for (auto [gameid, coins] : stakes.mp_gameid_coins) player->state<CoinAccounts>().coinsRefund += coins;
    for (auto [gameid, coins] : stakes.mp_gameid_coinsBet) onBetReturned.fire(*player, gameid, coins);
  }
}

const Feature feature{onStart(&refundAll)};

}  // namespace openStakes_cpp

bool openStake(Player& player, int32_t gameid, int64_t coins) {
  if (!layStake(player, gameid, coins)) return false;
  playStake(player, gameid, coins);
  return true;
}

bool layStake(Player& player, int32_t gameid, int64_t coins) {
  if (!player.pay(coins)) return false;
  player.state<openStakes_cpp::OpenStakes>().mp_gameid_coins[gameid] += coins;
  return true;
}

void playStake(Player& player, int32_t gameid, int64_t coins) {
  player.state<openStakes_cpp::OpenStakes>().mp_gameid_coinsBet[gameid] += coins;
  onBet.fire(player, gameid, coins);
}

void setOpenStake(Player& player, int32_t gameid, int64_t coins) {
  player.state<openStakes_cpp::OpenStakes>().mp_gameid_coins[gameid] = coins;
}

int64_t closeStake(Player& player, int32_t gameid) {
  openStakes_cpp::OpenStakes& stakes = player.state<openStakes_cpp::OpenStakes>();
  stakes.mp_gameid_coinsBet.erase(gameid);
  auto open = stakes.mp_gameid_coins.extract(gameid);
  return open ? open.mapped() : 0;
}

void closeStakeOfAbsent(Player& player, int32_t gameid, int64_t coinsReturned) {
  closeStake(player, gameid);
  player.state<CoinAccounts>().coinsRefund += coinsReturned;
}

void winFromStake(Player& player, int32_t gameid, int64_t coins) {
  player.win(gameid, coins);
  int64_t& open = player.state<openStakes_cpp::OpenStakes>().mp_gameid_coins[gameid];
  open = std::max<int64_t>(open - coins, 0);
}

}  // namespace standin
