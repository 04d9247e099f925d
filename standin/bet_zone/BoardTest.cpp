#include "standin/bet_zone/Board.h"

#include <gtest/gtest.h>

#include "games/bet_zone/model/Odds.h"

namespace standin::book {

TEST(BetZoneBoard, keepsTheSameShareAtAllOdds) {
  EXPECT_EQ(lineFor(0.5), -110);
  for (int percent = 5; percent <= 90; ++percent) {
    double chance = percent / 100.;
    EXPECT_NEAR(chance * bz::getGrossCoinsWon(lineFor(chance), 10'000) / 10'000, 0.9545, 0.0125) << percent;
  }
}

}  // namespace standin::book
