#pragma once

#include "platform/clock/Clock.h"

namespace testing {

// While it lives, time and frames go on only when the test says so.
class Frames {
 public:
  void next(double milliseconds = 10) {
    m_clock.advance(milliseconds);
    platform::frameEvent().fire();
  }
  // As many frames as there are in that time.
  void pass(double milliseconds) {
    for (; milliseconds > 0; milliseconds -= 10) next();
  }

 private:
  platform::ManualClock m_clock;
};

}  // namespace testing
