#include "standin/live_betting/Entries.h"

#include <gtest/gtest.h>

#include "standin/World.h"

namespace standin::live {

TEST(LiveBettingEntries, payExactlyHalfOfAContest) {
  World world;
  Player& player = world.player(1001);
  Game game = sports::game(world, KSport::ProBaseball, 1000);
  for (int centry = 1; centry <= 3; ++centry) {
    player.state<Ledger>().add({.idGame = game.id(), .coins = 1000, .period = 4, .date = game.dateStart});
    std::vector<Standing> standings = standingsOf(player, player.state<Ledger>().entries[0]);
    int64_t paid = 0;
    for (const Standing& standing : standings) paid += standing.coinsWon;
    EXPECT_EQ(paid, 975 * std::ssize(standings));
    EXPECT_TRUE(std::ranges::is_sorted(standings, std::greater(), &Standing::score));
  }
}

TEST(LiveBettingEntries, ofAllPersonsAreOneContestInWhichCheapLosersHelpNobody) {
  World world;
  Game game = sports::game(world, KSport::ProBaseball, 1000);
  auto enter = [&](int32_t userid, int64_t coins, lb::KAnswer kanswer) -> Entry {
    Entry entry{.idGame = game.id(), .coins = coins, .period = 4, .date = game.dateStart};
    for (const Ask& ask : questionsOf(game, 4)) entry.answers[ask.id] = kanswer;
    world.player(userid).state<Ledger>().add(entry);
    return world.player(userid).state<Ledger>().entries[0];
  };
  auto fieldSeenBy = [&](int32_t userid, const Entry& entry) {
    std::vector<std::tuple<int32_t, int32_t, int64_t>> field;
    for (const Standing& each : standingsOf(world.player(userid), entry))
      field.push_back({each.userid, each.score, each.coinsWon});
    return field;
  };
  Entry bold = enter(1001, 1000, lb::KAnswer::kAwayOrNo);
  auto placesPaid = [&] {
    return std::ranges::count_if(standingsOf(world.player(1001), bold),
                                 [](auto& each) { return each.coinsWon >= 1950; });
  };
  EXPECT_EQ(placesPaid(), 10);
  Entry cheap;
  for (int i = 0; i < 20; ++i) cheap = enter(1002, 10, lb::KAnswer::kHomeOrYes);
  EXPECT_EQ(fieldSeenBy(1001, bold), fieldSeenBy(1002, cheap));
  EXPECT_LE(placesPaid(), 1) << "no more than half of the coins";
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
