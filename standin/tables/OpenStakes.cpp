#include "standin/tables/OpenStakes.h"

#include <algorithm>
#include <set>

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

// Of games that were left. Whether the player did so on purpose shows by what comes next: another room, or his going
// offline.
struct Abandoned {
  std::set<int32_t> gameids;
};

void forfeitAbandoned(Room&, Player& player) {
  for (int32_t gameid : std::exchange(player.state<Abandoned>().gameids, {})) closeStake(player, gameid);
}

void refundAbandoned(Player& player) {
  for (int32_t gameid : std::exchange(player.state<Abandoned>().gameids, {}))
    closeStakeOfAbsent(player, gameid, closeStake(player, gameid));
}

const Feature feature{onStart(&refundAll), onEnter(&forfeitAbandoned), onOffline(&refundAbandoned)};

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

void winFromStake(Player& player, int32_t gameid, int64_t coins) {
  player.win(gameid, coins);
  int64_t& open = player.state<openStakes_cpp::OpenStakes>().mp_gameid_coins[gameid];
  open = std::max<int64_t>(open - coins, 0);
}

void abandonStake(Player& player, int32_t gameid) {
  player.state<openStakes_cpp::Abandoned>().gameids.insert(gameid);
  if (!player.fOnline()) openStakes_cpp::refundAbandoned(player);
}

}  // namespace standin
