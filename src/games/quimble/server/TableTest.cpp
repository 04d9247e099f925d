/*
 * Plays rounds between two test persons and checks the messages they hear and the coins they hold.
 * Island sets up their world and sends a Join for both; after that a test speaks through say(),
 * lets time go by with pass() and reads the answers through heard() and coins(). The order of
 * these calls matters, since the moment at which a Ready arrives decides whether its sender plays
 * in the round or waits for the next.
 */
#include "app/place_navigation/model/KgameCorvella.h"
#include "games/quimble/server/SreqQuimble.h"
#include "standin/players/Profile.h"
#include "standin/quimble/Deal.h"
#include "testing/TwoPersons.h"

namespace standin::islands {
namespace tableTest_cpp {

using testing::TwoPersons;

constexpr int32_t kAnna = TwoPersons::kAnna, kBen = TwoPersons::kBen;

struct Island : TwoPersons {
  Island()
      : TwoPersons(app::KgameCorvella::ThirdParty::Quimble, "quimble",
                   {"tutorial=done", "coins=20000", "charms=none", "next=line"}, make<app::GameconfigQuimble>("1")) {
    for (int32_t userid : {kAnna, kBen}) say(userid, "Join");
  }
  void say(int32_t userid, std::string_view stMessage) { ask(userid, quimble::SreqQuimble(stMessage).msg); }
  // All messages of this type that a user has received, in their order.
  std::vector<std::string> heard(int32_t userid, std::string_view type) {
    std::vector<std::string> list;
    for (const Message& msg : told(userid, MsgTag::kTagMessageCustomGame1)) {
      quimble::MultiplayerMessage message(msg.getString(Tag::kTagCustomGame1));
      if (message.type == type) list.push_back(message.toString());
    }
    return list;
  }
  int64_t coins(int32_t userid) { return world.player(userid).coins(); }
};

TEST(QuimbleTable, twoPersonsPlayOneBandAndEachIsPaidHisOwn) {
  Island at;
  at.say(kAnna, "Ready||Bet:500");
  at.pass(2);
  at.say(kBen, "Ready||Bet:1000");
  at.pass(5);
  for (int32_t icell = 0; icell < kSide; ++icell) {
    at.say(kAnna, text("Daub||Cell:", icell));
    // The second request for a cell, like the one for cell 0 after the loop, must bring no further
    // Daubed, so the count below stays at 5.
    at.say(kAnna, text("Daub||Cell:", icell));
    at.pass(2);
  }
  at.say(kAnna, "Daub||Cell:0");
  EXPECT_EQ(at.heard(kAnna, "Daubed").size(), 5u);
  // Ben's bet of 1000 has left his 20000 while the round still runs.
  EXPECT_EQ(at.coins(kBen), 19'000);
  at.pass(60);

  EXPECT_EQ(at.heard(kAnna, "Fruit").size(), 24u);
  EXPECT_EQ(at.heard(kAnna, "Fruit"), at.heard(kBen, "Fruit"));
  EXPECT_EQ(at.heard(kAnna, "Ranking").back(), at.heard(kBen, "Ranking").back());
  EXPECT_TRUE(at.heard(kAnna, "Result").at(0).starts_with("Result||Lines:1,Coins:500,"));
  // Rank 6 of 6 shows that the round counts more players than the two persons.
  EXPECT_TRUE(at.heard(kBen, "Result").at(0).starts_with("Result||Lines:0,Coins:0,Rank:6,Players:6"));
  // 20000 less the bet of 500, plus the 500 won.
  EXPECT_EQ(at.coins(kAnna), 20'000);
  EXPECT_EQ(at.coins(kBen), 19'000);
}

TEST(QuimbleTable, whoComesLateWaitsAndWhoGoesGetsWhatTheRoundBrings) {
  Island at;
  at.say(kAnna, "Ready||Bet:500");
  // Ben's Ready comes after 7 here, not after 2 as in the first test, and misses the round.
  at.pass(7);
  at.say(kBen, "Ready||Bet:1000");
  for (int32_t icell = 0; icell < kSide; ++icell) {
    at.say(kAnna, text("Daub||Cell:", icell));
    at.pass(2);
  }
  EXPECT_EQ(at.heard(kBen, "ChangeState").back(), "ChangeState||State:Lobby,Running:52");
  EXPECT_TRUE(at.heard(kBen, "Fruit").empty());
  {
    // The block ends the turn before the checks below look at what leave() has brought.
    World::Turn turn(at.world);
    at.world.player(kAnna).leave();
  }
  EXPECT_GE(at.world.player(kAnna).state<CoinAccounts>().coinsRefund, 500);
  // Waiting costs nothing: Ben's bet of 1000 hasn't been taken yet.
  EXPECT_EQ(at.coins(kBen), 20'000);
  at.pass(120);
  EXPECT_EQ(at.heard(kBen, "Fruit").size(), 24u);
  EXPECT_EQ(at.heard(kBen, "Result").size(), 1u);
}

}  // namespace tableTest_cpp
}  // namespace standin::islands
