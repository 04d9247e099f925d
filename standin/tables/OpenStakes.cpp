#include "standin/tables/OpenStakes.h"

#include "standin/Feature.h"
#include "standin/players/Profile.h"

namespace standin {
namespace openStakes_cpp {

struct OpenStakes {
  std::map<int32_t, int64_t> mp_gameid_coins;
  STORED(mp_gameid_coins)
};

void refundAll(World& world) {
  for (Player* player : world.persons()) {
    for (auto [gameid, coins] : std::exchange(player->state<OpenStakes>().mp_gameid_coins, {})) {
      player->state<CoinAccounts>().coinsRefund += coins;
    }
  }
}

const Feature feature{onStart(&refundAll)};

}  // namespace openStakes_cpp

bool openStake(Player& player, int32_t gameid, int64_t coins) {
  if (!player.bet(gameid, coins)) return false;
  player.state<openStakes_cpp::OpenStakes>().mp_gameid_coins[gameid] += coins;
  return true;
}

void setOpenStake(Player& player, int32_t gameid, int64_t coins) {
  player.state<openStakes_cpp::OpenStakes>().mp_gameid_coins[gameid] = coins;
}

int64_t closeStake(Player& player, int32_t gameid) {
  auto open = player.state<openStakes_cpp::OpenStakes>().mp_gameid_coins.extract(gameid);
  return open ? open.mapped() : 0;
}

void closeStakeOfAbsent(Player& player, int32_t gameid, int64_t coinsReturned) {
  closeStake(player, gameid);
  player.state<CoinAccounts>().coinsRefund += coinsReturned;
}

}  // namespace standin
