/*
 * Lets the simple player play 400 random decks with four and with five rows, and checks his score
 * and what he gets back.
 */
#include "standin/speed21/Speed21.h"

#include <algorithm>

#include <gtest/gtest.h>

namespace standin::speed21_test {

using speed21::Speed21GameLogic;
using namespace speed21_rules;

TEST(Speed21, aSimplePlayerGetsMostOfHisBetsBackAndTheSummaryAddsUp) {
  constexpr int kGames = 400, kBet = 10'000;
  for (int32_t numberOfRows : {4, 5}) {
    Random random(3);
    int64_t coins = 0;
    for (int igame = 0; igame < kGames; ++igame) {
      Speed21GameLogic logic(dealAtRandom(random, numberOfRows));
      int32_t score = 0, pointsPaid = 0;
      while (logic.getNumberOfRemainigCards()) {
        int32_t points = logic.playCardInRow(simpleRow(logic)).points;
        score += points;
        pointsPaid += std::max(points, 0);
      }
      // True without asking, since the loop above has played all cards.
      logic.setSpeedBonus(true);
      pointsPaid += logic.speedBonus() + logic.perfectGameBonus();
      coins += coinsForPoints(kBet, pointsPaid, numberOfRows > 4);
      ASSERT_EQ(logic.scoreOfSummary(), score + logic.speedBonus() + logic.perfectGameBonus());
    }
    // Between 84.5% and 88.5% of the bets must come back. A change to the rates in coinsForPoints
    // or to simpleRow shows up here.
    EXPECT_NEAR(double(coins) / (kGames * kBet), 0.865, 0.02) << numberOfRows;
  }
}

}  // namespace standin::speed21_test
