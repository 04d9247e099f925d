#include "standin/tables/OpenStakes.h"

#include <algorithm>
#include <map>

#include "standin/Feature.h"
#include "standin/players/Profile.h"

namespace standin {
namespace openStakes_cpp {

struct LeftStake {
  const Room* room = nullptr;  // not stored, since no room outlives the run
  int32_t gameid = 0;
  int64_t coins = 0, coinsBet = 0;
  STORED(gameid, coins, coinsBet)
};

struct OpenStakes {
  std::map<int32_t, int64_t> mp_gameid_coins;
  // The part of these coins that has been booked as a bet.
  std::map<int32_t, int64_t> mp_gameid_coinsBet;
  std::vector<LeftStake> left;
  STORED_AS("open stakes open stakes", mp_gameid_coins, mp_gameid_coinsBet, left)

  // Removes the stake that the player has left in this room. Without one, the result is empty.
  LeftStake takeLeft(const Room& room, int32_t gameid) {
    auto found = std::ranges::find_if(left, [&](auto& each) { return each.room == &room && each.gameid == gameid; });
    if (found == left.end()) return {};
    LeftStake taken = *found;
    left.erase(found);
    return taken;
  }
};

void refundAll(World& world) {
  for (Player* player : world.persons()) {
    OpenStakes stakes = std::exchange(player->state<OpenStakes>(), {});
    for (const LeftStake& each : stakes.left) {
      stakes.mp_gameid_coins[each.gameid] += each.coins;
      if (each.coinsBet) stakes.mp_gameid_coinsBet[each.gameid] += each.coinsBet;
    }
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

void leaveStake(const Room& room, Player& player, int32_t gameid) {
  openStakes_cpp::OpenStakes& stakes = player.state<openStakes_cpp::OpenStakes>();
  auto bet = stakes.mp_gameid_coinsBet.extract(gameid);
  int64_t coinsBet = bet ? bet.mapped() : 0;
  if (int64_t coins = closeStake(player, gameid)) stakes.left.push_back({&room, gameid, coins, coinsBet});
}

void returnToStake(const Room& room, Player& player, int32_t gameid) {
  openStakes_cpp::OpenStakes& stakes = player.state<openStakes_cpp::OpenStakes>();
  openStakes_cpp::LeftStake taken = stakes.takeLeft(room, gameid);
  if (taken.coins) stakes.mp_gameid_coins[gameid] += taken.coins;
  if (taken.coinsBet) stakes.mp_gameid_coinsBet[gameid] += taken.coinsBet;
}

void settleLeftStake(const Room& room, Player& player, int32_t gameid, int64_t coinsReturned, int64_t coinsStillOpen) {
  openStakes_cpp::OpenStakes& stakes = player.state<openStakes_cpp::OpenStakes>();
  stakes.takeLeft(room, gameid);
  if (coinsStillOpen) stakes.left.push_back({&room, gameid, coinsStillOpen});
  refund(player, coinsReturned);
}

void returnBet(Player& player, int32_t gameid, int64_t coins) {
  player.earn(coins);
  onBetReturned.fire(player, gameid, coins);
}

void winFromStake(Player& player, int32_t gameid, int64_t coins) {
  player.win(gameid, coins);
  int64_t& open = player.state<openStakes_cpp::OpenStakes>().mp_gameid_coins[gameid];
  open = std::max<int64_t>(open - coins, 0);
}

}  // namespace standin
