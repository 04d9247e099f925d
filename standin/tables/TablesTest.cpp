#include <gtest/gtest.h>

#include <set>

#include "app/place_navigation/model/KgameCorvella.h"
#include "standin/Days.h"
#include "standin/Feature.h"
#include "standin/players/Profile.h"
#include "standin/tables/OpenStakes.h"
#include "standin/tables/Shoe.h"
#include "standin/tables/Table.h"
#include "testing/Frames.h"

namespace standin {
namespace tablesTest_cpp {

struct Game {
  Chairs chairs{4};
  Turn turn;
  std::string stMoves;
};

void enter(Room& room, Player& player) {
  room.state<Game>().chairs.sit(player);
  gatherCompany(room, player, 2);
}

void leave(Room& room, Player& player) {
  room.state<Game>().chairs.stand(player);
  dismissCompany(room, player);
}

const Feature feature{Place{.url = "test_table", .enter = &enter, .leave = &leave, .cpersonMost = 2},
                      Place{.url = "test_solo", .variant = &roomAlone}};

Message requestFor(std::string_view place, int32_t useridFollowed = 0) {
  Message request = Message::makeMessage(MsgTag::kTagMessageChangeRoom);
  request.addString(Tag::kTagPlaceName, place);
  request.addInteger(Tag::kTagPerson, 0);
  request.addInteger(Tag::kTagGoTo, useridFollowed);
  return request;
}

Room& go(World& world, int32_t userid, std::string_view place, int32_t useridFollowed = 0) {
  World::Turn turn(world);
  enterAsAsked(world.player(userid), requestFor(place, useridFollowed));
  return *world.player(userid).room();
}

TEST(Tables, aStackedShoeStillHoldsEachCardOnce) {
  Shoe shoe(3, Random(7));
  shoe.stack("As,as,AS,8,10");
  EXPECT_THROW(Shoe(shoe).stack("As,As,As,As"), Error);
  std::vector<int32_t> rgid;
  while (shoe.cleft()) rgid.push_back(shoe.drawId());
  for (int i = 0; i < 3; ++i) EXPECT_EQ(Shoe::cardOf(rgid[i]).toString(), "As");
  EXPECT_EQ(Shoe::cardOf(rgid[3]).rank(), gamekit::Krank::Eight);
  EXPECT_EQ(Shoe::cardOf(rgid[4]).rank(), gamekit::Krank::Ten);
  EXPECT_EQ(std::set(rgid.begin(), rgid.end()).size(), 156u);
}

// A new connection leads to another room instead.
TEST(Tables, aFullOrSoloRoomIsNotEnteredEvenByAFriend) {
  World world;
  auto refusal = [&](int32_t userid, std::string_view place, int32_t useridFollowed) {
    return refusalOf(world.player(userid), requestFor(place, useridFollowed));
  };
  Room& first = go(world, 1001, "test_table");
  EXPECT_EQ(first.state<Game>().chairs.cfree(), 1);
  EXPECT_EQ(&go(world, 1002, "test_table"), &first);
  EXPECT_EQ(first.players().size(), 4u);
  EXPECT_EQ(refusal(1003, "test_table", 1001), Kserror::Full);
  EXPECT_EQ(refusal(1003, "test_table", 0), Kserror::Success);
  Room& second = go(world, 1003, "test_table", 1001);
  EXPECT_NE(&second, &first);

  Player* resident = first.players()[1];
  EXPECT_EQ(refusal(1002, "test_table", 1003), Kserror::Success);
  EXPECT_EQ(&go(world, 1002, "test_table", 1003), &second);
  Room& solo = go(world, 1001, "test_solo");
  EXPECT_EQ(resident->room(), nullptr);
  EXPECT_EQ(refusal(1002, "test_solo", 1001), Kserror::NoJoining);
  EXPECT_EQ(refusal(1002, "test_table", 1001), Kserror::TooLate);
  EXPECT_NE(&go(world, 1002, "test_solo", 1001), &solo);
}

TEST(Tables, aTurnEndsByItselfUnlessTheGameEndsIt) {
  testing::Frames frames;
  World world;
  Room& room = go(world, 1001, "test_table");
  Game& game = room.state<Game>();
  Turn::Rules rules{20'000, [](Room& room, Player&) { room.state<Game>().stMoves += "late "; },
                    [](Room& room, Player&) { room.state<Game>().stMoves += "thought "; }};
  auto pass = [&](double ms) {
    frames.pass(ms);
    world.runTimers();
  };
  game.turn.begin(room, *game.chairs.at(1), rules);
  pass(1600);
  game.turn.begin(room, *game.chairs.at(0), rules);
  pass(15'000);
  game.turn.begin(room, *game.chairs.at(0), rules);
  pass(15'000);
  EXPECT_EQ(game.stMoves, "thought ");
  EXPECT_NEAR(game.turn.msLeft(), 5000, 50);
  pass(5100);
  EXPECT_EQ(game.stMoves, "thought late ");
  EXPECT_EQ(game.turn.player(), nullptr);
}

TEST(Tables, onlyWhatIsStillOpenIsRefundedAtTheNextStart) {
  World world({.rgsetting = {"charms=none"}});
  Player& player = world.player(1001);
  player.setCoins(1000);
  EXPECT_TRUE(openStake(player, 1, 300) && openStake(player, 1, 200) && openStake(player, 2, 100));
  EXPECT_FALSE(openStake(player, 1, 500));
  EXPECT_EQ(closeStake(player, 2), 100);
  for (int start = 0; start < 2; ++start) onStart.fire(world);
  EXPECT_EQ(player.state<CoinAccounts>().coinsRefund, 500);
}

TEST(Tables, cashBackCountsBetsByTheirGame) {
  using K = app::KgameCorvella;
  enum End { kPlayed, kBrokenDown, kCalledOff };
  const struct {
    const app::DefGame& game;
    End end;
    int64_t coinsCashBack;
  } kCases[] = {{K::Roulette, kPlayed, 1000},
                {K::Slots::CatParty, kPlayed, 1000},
                {K::ThirdParty::MurderMystery, kPlayed, 1000},
                {K::SolitaireKlondike, kPlayed, 100},
                {K::Roulette, kBrokenDown, 0},
                {K::SolitaireKlondike, kBrokenDown, 0},
                {K::DailyFantasy, kCalledOff, 0}};
  testing::Frames frames;
  for (const auto& [game, end, coinsCashBack] : kCases) {
    World world({.dateStart = Date{0}});
    Player& player = world.player(1001);
    extendMembership(player, 30);
    player.setCoins(100'000);
    EXPECT_TRUE(openStake(player, game.gameid, 100'000));
    if (end != kBrokenDown) closeStake(player, game.gameid);
    if (end == kCalledOff) returnBet(player, game.gameid, 100'000);
    onStart.fire(world);
    frames.next(8 * kDay);
    player.setOnline(true);
    EXPECT_EQ(player.state<CoinAccounts>().coinsCashBack, coinsCashBack);
    EXPECT_EQ(player.state<CoinAccounts>().coinsRefund, end == kBrokenDown ? 100'000 : 0);
  }
}

}  // namespace tablesTest_cpp
}  // namespace standin
