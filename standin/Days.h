#pragma once

#include "platform/dates/LocalTime.h"
#include "standin/World.h"

namespace standin {

inline constexpr double kDay = 86'400'000;  // ms

// The world's date as a number of whole days since 1970, in Greenwich time: the same day for everybody.
inline int32_t today(const World& world) {
  return int32_t(world.date().milliseconds / kDay);
}

// The number of the week, which begins on Monday.
inline int32_t thisWeek(const World& world) {
  return (today(world) + 3) / 7;
}

// The number of the day on which a date falls here, where the player sits. What he gets once a day goes by this. It
// counts from 1900, so that the days that earlier versions stored in Greenwich time are all over.
inline int32_t dayHere(Date date) {
  double ms = platform::dateOfUtc(platform::localTime(date.milliseconds));
  return int32_t((ms - platform::dateOfUtc({.year = 1900})) / kDay);
}
inline Date beginningHere(int32_t day) {
  return {platform::dateOfLocal({.year = 1900, .day = 1 + day})};
}

// Whether a date is from a run in which this machine's clock was wrong, since it lies ahead by more than a day.
// Whatever waits for such a date would wait until then.
inline bool fFromWrongClock(const World& world, Date date) {
  return date.milliseconds > world.date().milliseconds + kDay;
}

}  // namespace standin
