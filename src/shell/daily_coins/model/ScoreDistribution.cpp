#include "shell/daily_coins/model/ScoreDistribution.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/PRandom.h"

namespace shell {

namespace scoreDistribution_cpp {

constexpr int32_t SHUFFLES_PER_REEL = 4;
constexpr double PCT_RANGE_PER_WHEEL = 0.8;
constexpr double kShares[6][6] = {
    {1},
    {0.5, 0.5},
    {0.25, 0.25, 0.5},
    {0.17, 0.17, 0.33, 0.33},
    {0.1, 0.1, 0.2, 0.2, 0.4},
    {0.06, 0.06, 0.14, 0.14, 0.3, 0.3},
};

// A random whole number from 0 to `high`; if that is negative, from just above it to 0.
int32_t randomUpTo(int32_t high) {
  return int32_t(std::floor(randomFraction() * (high + 1)));
}

}  // namespace scoreDistribution_cpp

std::vector<ReelScore> ScoreDistribution::distributeWinnings(int32_t totalWon, int32_t day) {
  using namespace scoreDistribution_cpp;
  day = std::clamp(day, 1, MAX_DAYS);
  int32_t creel = std::min(day, MAX_DAYS - 1), rest = totalWon = std::max(totalWon, 0);
  std::vector<ReelScore> reels;
  for (int32_t i = 0; i < creel; ++i) {
    int32_t value = roundDown(int32_t(totalWon * kShares[creel - 1][i]));
    double range = value * PCT_RANGE_PER_WHEEL;
    reels.push_back({value, int32_t(value - range), int32_t(std::min<double>(value + range, INT32_MAX))});
    rest -= value;
  }
  reels.back().value += roundDown(rest);
  reels.front().value += rest % ROUNDING_UNITS;

  for (int32_t i = 0; day > 1 && i < SHUFFLES_PER_REEL * day; ++i) {
    ReelScore& from = reels[randomUpTo(creel - 1)];
    ReelScore& to = reels[randomUpTo(creel - 1)];
    int32_t room = std::min(to.maximum - to.value, from.value - from.minimum);
    int32_t coins = ROUNDING_UNITS * randomUpTo(room / ROUNDING_UNITS);
    from.value -= coins;
    to.value += coins;
  }
  return reels;
}

}  // namespace shell
