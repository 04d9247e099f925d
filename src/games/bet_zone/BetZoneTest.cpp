#include <gtest/gtest.h>

#include "games/bet_zone/model/DataBetQuestion.h"

namespace bet_zone {

TEST(BetZone, writesOddsAndPaysByThem) {
  const struct {
    double line;
    const char *moneyline, *fraction, *decimal;
    double bet, net;
  } cases[] = {{150, "+150", "3/2", "2.5", 200, 300},      {-110, "-110", "10/11", "1.909", 100, 91},
               {100, "+100", "1/1", "2", 100, 100},        {-150, "-150", "2/3", "1.667", 1000, 667},
               {333, "+333", "333/100", "4.33", 150, 500}, {0, "+0", "0/100", "1", 500, 0}};
  for (const auto& each : cases) {
    EXPECT_EQ(getBetString(each.line, OddsFormat::Moneyline), each.moneyline);
    EXPECT_EQ(getBetString(each.line, OddsFormat::Fractional), each.fraction);
    EXPECT_EQ(getBetString(each.line, OddsFormat::Decimal), each.decimal);
    EXPECT_EQ(getNetCoinsWon(each.line, each.bet), each.net);
  }
}

TEST(BetZone, limitsTheStake) {
  EXPECT_EQ(maxBetAmount(1'000'000, 1, 500'000), 30'000);
  EXPECT_EQ(maxBetAmount(1000, 0.5, 100), 400);
  EXPECT_EQ(maxBetAmount(1000, 0.5, 600), 0);
  EXPECT_EQ(maxBetAmount(40e9, 0.5, 5), 10e9 - 5);
}

TEST(BetZone, groupsQuestionsByTheirEvents) {
  Questions questions;
  for (int32_t idEvent : {7, 0, 7, 0})
    questions.emplace_back(make<DataBetQuestion>())->eventID = Long::fromInt(idEvent);
  questions[2]->status = KquestionStatus::OpenForBets;
  QuestionGroups groups = DataQuestionGroup::group(questions);
  ASSERT_EQ(groups.size(), 3u);
  EXPECT_EQ(groups[0]->questions.size(), 2u);
  EXPECT_EQ(groups[0]->numOpenBets, 1);
  EXPECT_FALSE(groups[1]->hasOpenBets());
}

}  // namespace bet_zone
