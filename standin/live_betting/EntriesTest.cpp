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
