#pragma once

#include "standin/sports/Game.h"

namespace standin {
class World;
}

// The schedule: which teams play when. All of it is derived from the date. A world only decides which sports it offers,
// and which games a setting has delayed or called off.
namespace standin::sports {

constexpr double kMsMinute = 60'000;
constexpr double kMsBetweenSlates = 15 * kMsMinute, kMsShortestGame = 16 * kMsMinute, kMsDelay = 2 * kMsMinute;
constexpr int32_t kGamesInSlate = 4, kRoundsInSeason = 15;

int32_t gamesInRound(const KSport* ksport);
// The length of a round. No game takes longer, from its scheduled start.
double msOfRound(const KSport* ksport);
inline int32_t yearOf(int32_t season) {
  return 2001 + season % 20;
}

// The sports that `set sports=…` has chosen, in the order of `leagues()`.
std::vector<const KSport*> offered(World& world);

// The last slate that was scheduled to start by a date; and when a slate is scheduled to start.
int32_t slateAt(const KSport* ksport, Date date);
Date dateOfSlate(const KSport* ksport, int32_t slate);
// The season of the last slate that was scheduled to start by a date. Games of the season before may still be going on,
// but none of earlier ones.
int32_t seasonAt(const KSport* ksport, Date date);

Game game(World& world, const KSport* ksport, int32_t number);
// Finds a game by `Game::id`, for ids that a client names.
std::optional<Game> findGame(World& world, int64_t id);
Game gameOf(World& world, const Team& team, int32_t round);
std::vector<Game> gamesOfSlate(World& world, const KSport* ksport, int32_t slate);
// The games that are scheduled to start after the first date, and no later than the second, the earliest first.
std::vector<Game> gamesBetween(World& world, const KSport* ksport, Date dateAfter, Date dateUntil);

// A finished game in which a certain athlete has played.
struct Appearance {
  Game game;
  StatLine line;
  int32_t points;  // in hundredths
};
// The games of an athlete that were over by a date, the earliest first: in a range of rounds, and in a season.
std::vector<Appearance> appearances(World& world, const Athlete& athlete, int32_t roundFirst, int32_t roundLast,
                                    Date date);
std::vector<Appearance> appearancesInSeason(World& world, const Athlete& athlete, int32_t season, Date date);
// The average fantasy points per game of a team's athletes in a range of rounds, in hundredths. Only those who have
// played are included, by their ids.
std::map<int32_t, double> averagesOfTeam(World& world, const Team& team, int32_t roundFirst, int32_t roundLast,
                                         Date date);

}  // namespace standin::sports
