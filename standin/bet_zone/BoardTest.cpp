/*
 * Pins down what open bets rely on: the share that `lineFor` pays back, and the marks of certain
 * games.
 */
#include "standin/bet_zone/Board.h"

#include <gtest/gtest.h>

#include "games/bet_zone/model/Odds.h"
#include "standin/World.h"

namespace standin::book {

TEST(BetZoneBoard, keepsTheSameShareAtAllOdds) {
  EXPECT_EQ(lineFor(0.5), -110);
  for (int percent = 5; percent <= 90; ++percent) {
    double chance = percent / 100.;
    // 105/110 is 0.9545. The tolerance covers the rounding of lines to steps of 5.
    EXPECT_NEAR(chance * bz::getGrossCoinsWon(lineFor(chance), 10'000) / 10'000, 0.9545, 0.0125) << percent;
  }
}

// Who has bet on more than 43.5 points isn't judged by another number after an update.
TEST(BetZoneBoard, keepsTheMarksByWhichOpenBetsAreJudged) {
  World world;
  std::string stMarks;
  for (const sports::KSport* ksport :
       {&sports::KSport::ProBaseball, &sports::KSport::ProFootball, &sports::KSport::ProBasketball}) {
    for (int64_t kind : {1, 2}) {
      // The 5 repeats `kKinds`, and kinds 1 and 2 are the total and the margin, the two with a
      // mark other than 0.
      Question question = *findQuestion(world, sports::game(world, ksport, 1003).id() * int64_t(5) + kind);
      stMarks += question.choices[0].stShort + "; ";
    }
  }
  EXPECT_EQ(stMarks, "Over 10.5; Kingfishers +1.5; Over 43.5; Sandpipers -7.5; Over 207.5; Sentries -5.5; ");
}

}  // namespace standin::book
