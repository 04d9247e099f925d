#pragma once

#include "standin/Player.h"

namespace standin {

// Counts towards the achievements of a game or a milestone, and pays those that are reached. Bets count by themselves.
void countTowards(Player& player, int32_t gameid, int64_t count = 1);

}  // namespace standin
