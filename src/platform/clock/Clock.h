#pragma once

#include <cstdint>

#include "base/Event.h"

namespace platform {

// The machine's time, as everything in the client reads it. Tests put a ManualClock in its place and move it by hand.
class Clock {
 public:
  virtual ~Clock() = default;
  // Seconds since the program started. Never goes back.
  virtual double seconds() const = 0;
  // The date: milliseconds since 1 January 1970, UTC.
  virtual double date() const = 0;
};

Clock& clock();

// The clock in whole milliseconds, in which the client counts its delays. It wraps after 24 days: compare differences.
int32_t tick();

// While it lives, time stands still but for `advance`.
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

// Fired once per frame by whoever runs the frames, before the GPU stage's own frame event.
Event<>& frameEvent();

}  // namespace platform
