#include "server/server_objects/achievements/CacheAchievement.h"

#include <gtest/gtest.h>

#include "standin/achievements/Achievements.h"
#include "testing/SignedIn.h"

namespace server {

TEST(CacheAchievement, aQuestEventPaysOnceAndUnlocksTheNext) {
  constexpr int32_t kGameid = 339;
  testing::SignedIn in;
  CacheAchievement::Achievements chain;
  testing::Calls got([&](const CacheAchievement::Achievements& all) {
    chain = all;
    std::erase_if(chain, [](Achievement* achievement) { return achievement->gameid != kGameid; });
  });
  CacheAchievement::instance()->startDefaultAchievementHandler();
  CacheAchievement::instance()->getAchievements(in.owner, got);
  in.settle();
  ASSERT_EQ(chain.size(), 3u);
  EXPECT_EQ(chain[0]->name.toString(), "Mogul Millions Rookie");
  EXPECT_TRUE(chain[0]->fInProgress() && chain[1]->fLocked());

  for (int i = 0; i < 2; ++i) standin::countTowards(in.player(), kGameid, 250);
  in.settle();
  EXPECT_TRUE(chain[0]->fCompleted() && chain[1]->fInProgress() && chain[2]->fLocked());
  EXPECT_EQ(in.me()->coinBalance(), 1'000'000 + chain[0]->coinReward);
  in.expectBalancesAgree();

  in.restart();
  CacheAchievement::instance()->getAchievements(in.owner, got);
  in.settle();
  EXPECT_TRUE(chain[0]->fCompleted() && chain[1]->fInProgress());
}

}  // namespace server
