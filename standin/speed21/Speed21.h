#pragma once

#include "core/helpers/PRandom.h"
#include "games/speed21/model/Speed21GameLogic.h"

namespace standin::speed21_rules {

// So many points of clearings and bonuses pay the bet back. A bust costs score, and no coins.
constexpr int64_t kPointsPerBet = 200;

speed21::Deal dealAtRandom(core::PRandom& random, int32_t numberOfRows);

}  // namespace standin::speed21_rules
