#pragma once

#include "standin/Player.h"

namespace standin {

// Counts a player's progress towards the achievements of a game or a milestone, and pays those that are reached. Bets
// are counted without a call.
void countTowards(Player& player, int32_t gameid, int64_t count = 1);

}  // namespace standin
