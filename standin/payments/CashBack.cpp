// Cash back: members get a part of their stakes back, each Monday.
#include <algorithm>

#include "app/place_navigation/model/KgameCorvella.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"
#include "standin/Days.h"
#include "standin/Feature.h"
#include "standin/items/ItemTable.h"
#include "standin/payments/Orders.h"
#include "standin/players/Profile.h"
#include "standin/tables/OpenStakes.h"

namespace standin {
namespace cashBack_cpp {

using K = app::KgameCorvella;

constexpr int64_t kPercentVip = 1, kPercentElite = 2, kCoinsLeastPromised = 5000;

// Bets on slot machines and these games of luck count whole. In all other games, good players win nearly all their bets
// back and would live on their cash back, so only a tenth counts.
constexpr const app::DefGame* kGamesOfLuck[] = {&K::BingoVuviviZorive,   &K::BingoZaverIruvid,          &K::BingoSolo,
                                                &K::ThirdParty::Quimble, &K::ThirdParty::MurderMystery, &K::Roulette};
constexpr int64_t kPartOfOthers = 10;

struct WeeklyStakes {
  int32_t week = 0;
  int64_t coins = 0;  // that count
  STORED_AS("cash back weekly stakes", week, coins)
};

int64_t coinsCounted(int32_t gameid, int64_t coins) {
  bool fLuck = slotmachine::ConfigSlotMachine::fromGameid(gameid) ||
               std::ranges::count(kGamesOfLuck, gameid, &app::DefGame::gameid) > 0;
  return fLuck ? coins : coins / kPartOfOthers;
}

// Whether a membership that ends then has lasted into the week of the stakes. The whole week counts for its player: the
// invitation promises that for what he has staked before, and a membership may end before the cash back is paid.
bool fCovers(const WeeklyStakes& stakes, Date dateEnd) {
  return dateEnd != Date{} && dateEnd.milliseconds > (stakes.week * 7 - 3) * kDay;
}

int64_t coinsGathered(Player& player) {
  const WeeklyStakes& stakes = player.state<WeeklyStakes>();
  return stakes.coins * (fCovers(stakes, player.state<Profile>().dateEliteEnd) ? kPercentElite : kPercentVip) / 100;
}

void closeWeek(Player& player) {
  if (player.fSimulated) return;
  WeeklyStakes& stakes = player.state<WeeklyStakes>();
  if (stakes.week == thisWeek(player.world)) return;
  if (fCovers(stakes, player.state<Profile>().dateMemberEnd))
    player.state<CoinAccounts>().coinsCashBack += coinsGathered(player);
  stakes = {thisWeek(player.world)};
}

void countStake(Player& player, int32_t gameid, int64_t coins) {
  closeWeek(player);
  if (!player.fSimulated) player.state<WeeklyStakes>().coins += coinsCounted(gameid, coins);
}

void takeBack(Player& player, int32_t gameid, int64_t coins) {
  int64_t& coinsStaked = player.state<WeeklyStakes>().coins;
  coinsStaked = std::max<int64_t>(coinsStaked - coinsCounted(gameid, coins), 0);
}

// Answers what a player gets back. For a membership that they haven't got, it is what they would have received.
void residentCashBack(Call& call) {
  Player& player = call.player;
  closeWeek(player);
  int64_t coins = coinsGathered(player), coinsAsElite = player.state<WeeklyStakes>().coins * kPercentElite / 100;
  call.ok().addLong(Tag::kDBLongCoins, Long::fromInt64(fMember(player) ? coins : std::max(coins, kCoinsLeastPromised)));
  call.answer.addLong(Tag::kDBIsPlatinumResident, Long::fromInt64(std::max(coinsAsElite, 2 * kCoinsLeastPromised)));
  call.answer.addDate(Tag::kDBResident, {(thisWeek(call.world) * 7 + 4) * kDay});

  auto charm = std::ranges::find(itemTable(), "mo", &ItemRow::type);
  MessageBody item = call.answer.createChild(Tag::kDBItems);
  item.addInteger(Tag::kDBItemID, charm->itemid);
  item.addString(Tag::kDBItemURL, charm->url);
  item.addString(Tag::kDBName, charm->stkeyName());
}

const Feature feature{
    info(MsgTag::kTagMessageResidentCashBack, &residentCashBack),
    onOnline(&closeWeek),
    onBet(&countStake),
    onBetReturned(&takeBack),
    setting("cashback", "NUMBER", "so many coins of cash back wait at the next start",
            [](Player& player, const Setting& coins) { player.state<CoinAccounts>().coinsCashBack = coins.number(); }),
};

}  // namespace cashBack_cpp

void closeCashBackWeek(Player& player) {
  cashBack_cpp::closeWeek(player);
}

}  // namespace standin
