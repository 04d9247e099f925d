#include "standin/live_betting/Entries.h"

#include <gtest/gtest.h>

#include "standin/World.h"

namespace standin::live {

namespace entriesTest_cpp {

// Enters with the same answer to each question of the fourth period.
Entry enter(World& world, int32_t userid, const Game& game, int64_t coins, lb::KAnswer kanswer, Date date) {
  Entry entry{.idGame = game.id(), .coins = coins, .period = 4, .date = date};
  for (const Ask& ask : questionsOf(game, 4)) entry.answers[ask.id] = kanswer;
  world.player(userid).state<Ledger>().add(entry);
  return world.player(userid).state<Ledger>().entries.back();
}

}  // namespace entriesTest_cpp

TEST(LiveBettingEntries, payTheBetterHalfOfTwenty) {
  World world;
  Game game = sports::game(world, KSport::ProBaseball, 1000);
  Entry entry = entriesTest_cpp::enter(world, 1001, game, 1000, lb::KAnswer::kAwayOrNo, game.dateStart);
  std::vector<Standing> standings = standingsOf(world.player(1001), entry);
  ASSERT_EQ(standings.size(), 20u);
  EXPECT_TRUE(std::ranges::is_sorted(standings, std::greater(), &Standing::score));
  for (int32_t i = 0; i < 20; ++i) {
    EXPECT_EQ(standings[i].place, i + 1);
    EXPECT_EQ(standings[i].coinsWon, i < 10 ? 1950 : 0);
  }
}

TEST(LiveBettingEntries, neitherGainNorLoseByThoseOfOtherPersonsOrOnesOwn) {
  World world;
  for (int32_t number = 1000; number < 1020; ++number) {
    Game game = sports::game(world, KSport::ProBaseball, number);
    auto enter = [&](int32_t userid, int64_t coins, lb::KAnswer kanswer) {
      return entriesTest_cpp::enter(world, userid, game, coins, kanswer, game.dateStart);
    };
    auto resultOf = [&](int32_t useridViewer, const Entry& seen, int32_t userid, int64_t idEntry) {
      std::vector<Standing> standings = standingsOf(world.player(useridViewer), seen);
      auto found = std::ranges::find_if(
          standings, [&](const Standing& each) { return each.userid == userid && each.idEntry == idEntry; });
      return std::tuple(found->score, found->place, found->coinsWon);
    };
    Entry bold = enter(1001, 1000, lb::KAnswer::kAwayOrNo);
    auto result = resultOf(1001, bold, 1001, bold.id);
    for (int i = 0; i < 19; ++i) enter(1001, 10, lb::KAnswer::kHomeOrYes);
    for (int i = 0; i < 20; ++i) enter(1002, 10, lb::KAnswer::kHomeOrYes);
    Entry friendly = enter(1003, 1000, lb::KAnswer::kAwayOrNo);
    EXPECT_EQ(resultOf(1001, bold, 1001, bold.id), result);
    EXPECT_EQ(resultOf(1001, bold, 1003, friendly.id), result);
    EXPECT_EQ(resultOf(1003, friendly, 1001, bold.id), result);
  }
}

TEST(LiveBettingEntries, onADriveCompeteOnlyInWhatIsAskedAfterwards) {
  World world;
  int32_t cwon = 0, cdrive = 400;
  for (int32_t number = 1000; number < 1000 + cdrive; ++number) {
    Game game = sports::game(world, KSport::ProFootball, number);
    auto enter = [&](int32_t userid, Date date) {
      return entriesTest_cpp::enter(world, userid, game, 1000, lb::KAnswer::kHomeOrYes, date);
    };
    std::vector<Ask> asks = lightningOf(game, 4);
    if (!asks.empty()) enter(1001, asks[0].dateOpen);
    // He has been told the last lightning bet, while it can still be answered.
    Date dateLate = asks.empty() ? spanOf(game, 4).open : asks.back().dateOpen;
    Entry late = enter(1002, {dateLate.milliseconds + 1});
    std::vector<Standing> standings = standingsOf(world.player(1002), late);
    for (const Standing& each : standings) EXPECT_TRUE(each.score == 0 && each.userid != 1001);
    cwon += std::ranges::find(standings, 1002, &Standing::userid)->coinsWon > 0;
  }
  EXPECT_NEAR(cwon, cdrive / 2, cdrive / 8) << "a lot decides between equal scores";
}

TEST(LiveBettingEntries, areNotSavedByPassingOnceAllWereWrong) {
  World world;
  int32_t cwon = 0, cbadDay = 0;
  for (int32_t number = 1000; number < 1200; ++number) {
    Game game = sports::game(world, KSport::ProFootball, number);
    std::vector<Ask> asks = lightningOf(game, 4);
    if (asks.size() < 2) continue;
    Player& player = world.player(1001);
    Entry entry = entriesTest_cpp::enter(world, player.userid, game, 1000, {}, asks[0].dateOpen);
    player.state<Ledger>().calls[asks[0].id] = lb::KAnswer(asks[0].kanswer == lb::KAnswer::kHomeOrYes);
    std::vector<Standing> standings = standingsOf(player, entry);
    if (standings[9].score >= 0) continue;
    ++cbadDay;
    cwon += std::ranges::find(standings, entry.id, &Standing::idEntry)->coinsWon > 0;
  }
  EXPECT_GT(cbadDay, 40);
  EXPECT_LT(cwon, cbadDay / 2);
}

TEST(LiveBettingEntries, areForgottenWhenTheyAreOldAndPaid) {
  using enum lb::KEntryStatus;
  Ledger ledger;
  for (int i = 0; i < 60; ++i) ledger.add({});
  ledger.entries[0].status = kCollected;
  ledger.entries[1].status = kCanceled;
  ledger.entries[59].status = kResolved;
  ledger.forgetOldOnes();
  ASSERT_EQ(ledger.entries.size(), 59u);
  EXPECT_EQ(ledger.entries[0].status, kCanceled);
}

}  // namespace standin::live
