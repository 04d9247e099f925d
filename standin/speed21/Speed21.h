#pragma once

#include <algorithm>

#include "games/speed21/model/Speed21GameLogic.h"
#include "standin/Random.h"

namespace standin::speed21_rules {

// For so many points of clearings and bonuses; a bust costs score, and no coins. The first hundred come to everybody,
// and pay most. A power-up brings more of the others, for less each: at the highest bets it would else be worth more
// than it costs.
constexpr int64_t coinsForPoints(int64_t bet, int32_t points, bool fPowerUp) {
  int64_t easy = std::min(points, 100);
  return bet * (67 * easy + (fPowerUp ? 19 : 22) * (points - easy)) / 10'000;
}

// Where a simple player puts the next card: he clears what he can, else he takes the lowest row.
int32_t simpleRow(const speed21::Speed21GameLogic& logic);

speed21::Deal dealAtRandom(Random& random, int32_t numberOfRows);

}  // namespace standin::speed21_rules
