#pragma once

#include "features/leaderboard/model/Ranking.h"
#include "standin/Feature.h"

namespace standin::scores {

// Days are those of Greenwich, counted from 1970; the last is no longer part of it.
struct Days {
  int32_t first, end;
};
// Weeks begin on Monday. Days that are still to come are left out.
Days daysOf(World& world, int32_t dbvalueKtimespan, int32_t cspanBack);

int32_t leagueOf(int32_t level);

// Everybody who has won anything on those days, in no order. Game 0 stands for all of the kind.
std::vector<leaderboard::Scorer> of(World& world, int32_t dbvalueKleaderboard, int32_t gameid, Days days);

// With a score of 0.
leaderboard::Scorer scorerOf(Player& player);

}  // namespace standin::scores
