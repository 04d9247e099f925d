#include "standin/speed21/Speed21.h"

#include <algorithm>

#include <gtest/gtest.h>

namespace standin::speed21_test {

using speed21::Speed21GameLogic;
using namespace speed21_rules;

// A simple player clears what he can; else he takes the lowest row.
int32_t appealOf(const Speed21GameLogic& logic, int32_t rowIndex) {
  Speed21GameLogic::Play play = logic.tryCardInRow(rowIndex);
  if (play.points) return 100 * play.points;
  return -play.total;
}

TEST(Speed21, ASimplePlayerGetsMostOfHisBetsBackAndTheSummaryAddsUp) {
  constexpr int kGames = 400;
  for (int32_t numberOfRows : {4, 5}) {
    Random random(3);
    int64_t pointsPaid = 0;
    for (int igame = 0; igame < kGames; ++igame) {
      Speed21GameLogic logic(dealAtRandom(random, numberOfRows));
      int32_t score = 0;
      while (logic.getNumberOfRemainigCards()) {
        std::vector<int32_t> appeals;
        for (int32_t rowIndex = 0; rowIndex < numberOfRows; ++rowIndex) appeals.push_back(appealOf(logic, rowIndex));
        int32_t points = logic.playCardInRow(int32_t(std::ranges::max_element(appeals) - appeals.begin())).points;
        score += points;
        pointsPaid += std::max(points, 0);
      }
      logic.setSpeedBonus(true);
      pointsPaid += logic.speedBonus() + logic.perfectGameBonus();
      ASSERT_EQ(logic.scoreOfSummary(), score + logic.speedBonus() + logic.perfectGameBonus());
    }
    double share = double(pointsPaid) / double(kGames * pointsPerBet(numberOfRows));
    EXPECT_GE(share, 0.90) << numberOfRows;
    EXPECT_LE(share, 0.98) << numberOfRows;
  }
}

}  // namespace standin::speed21_test
