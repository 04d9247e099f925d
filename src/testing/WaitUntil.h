#pragma once

#include <chrono>

#include "platform/background/Background.h"

namespace testing {

// Plays the frame loop until the condition holds, for at most a minute; then it is a failure of the test.
template <class Condition>
bool waitUntil(Condition condition) {
  auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(60);
  while (!condition() && std::chrono::steady_clock::now() < limit) platform::handOverFinished(20);
  return condition();
}

}  // namespace testing
