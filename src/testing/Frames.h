#pragma once

#include "platform/clock/Clock.h"

namespace testing {

// A guard: while it lives, time stands still, and no frames are run, unless the test asks for them.
class Frames {
 public:
  void next(double milliseconds = 10) {
    m_clock.advance(milliseconds);
    platform::frameEvent().fire();
  }
  // Runs as many frames as fit into that time.
  void pass(double milliseconds) {
    for (; milliseconds > 0; milliseconds -= 10) next();
  }

 private:
  platform::ManualClock m_clock;
};

}  // namespace testing
