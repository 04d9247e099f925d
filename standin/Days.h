#pragma once

#include "standin/World.h"

namespace standin {

inline constexpr double kDay = 86'400'000;  // ms

// The world's date as a number of whole days since 1970.
inline int32_t today(const World& world) {
  return int32_t(world.date().milliseconds / kDay);
}

// Whether a date is from a run in which this machine's clock was wrong, since it lies ahead by more than a day.
// Whatever waits for such a date would wait until then.
inline bool fFromWrongClock(const World& world, Date date) {
  return date.milliseconds > world.date().milliseconds + kDay;
}

}  // namespace standin
