#pragma once

#include "standin/sports/Game.h"

namespace standin {
class World;
}

// When who plays whom. All of it follows from the date; a world only adds which sports it offers, and the games that
// a setting has delayed or called off.
namespace standin::sports {

constexpr double kMsMinute = 60'000;
constexpr double kMsBetweenSlates = 15 * kMsMinute, kMsShortestGame = 16 * kMsMinute, kMsDelay = 2 * kMsMinute;
constexpr int32_t kGamesInSlate = 4, kRoundsInSeason = 15;

int32_t gamesInRound(const KSport* ksport);
// No game takes longer, from its scheduled start.
double msOfRound(const KSport* ksport);
inline int32_t yearOf(int32_t season) {
  return 2001 + season % 20;
}

// By `set sports=…`, in the order of `leagues()`.
std::vector<const KSport*> offered(World& world);

// The last slate that was to start at or before a date, and when one is to start.
int32_t slateAt(const KSport* ksport, Date date);
Date dateOfSlate(const KSport* ksport, int32_t slate);
// The season of that last slate. The one before may still have games on; the one before that is over.
int32_t seasonAt(const KSport* ksport, Date date);

Game game(World& world, const KSport* ksport, int32_t number);
// By `Game::id`, which a client may name.
std::optional<Game> findGame(World& world, int64_t id);
Game gameOf(World& world, const Team& team, int32_t round);
std::vector<Game> gamesOfSlate(World& world, const KSport* ksport, int32_t slate);
// Those that are to start after the first date, up to and with the second; the earliest first.
std::vector<Game> gamesBetween(World& world, const KSport* ksport, Date dateAfter, Date dateUntil);

// A finished game in which an athlete has played.
struct Appearance {
  Game game;
  StatLine line;
  int32_t points;  // fantasy points, in hundredths
};
// Those that were over by the date, the earliest first: of some rounds, and of a season.
std::vector<Appearance> appearances(World& world, const Athlete& athlete, int32_t roundFirst, int32_t roundLast,
                                    Date date);
std::vector<Appearance> appearancesInSeason(World& world, const Athlete& athlete, int32_t season, Date date);
// The fantasy points for a game, in hundredths, of all of a team who have played in some rounds, by their ids.
std::map<int32_t, double> averagesOfTeam(World& world, const Team& team, int32_t roundFirst, int32_t roundLast,
                                         Date date);

}  // namespace standin::sports
