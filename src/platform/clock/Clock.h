#pragma once

#include <cstdint>

#include "base/Event.h"

namespace platform {

// The machine's time, as everything in the client reads it. Tests replace it with a ManualClock, and set the time.
class Clock {
 public:
  virtual ~Clock() = default;
  // Seconds since the program started. Never decreases.
  virtual double seconds() const = 0;
  // The date: milliseconds since 1 January 1970, UTC.
  virtual double date() const = 0;
};

Clock& clock();

// The clock in whole milliseconds, for delays. It wraps after 24 days, so compare differences.
int32_t tick();

// As long as it exists, the time changes only by `advance`.
class ManualClock : public Clock {
 public:
  ManualClock();
  ~ManualClock() override;
  double seconds() const override { return m_seconds; }
  double date() const override { return m_date; }
  void advance(double milliseconds);
  void setDate(double date) { m_date = date; }

 private:
  Clock* m_clockBefore;
  double m_seconds = 0;
  double m_date = 1'700'000'000'000;
};

// Fired once per frame by the frame loop, before the stage's own frame event.
Event<>& frameEvent();

}  // namespace platform
