#include "standin/bingo/SoloRound.h"

#include <gtest/gtest.h>
#include <cstdlib>

#include <algorithm>
#include <cmath>

namespace standin::bingo {

// The expected figures were calculated exactly, by another program.
TEST(BingoDrum, aCardHasALineAsOftenAsItShould) {
  constexpr int32_t kCards = 20'000;
  Random random(1);
  std::vector<int32_t> rgnumBall;
  for (int32_t i = 0; i < kCards; ++i) {
    rgnumBall.push_back(Judge(drawBalls(random), KcardPats::fromNumber(1)).ballOfBingo(dealSquares(random)));
  }
  for (auto [cball, chance] : {std::pair{25, 0.063961}, {30, 0.143539}, {40, 0.445631}}) {
    double share = double(std::ranges::count_if(rgnumBall, [&](int32_t numBall) { return numBall <= cball; })) / kCards;
    EXPECT_NEAR(share, chance, 3 * std::sqrt(chance * (1 - chance) / kCards)) << cball;
  }
}

// The expected figures are those of 200,000 rounds, simulated by another program. ROUNDS=200000 plays as many here.
TEST(BingoSoloRound, hasTwelveAndAHalfBingosAndReturns95Percent) {
  const double crounds = std::getenv("ROUNDS") ? std::atof(std::getenv("ROUNDS")) : 1500;
  Random random(2);
  double cbingo = 0, coins = 0;
  for (int32_t i = 0; i < crounds; ++i) {
    SoloRound round(random, 10'000);
    cbingo += round.cbingo;
    coins += double(round.coinsWon);
  }
  EXPECT_NEAR(cbingo / crounds, 12.5, 0.05 + 36 / std::sqrt(crounds));
  EXPECT_NEAR(coins / crounds / 10'000, 0.953, 0.0005 + 3.3 / std::sqrt(crounds));
}

}  // namespace standin::bingo
