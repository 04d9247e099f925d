#pragma once

#include "features/leaderboard/model/Ranking.h"
#include "standin/Feature.h"

namespace standin::scores {

// A range of days in Greenwich time, counted from 1970. `end` is the day after the last.
struct Days {
  int32_t first, end;
};
// The days of a week or another time span. Weeks begin on Monday. Future days are left out.
Days daysOf(World& world, int32_t dbvalueKtimespan, int32_t cspanBack);

int32_t leagueOf(int32_t level);

// Everybody who has won anything on these days, unsorted. Game 0 stands for all games of the leaderboard.
std::vector<leaderboard::Scorer> of(World& world, int32_t dbvalueKleaderboard, int32_t gameid, Days days);

// The player's entry in a leaderboard, with a score of 0.
leaderboard::Scorer scorerOf(Player& player);

}  // namespace standin::scores
