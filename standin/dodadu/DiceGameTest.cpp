#include "standin/dodadu/DiceGame.h"

#include <gtest/gtest.h>

namespace standin::dice_game_test {

using Action = DiceGame::Action;

TEST(DiceGame, OnlyCombinationsOfTheRollAreKept) {
  DiceGame game(1000, Random(1));
  game.rollsGiven = {{1, 2, 2, 3, 5, 6}};
  ASSERT_TRUE(game.play(Action::StartRound, {}));
  EXPECT_FALSE(game.play(Action::StartRound, {}));
  for (const std::vector<DiceGame::Faces>& kept :
       std::vector<std::vector<DiceGame::Faces>>{{}, {{2}}, {{1}, {1}}, {{2, 2, 2}}, {{1}, {}}, {{1, 5}}})
    EXPECT_FALSE(game.play(Action::BankAndEndRound, kept));
  EXPECT_TRUE(game.play(Action::BankAndEndRound, {{5}, {1}}));
  EXPECT_EQ(game.pointsBanked, 150);
}

// Each game counts with every mega bonus by its weight, which steadies the figure.
TEST(DiceGame, ASimplePlayerGetsMostOfHisStakesBack) {
  constexpr int kGames = 12'000;
  constexpr int64_t kBet = 1000;
  double coins = 0, coinsMega = 0, weights = 0;
  for (const DiceGame::Jackpot& jackpot : DiceGame::Jackpot::rows()) weights += DiceGame::weightOf(jackpot);
  Random seeds(7);
  for (int igame = 0; igame < kGames; ++igame) {
    DiceGame game(kBet, Random(seeds.nextInt()));
    while (!game.fOver()) game.playSimply();
    coins += double(dodadu::getPayoutForScore(game.pointsBanked, kBet) + game.coinsBonus);
    for (const DiceGame::Jackpot& jackpot : DiceGame::Jackpot::rows()) {
      if (game.fAchieved(jackpot)) coinsMega += double(jackpot.mega.coinsAt(kBet) * DiceGame::weightOf(jackpot));
    }
  }
  EXPECT_NEAR((coins + coinsMega / weights) / (kGames * kBet), 0.94, 0.04);
}

}  // namespace standin::dice_game_test
