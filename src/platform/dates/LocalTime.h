#pragma once

#include "base/Namespaces.h"

namespace platform {

// The fields of a date in some time zone. Instants are milliseconds since 1 January 1970, UTC, as in `Clock::date`.
struct LocalTime {
  int year = 1970;
  int month = 1;  // 1 is January
  int day = 1;
  int hour = 0;
  int minute = 0;
  int second = 0;
  int millisecond = 0;
  int weekday = 4;  // 0 is Sunday
  int offset = 0;   // how many minutes the time zone is ahead of UTC at that instant
};

// The fields in the device's time zone, and in UTC. NaN, or a date 270,000 years off, gives 1 January 1970.
LocalTime localTime(double date);
LocalTime utcTime(double date);

// The instant with these fields, of which `weekday` and `offset` are ignored. Fields may be out of range: day 0 is the
// last day of the previous month, minute 90 is half past the next hour. An hour that is repeated at the end of summer
// time is the first one; one that is skipped at its beginning continues the hour before.
double dateOfLocal(const LocalTime& time);
double dateOfUtc(const LocalTime& time);

}  // namespace platform
