#include "standin/charms/Charms.h"

#include "features/coin_sale/model/DataCoinBuyOption.h"
#include "server/charm_interface/SreqTotems.h"
#include "tools/returns/Returns.h"

namespace returns {
namespace charms_cpp {

using standin::ItemRow;

constexpr int kBets = 50;  // enough to fill a charm, or to use up five pieces of food
constexpr int64_t kCoinsBet = 10'000;

struct Wear : SreqInfo<MsgTag::kTagMessageSetActiveTotems, Sretval> {
  explicit Wear(int32_t rank) { msg.createChild(Tag::kDBItems).addInteger(Tag::kDBRank, rank); }
};
struct Crack : SreqInfo<MsgTag::kTagMessageManageTotem, Sretval> {
  explicit Crack(int32_t rank) {
    msg.addInteger(Tag::kTagAction, SreqManageTotem::KactionClaimCrackBonus);
    msg.addInteger(Tag::kDBRank, rank);
  }
};

// Everything that a charm pays until it is used up.
double coinsOf(const ItemRow& row) {
  Casino casino;
  Guest guest(casino);
  casino.world.set("special=none");
  int64_t coinsBefore = guest.player.coins();
  if (const ItemRow* food = foodOf(row)) {
    serveFood(guest.player, {&guest.player}, *food);
  } else {
    guest.player.give(row.itemid);
  }
  int32_t rank = guest.player.items().back().rank;
  guest.ask(Wear(rank));
  for (int i = 0; i < kBets; ++i) {
    if (guest.player.bet(app::KgameCorvella::Slots::CatParty.gameid, kCoinsBet)) guest.player.earn(kCoinsBet);
  }
  guest.ask(Crack(rank));
  return double(guest.player.coins() - coinsBefore);
}

std::string gems() {
  std::string st = R"(
## What Gems bring

In coins, for each Gem that is paid: at once in the coin sale, on average, or by what is worn for fifty spins of a slot
machine, at 10,000 each.

| | Gems | coins for each |
|---|---|---|
)";
  auto add = [&](std::string_view name, int32_t gems, double coins) {
    st += text("| ", name, " | ", gems, " | ", int64_t(coins / gems), " |\n");
  };
  for (const coin_sale::DataCoinBuyOption& option : coin_sale::kCoinBuyOptions)
    add("Coin sale", option.gemCost, option.coinAmount + option.pctAmount() / 2);
  for (const char* name : {"Lucky Rabbit", "Sly Fox", "Peacock", "Unicorn", "Cherries", "Popcorn", "Pizza"}) {
    for (const ItemRow& row : standin::itemTable()) {
      if (row.stName == name && row.type != "fd") add(name, row.gems, coinsOf(row));
    }
  }
  return st;
}

const standin::Feature feature{Chapter{"Charms", &gems}};

}  // namespace charms_cpp
}  // namespace returns
