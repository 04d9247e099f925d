/*
 * Checks the readers of the server's texts with mostly malformed input, so that each case shows
 * what is dropped, cut short, moved into range or read as 0.
 */
#include "games/slotmachine/hidden_object/model/Texts.h"

#include <gtest/gtest.h>
#include <utility>

#include <algorithm>
#include <set>

namespace slotmachine::hidden {

TEST(HiddenTexts, payoutsOfAnotherFormAreSkipped) {
  Paytable paytable = readPayoutPaylines("ace:3:5|king:4|queen:3:7:1|a:5:300|joker:3:9|ten:6:9|ten:2:9||");
  Paytable wanted;
  wanted.at(KposType::Ace, 3) = 5;
  wanted.at(KposType::A, 5) = 300;
  // The whole table is compared, so an entry that slipped through would fail here too: king has a
  // part too few, queen one too many, and ten asks for 6 and 2 reels.
  EXPECT_TRUE(std::ranges::equal(paytable.pays, wanted.pays, std::ranges::equal));
}

TEST(HiddenTexts, eachLevelHasUpToThreeBets) {
  // Level 1 loses its "x", level 2 is cut to its first three bets, and the -5 of level 4 doesn't
  // count.
  const std::pair<int, std::vector<int32_t>> cases[] = {{0, {10, 15, 20}}, {1, {40, 80}}, {2, {1, 2, 3}}, {3, {5}},
                                                        {4, {}},           {5, {}},       {-1, {}}};
  for (const auto& [level, bets] : cases) EXPECT_EQ(betsOfLevel("10,15,20;40,x,80;1,2,3,4;5;-5", level), bets) << level;
}

TEST(HiddenTexts, objectsCanAlwaysBeReached) {
  auto objects = readSandboxObjects("7|key,300,400,120,1|broken,1|far,99999,-5,0,0");
  ASSERT_EQ(objects.size(), 2u);
  EXPECT_TRUE(objects[0].name == "key" && objects[0].fFound && !objects[1].fFound);
  EXPECT_EQ(objects[0].center, (Point{300, 400}));
  EXPECT_EQ(objects[1].center, (Point{SHOStatics::kWidthScene, 0}));
  EXPECT_GE(objects[1].side, 60);
}

TEST(HiddenTexts, prizesAddUpButForShells) {
  for (std::string_view kind : {KbonusSHO::PROGRESSIVE, KbonusSHO::CHOOSE, KbonusSHO::MATCHING}) {
    auto read = BonusPrizes::read("100,250,,x,50", kind);
    // Unreadable entries keep their place as 0, so the sum is 100 + 250 + 0 + 0 + 50 = 400.
    EXPECT_EQ(read->prizes, (std::vector{100, 250, 0, 0, 50}));
    EXPECT_EQ(read->total, 400);
  }
  std::set<std::vector<int32_t>> orders;
  for (int i = 0; i < 300; ++i) {
    auto read = BonusPrizes::read("500,100,200", KbonusSHO::SHELLS);
    EXPECT_EQ(read->total, 500);
    EXPECT_TRUE(std::ranges::is_permutation(read->prizes, std::vector{100, 200, 500}));
    orders.insert(read->prizes);
  }
  // Three different prizes have 3! = 6 orders, and 300 fair mixes practically can't miss one.
  EXPECT_EQ(orders.size(), 6u);
  EXPECT_FALSE(BonusPrizes::read("100", "darts"));
}

}  // namespace slotmachine::hidden
