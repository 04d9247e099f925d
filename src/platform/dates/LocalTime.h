#pragma once

#include "base/Namespaces.h"

namespace platform {

// An instant as people write it. Instants are dates as the clock gives them: milliseconds since 1 January 1970, UTC.
struct LocalTime {
  int year = 1970;
  int month = 1;  // 1 is January
  int day = 1;
  int hour = 0;
  int minute = 0;
  int second = 0;
  int millisecond = 0;
  int weekday = 4;  // 0 is Sunday
  int offset = 0;   // minutes by which the zone is ahead of UTC at that instant
};

// In the device's time zone, and in UTC. What is no date, or lies 270,000 years off, reads as 1 January 1970.
LocalTime localTime(double date);
LocalTime utcTime(double date);

// The instant of such fields; `weekday` and `offset` don't count. Fields may lie beyond their range: day 0 is the last
// one of the month before, minute 90 half past the next hour. An hour that a change of the clocks repeats is taken the
// first time, and one that it skips counts on from before.
double dateOfLocal(const LocalTime& time);
double dateOfUtc(const LocalTime& time);

}  // namespace platform
