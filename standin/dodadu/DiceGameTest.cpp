#include "standin/dodadu/DiceGame.h"

#include <gtest/gtest.h>

namespace standin::dice_game_test {

using Action = DiceGame::Action;

TEST(DiceGame, onlyCombinationsOfTheRollAreKept) {
  DiceGame game(1000, DiceGame::Jackpot::DoubleClear, Random(1));
  game.rollsGiven = {{1, 2, 2, 3, 5, 6}};
  ASSERT_TRUE(game.play(Action::StartRound, {}));
  EXPECT_FALSE(game.play(Action::StartRound, {}));
  for (const std::vector<DiceGame::Faces>& kept :
       std::vector<std::vector<DiceGame::Faces>>{{}, {{2}}, {{1}, {1}}, {{2, 2, 2}}, {{1}, {}}, {{1, 5}}})
    EXPECT_FALSE(game.play(Action::BankAndEndRound, kept));
  EXPECT_TRUE(game.play(Action::BankAndEndRound, {{5}, {1}}));
  EXPECT_EQ(game.pointsBanked, 150);
}

// The mega bonus is that for clearing the table twice. A player who always rolls again would manage that in every third
// game.
TEST(DiceGame, theMegaBonusIsWorthTheSameHoweverOnePlays) {
  constexpr int kGames = 12'000;
  for (const DiceGame::Jackpot& mega : DiceGame::Jackpot::rows()) {
    if (mega.mega.multiple != 100) continue;
    Random seeds(7);
    int cwonSimply = 0, cwonByRolling = 0;
    for (int igame = 0; igame < kGames; ++igame) {
      DiceGame simple(1000, mega, Random(seeds.nextInt())), rolling = simple;
      while (!simple.fOver()) simple.playSimply();
      while (!rolling.fOver()) rolling.playSimply(INT32_MAX);
      cwonSimply += simple.fMegaWon();
      cwonByRolling += rolling.fMegaWon();
    }
    EXPECT_EQ(cwonSimply, cwonByRolling) << mega.name;
    EXPECT_NEAR(cwonSimply * 100. / kGames, 100. / DiceGame::gamesPerMega(mega), 0.08) << mega.name;
  }
}

}  // namespace standin::dice_game_test
