#include "standin/lilypond/Pond.h"

#include <gtest/gtest.h>

#include "games/solitaire/lilypond/model/KmapData.h"

namespace standin::pond_test {

using solitaire::lilypond::kLevels;

constexpr int64_t kBet = 100'000;

double returnOf(int32_t idLevel, int cgame) {
  Random seeds(idLevel + 1);
  int64_t coins = 0;
  for (int igame = 0; igame < cgame; ++igame) coins += Pond(idLevel, kBet, Random(seeds.nextInt())).playGreedily();
  return double(coins) / double(kBet * cgame);
}

TEST(Pond, aGreedyPlayerGetsMostOfHisBetsBack) {
  double sum = 0;
  for (int32_t idLevel = 1; idLevel <= kLevels; ++idLevel) sum += returnOf(idLevel, 60);
  EXPECT_NEAR(sum / kLevels, 0.92, 0.04);
}

// This test is for anybody who changes a level or its pay. It only prints, so it is disabled.
TEST(Pond, DISABLED_PrintsTheReturnOfEachLevel) {
  for (int32_t idLevel = 0; idLevel <= kLevels; ++idLevel) std::printf("%d: %.3f\n", idLevel, returnOf(idLevel, 2500));
}

}  // namespace standin::pond_test
