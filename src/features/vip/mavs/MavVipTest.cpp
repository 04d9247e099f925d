/*
 * Checks how often each upsell is drawn, and follows cash back through a simulated week: it
 * accumulates, is shown once a day, becomes ready and is collected.
 */
#include <gtest/gtest.h>

#include "app/place_navigation/model/KgameCorvella.h"
#include "features/vip/mavs/MavVipRewards.h"
#include "features/vip/model/OncePerDay.h"
#include "standin/players/Profile.h"
#include "testing/SignedIn.h"

namespace vip {

TEST(VipUpsell, comesAsOftenAsTierAndLevelSay) {
  struct {
    bool fVip;
    int32_t level, percentCoins, percentCharm;
  } cases[] = {{false, 4, 0, 0}, {false, 5, 15, 15}, {false, 7, 15, 15}, {false, 8, 50, 50}, {true, 1, 20, 0}};
  for (auto [fVip, level, percentCoins, percentCharm] : cases) {
    std::map<Kupsell, int32_t> count;
    // The same date gives the same draw, so each try uses another time. Dividing 2000 tries by 20
    // gives percent; a chance of 0 must give exactly none.
    for (int i = 0; i < 2000; ++i) ++count[drawUpsell(fVip, level, {1.7e12 + i * 7919.})];
    EXPECT_NEAR(count[Kupsell::Coins] / 20., percentCoins, percentCoins ? 4 : 0) << level;
    EXPECT_NEAR(count[Kupsell::Charm] / 20., percentCharm, percentCharm ? 4 : 0) << level;
  }
}

TEST(CashBack, gathersForAWeekIsShownOnceADayAndOutlivesItsDialog) {
  testing::SignedIn in({}, {"member=elite"});
  ASSERT_TRUE(in.player().bet(app::KgameCorvella::Roulette.gameid, 100'000));
  auto open = [&] {
    auto mav = make<MavVipRewards>(in.owner);
    in.settle();
    return mav;
  };
  Ref<MavVipRewards> mav = open();
  EXPECT_TRUE(mav->fShowDialog && !mav->fBonusReady);
  // A bet of 100,000 brings 2 percent back.
  EXPECT_EQ(mav->coinsReward, 2000);
  EXPECT_FALSE(open()->fShowDialog);

  in.frames.next(7 * 86'400'000);
  in.restart();
  mav = open();
  EXPECT_TRUE(mav->fShowDialog && mav->fBonusReady);
  double coinsBefore = in.me()->coinBalance();
  mav->command_giveVipReward();
  // The mav is disposed before the answer arrives, to prove that the coins are credited even so.
  mav->dispose();
  in.settle();
  EXPECT_EQ(in.me()->coinBalance(), coinsBefore + 2000);
  in.expectBalancesAgree();
}

}  // namespace vip
