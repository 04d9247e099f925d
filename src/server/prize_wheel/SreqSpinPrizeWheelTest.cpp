/*
 * Spins the wheel as a signed-in player and moves the time forward between spins. The first test
 * follows the day count, the giveaway and the coin balance, then uses up a scratch card; the
 * second varies the time zone. In both, each case starts from the state that the one before has
 * left, so their order matters.
 */
#include "server/prize_wheel/SreqSpinPrizeWheel.h"

#include <gtest/gtest.h>

#include "server/server_objects/scratch_cards/Scratchcard.h"
#include "testing/SignedIn.h"
#include "testing/TimeZone.h"

namespace server {

TEST(PrizeWheel, paysOnceADayAndOnceACard) {
  testing::SignedIn in({}, {"day=6", "scratchcards=2"});
  // The answer arrives only while `settle` runs, so `kept` must not be read earlier. A refused
  // spin adds 0 coins.
  auto spin = [&](SreqSpinPrizeWheel sreq) {
    SretvalSpinPrizeWheel kept;
    testing::Calls got([&](const SretvalSpinPrizeWheel& sretval) { kept = sretval; });
    sreq.send(in.owner, got, Sreq::kIgnoreNoAnswer);
    in.settle();
    in.me()->adjustCoinBalance("Spin", kept.dcoinTotalAward());
    in.expectBalancesAgree();
    return kept;
  };
  constexpr double kDay = 86'400'000;
  struct Case {
    int cdayAway, day;
    bool fEntered;
  };
  // From day 6 the count rises to 7 and stays there the next day, without a new entry. Being away
  // for two days skips one, so it restarts at 1.
  for (const Case& each :
       {Case{0, 6, false}, Case{1, 7, true}, Case{1, 7, false}, Case{2, 1, false}, Case{1, 2, false}}) {
    in.frames.next(each.cdayAway * kDay);
    SretvalSpinPrizeWheel daily = spin(SreqSpinPrizeWheel(Kprizewheel::DailySpin));
    EXPECT_EQ(daily.day, each.day);
    EXPECT_EQ(daily.fNewlyEntered, each.fEntered);
    EXPECT_EQ(daily.giveawayWinners.size(), 6u);
    EXPECT_TRUE(daily.dcoinTotalAward() > 0 && daily.dcoinTotalAward() <= daily.coinMaximumBonus);
    EXPECT_EQ(spin(SreqSpinPrizeWheel(Kprizewheel::DailySpin)).kserror, Kserror::TooSoon);
  }

  ASSERT_EQ(Scratchcard::rgscratchcardMe()->length(), 2);
  Scratchcard* card = Scratchcard::rgscratchcardMe()->getAt(0);
  EXPECT_GT(spin(SreqSpinPrizeWheel(Kprizewheel::SocialGiftSpin, card->userid, card->id)).dcoinTotalAward(), 0);
  EXPECT_EQ(spin(SreqSpinPrizeWheel(Kprizewheel::SocialGiftSpin, card->userid, card->id)).kserror, Kserror::Missing);
}

// The first case is an afternoon in New York. Later the player flies to Tokyo, over the midnight of a day, and back.
TEST(PrizeWheel, goesByTheCalendarWhereThePlayerIs) {
  // In this notation the number is the hours to add to get UTC, so Tokyo is 14 hours ahead of New
  // York.
  const char *const kNewYork = "EST5", *const kTokyo = "JST-9";
  testing::TimeZone zone(kNewYork);
  testing::SignedIn in({}, {"day=1"});
  const struct {
    int32_t chourLater;
    const char* stZone;
    int32_t day;  // 0 if it is too soon
  } kCases[] = {{0, kNewYork, 1},  {27, kNewYork, 2}, {2, kNewYork, 0}, {20, kNewYork, 3},
                {29, kNewYork, 4}, {15, kTokyo, 5},   {0, kNewYork, 0}, {0, kTokyo, 0},
                {30, kNewYork, 0}, {24, kNewYork, 6}, {48, kNewYork, 1}};
  // If the start is 15:00, the Tokyo spin falls on 02:00 of the fifth day after it, while New York
  // has noon of the fourth. Thirty hours later New York is at 18:00 of that fifth day, which is
  // already used, hence the 0.
  for (const auto& each : kCases) {
    testing::TimeZone zoneThere(each.stZone);
    in.frames.next(each.chourLater * 3'600'000.);
    // A refusal sets this to 0, so -1 would show that no answer came.
    int32_t day = -1;
    testing::Calls got([&](const SretvalSpinPrizeWheel& sretval) { day = sretval.day; });
    SreqSpinPrizeWheel(Kprizewheel::DailySpin).send(in.owner, got, Sreq::kIgnoreNoAnswer);
    in.settle();
    EXPECT_EQ(day, each.day) << &each - kCases;
  }
}

}  // namespace server
