/*
 * Checks the English texts of SportsCommon, the choice of team colours by sport, and the fantasy
 * score of a passer and of a defence. The expected texts hold only while the EnglishTexts object
 * of the test is alive.
 */
#include "gamekit/sports/model/SportsCommon.h"

#include <gtest/gtest.h>

#include "gamekit/sports/model/FantasyPoints.h"
#include "platform/dates/LocalTime.h"
#include "testing/EnglishTexts.h"

namespace gamekit {

TEST(SportsCommon, writesOrdinalsAndDates) {
  testing::EnglishTexts texts;
  for (auto [number, suffix] :
       {std::pair{1, "st"}, {22, "nd"}, {103, "rd"}, {0, "th"}, {12, "th"}, {111, "th"}, {-1, "th"}}) {
    EXPECT_EQ(SportsCommon::stOrdinalSuffix(number), suffix) << number;
  }
  EXPECT_EQ(SportsCommon::stFullPeriodDescription(3, KSport::ProBaseball), "3rd inning");

  // Builds the date from local time, as the formats read it back in local time; the results are
  // then the same in every time zone.
  auto at = [](int hour, int minute) { return Date{platform::dateOfLocal({2009, 1, 5, hour, minute})}; };
  EXPECT_EQ(SportsCommon::formatTime(at(0, 5)), "12:05am");
  EXPECT_EQ(SportsCommon::formatTime(at(12, 0)), "12:00pm");
  EXPECT_EQ(SportsCommon::formatDateNumeric(at(9, 30)), "1/5/9");
  EXPECT_EQ(SportsCommon::formatDate(at(15, 7)), "1/5 3:07pm");
  EXPECT_EQ(SportsCommon::formatDate(at(15, 7), false, true), "Jan. 5, 3:07pm");
  EXPECT_EQ(SportsCommon::formatDateLongForm(at(15, 7), true), "Monday, Jan. 5, 3:07pm");
}

TEST(SportsCommon, theSportPicksTheColours) {
  // The same alias is used in two leagues, so the alias alone can't pick the colours.
  EXPECT_EQ(SportsCommon::colorForTeamAlias("MIA", KSport::ProBaseball), (ColorPair{0x0081C7, 0xFE5B31}));
  EXPECT_EQ(SportsCommon::colorForTeamAlias("MIA", KSport::ProFootball), (ColorPair{0x169AA2, 0xF68E23}));
  EXPECT_FALSE(SportsCommon::colorForTeamAlias("NE", KSport::ProBaseball));
  EXPECT_FALSE(SportsCommon::colorForTeamAlias("MIA", KSport::ProBasketball));
}

TEST(FantasyPoints, onlyADefenceScoresForWhatItAllows) {
  StatLine passer;
  passer[Stat::PassingYards] = 250, passer[Stat::TouchdownsThrown] = 2, passer[Stat::InterceptionsThrown] = 1;
  // The passer's PointsAllowed is 0 too, but without Defenses he must not get the 1000 for a
  // shutout.
  EXPECT_EQ(fantasyPoints(passer), 1600);
  // Each sum is the row of kDefenseTable plus 100 for the sack: 14 is past the row for 13, so it
  // gives 100 + 100, and 28 gives -200 + 100.
  for (auto [allowed, points] : {std::pair{0, 1100}, {13, 600}, {14, 200}, {28, -100}}) {
    StatLine defence;
    defence[Stat::Defenses] = defence[Stat::Sacks] = 1, defence[Stat::PointsAllowed] = allowed;
    EXPECT_EQ(fantasyPoints(defence), points);
  }
}

}  // namespace gamekit
