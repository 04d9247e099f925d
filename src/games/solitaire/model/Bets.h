#pragma once

#include <cstdint>

namespace solitaire {

// The bets of both solitaires, the smallest first.
constexpr int32_t BET_AMOUNTS[] = {1000, 5000, 10'000, 50'000, 100'000, 500'000, 1'000'000, 5'000'000};

// The most that an answer may pay. One that names more is considered broken.
constexpr int64_t kCoinsMost = 1'000'000'000;

}  // namespace solitaire
