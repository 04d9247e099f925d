#pragma once

#include <cstdint>
#include <vector>

#include "base/Namespaces.h"

namespace shell {

// What a reel of the daily bonus shows at rest, and the range of the values that run past.
struct ReelScore {
  int32_t value = 0, minimum = 0, maximum = 0;
};

struct ScoreDistribution {
  static constexpr int32_t MAX_DAYS = 7, ROUNDING_UNITS = 50;

  // Spreads the coins at random over the reels of `day` days. Later days get more, all but the first get a round
  // number, and together they show exactly the total. The seventh day has no reel of its own.
  static std::vector<ReelScore> distributeWinnings(int32_t totalWon, int32_t day);
  static int32_t roundDown(int32_t value) { return value - value % ROUNDING_UNITS; }
};

}  // namespace shell
