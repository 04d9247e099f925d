#pragma once

#include <chrono>

#include "platform/background/Background.h"

namespace testing {

// Runs frames until the condition holds. If it doesn't within a minute, the test fails.
template <class Condition>
bool waitUntil(Condition condition) {
  auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(60);
  while (!condition() && std::chrono::steady_clock::now() < limit) platform::handOverFinished(20);
  return condition();
}

}  // namespace testing
