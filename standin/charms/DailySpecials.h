#pragma once

#include "server/daily_specials/CacheDailyspecial.h"
#include "standin/World.h"

namespace standin {

// A promotion of the day: its value is a percentage, or 1 for "on"; `kind` is the kind of offer, or the game, to which
// it applies.
struct Special {
  int32_t type = 0, value = 0, kind = 0;
};

// Today's promotion of this type; all 0 if there is none.
Special specialOf(World& world, Dailyspecial::Ktype ktype);

}  // namespace standin
