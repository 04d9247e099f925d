#pragma once

#include <cstdint>

namespace solitaire {

// What both solitaires can be played for, the smallest first.
constexpr int32_t BET_AMOUNTS[] = {1000, 5000, 10'000, 50'000, 100'000, 500'000, 1'000'000, 5'000'000};

// No answer pays more; one that says so is broken.
constexpr int64_t kCoinsMost = 1'000'000'000;

}  // namespace solitaire
