#include "server/prize_wheel/SreqSpinPrizeWheel.h"

#include <gtest/gtest.h>

#include "server/server_objects/scratch_cards/Scratchcard.h"
#include "testing/SignedIn.h"

namespace server {

TEST(PrizeWheel, paysOnceADayAndOnceACard) {
  testing::SignedIn in({}, {"day=6", "scratchcards=2"});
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
  for (const Case& each :
       {Case{0, 6, false}, Case{1, 7, true}, Case{1, 1, false}, Case{1, 2, false}, Case{2, 1, false}}) {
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

}  // namespace server
