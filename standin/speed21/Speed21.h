#pragma once

#include <algorithm>

#include "games/speed21/model/Speed21GameLogic.h"
#include "standin/Random.h"

namespace standin::speed21_rules {

// What a game pays for its points, from clearings and bonuses. A bust costs points, but no coins. Everybody gets the
// first hundred points, which pay most. A fifth row brings more of the others, so those pay a little less then.
constexpr int64_t coinsForPoints(int64_t bet, int32_t points, bool fExtraRow) {
  int64_t easy = std::min(points, 100);
  return bet * (67 * easy + (fExtraRow ? 19 : 22) * (points - easy)) / 10'000;
}

// The row for the next card, as a simple player chooses it: one that he can clear, or else the lowest.
int32_t simpleRow(const speed21::Speed21GameLogic& logic);

speed21::Deal dealAtRandom(Random& random, int32_t numberOfRows);

}  // namespace standin::speed21_rules
