#include "shell/daily_coins/model/ScoreDistribution.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace shell {

TEST(ScoreDistribution, theReelsShowExactlyWhatWasWon) {
  for (int32_t day = 0; day <= 9; ++day) {
    for (int32_t total : {0, 1, 49, 299, 1234, 12'345, 315'000, INT32_MAX}) {
      for (int round = 0; round < 50; ++round) {
        std::vector<ReelScore> reels = ScoreDistribution::distributeWinnings(total, day);
        ASSERT_EQ(std::ssize(reels), std::clamp(day, 1, 6));
        int64_t sum = 0;
        for (const ReelScore& reel : reels) {
          sum += reel.value;
          ASSERT_GE(reel.value, 0) << total << " on day " << day;
          ASSERT_EQ(reel.value % 50, &reel == reels.data() ? total % 50 : 0);
        }
        ASSERT_EQ(sum, total) << "on day " << day;
      }
    }
  }
}

}  // namespace shell
