#pragma once

#include "standin/Random.h"
#include "games/speed21/model/Speed21GameLogic.h"

namespace standin::speed21_rules {

// So many points of clearings and bonuses pay the bet back. A bust costs score, and no coins. A fifth row makes
// points easier to get.
constexpr int64_t pointsPerBet(int32_t numberOfRows) {
  return numberOfRows > 4 ? 215 : 200;
}

speed21::Deal dealAtRandom(Random& random, int32_t numberOfRows);

}  // namespace standin::speed21_rules
