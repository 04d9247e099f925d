/*
 * Keeps a pointer to the clock in use, at first the machine's, through which `clock()` and
 * `tick()` read the time. A `ManualClock` puts itself there while it exists.
 */
#include "platform/clock/Clock.h"

#include <chrono>

namespace platform {

namespace clock_cpp {

class MachineClock : public Clock {
 public:
  double seconds() const override { return std::chrono::duration<double>(Steady::now() - m_start).count(); }
  double date() const override {
    auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    return double(std::chrono::duration_cast<std::chrono::milliseconds>(sinceEpoch).count());
  }

 private:
  using Steady = std::chrono::steady_clock;
  Steady::time_point m_start = Steady::now();
};

Clock*& current() {
  static MachineClock machine;
  static Clock* current = &machine;
  return current;
}

}  // namespace clock_cpp

Clock& clock() {
  return *clock_cpp::current();
}

// The step through 64 bits makes the number wrap: after 2147483647 comes -2147483648.
int32_t tick() {
  // A microsecond is added, since rounding may leave a whole millisecond slightly too small.
  return int32_t(int64_t(clock().seconds() * 1000 + 1e-3));
}

// Remembers the clock it replaces, so nested manual clocks must be destroyed in reverse order.
ManualClock::ManualClock() : m_clockBefore(clock_cpp::current()) {
  clock_cpp::current() = this;
}

ManualClock::~ManualClock() {
  clock_cpp::current() = m_clockBefore;
}

// Moves both times together: 500 adds 0.5 seconds and 500 to the date.
void ManualClock::advance(double milliseconds) {
  m_seconds += milliseconds / 1000;
  m_date += milliseconds;
}

Event<>& frameEvent() {
  static Event<> event;
  return event;
}

}  // namespace platform
