#pragma once

#include "server/daily_specials/CacheDailyspecial.h"
#include "standin/World.h"

namespace standin {

// The promotion of the day: a percentage, or 1 for "on"; and the kind of offer, or the game, that it is for.
struct Special {
  int32_t type = 0, value = 0, kind = 0;
};

// All 0 unless today's is of that type.
Special specialOf(World& world, Dailyspecial::Ktype ktype);

}  // namespace standin
