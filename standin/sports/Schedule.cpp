/*
 * Computes games from their numbers instead of storing them. A number gives the round, the teams
 * and the slate, and through the slate the scheduled start; dates are turned back into numbers the
 * same way. A world's state holds only the ids of games that a setting has delayed or called off,
 * and game() applies them. Searches by team, date or season run through numbers or rounds and
 * build each game afresh.
 */
#include "standin/sports/Schedule.h"

#include <algorithm>
#include <cmath>

#include "standin/Feature.h"
#include "standin/sports/Dice.h"

namespace standin::sports {

namespace schedule_cpp {

// Games that settings have changed, by their ids.
struct Mishaps {
  std::set<int32_t> delayed, calledOff;
  STORED_AS("sports schedule mishaps", delayed, calledOff)
};

// Shifts the slates of the three sports by five minutes against each other, within the 15 minutes
// between slates.
double msOffset(const KSport* ksport) {
  return (ksport == KSport::ProBaseball ? 0 : ksport == KSport::ProBasketball ? 5 : 10) * kMsMinute;
}

// The two teams of a game, by the circle method: one team stays in its place while the others rotate, and each plays
// against the team opposite. The places are shuffled for each season.
std::array<const Team*, 2> pairing(const KSport* ksport, int32_t number) {
  const std::vector<const Team*>& teams = league(ksport).teams;
  int32_t cteam = int32_t(teams.size()), ccircle = cteam - 1;
  int32_t round = number / (cteam / 2), turn = round % kRoundsInSeason;
  // Within a round this takes each table once, but starts at another one in the next round, so the
  // team that keeps its seat isn't always in the first game. With eight teams, game 5 is in round
  // 1 and at table (5 + 3) % 4 = 0, where seat 1 meets the fixed seat 7.
  int32_t itable = (number + 3 * round) % (cteam / 2);
  int32_t seats[2] = {(turn + itable) % ccircle, itable == 0 ? ccircle : (turn + ccircle - itable) % ccircle};
  // The first seat is the away team. The fixed team changes between home and away with each turn;
  // at the other tables it depends on the table. In the example turn 1 is odd, so seat 7 is away
  // and seat 1 at home.
  if ((itable == 0 ? turn : itable) % 2 == 1) std::swap(seats[0], seats[1]);

  // The number of teams is a power of two, so any odd stride reaches each team once.
  Dice dice({ksport->value(), round / kRoundsInSeason});
  int32_t stride = 2 * dice.below(cteam) + 1, first = dice.below(cteam);
  return {teams[(first + stride * seats[0]) % cteam], teams[(first + stride * seats[1]) % cteam]};
}

void spoilNextGames(World& world, const Setting& value) {
  Mishaps& mishaps = world.state<Mishaps>();
  for (const League& league : leagues()) {
    // The first game of the slate after the current one, for each sport, whether it is offered or
    // not.
    int32_t id = game(world, league.ksport, (slateAt(league.ksport, world.date()) + 1) * kGamesInSlate).id();
    (value == "delay" ? mishaps.delayed : mishaps.calledOff).insert(id);
  }
}

const Feature feature{
    setting("sports", "none|baseball|basketball|football|all", "what the sports games offer"),
    setting("next", "delay|rainout", "each sport's next game starts late, or is called off", &spoilNextGames),
};

}  // namespace schedule_cpp

int32_t gamesInRound(const KSport* ksport) {
  return int32_t(league(ksport).teams.size()) / 2;
}

double msOfRound(const KSport* ksport) {
  // The division is one of integers and comes first, so a round should fill whole slates: 8 games
  // make 2 slates, or 30 minutes.
  return gamesInRound(ksport) / kGamesInSlate * kMsBetweenSlates;
}

std::vector<const KSport*> offered(World& world) {
  Setting chosen = world.setting("sports");
  if (chosen == "none") return {};
  if (chosen == "baseball") return {KSport::ProBaseball};
  if (chosen == "basketball") return {KSport::ProBasketball};
  if (chosen == "football") return {KSport::ProFootball};
  return {KSport::ProBaseball, KSport::ProBasketball, KSport::ProFootball};
}

int32_t slateAt(const KSport* ksport, Date date) {
  // Rounds down, also below zero, and a slate counts from the very moment of its start. With
  // basketball's offset of 5 minutes, minute 19 is in slate 0 and minute 20 in slate 1.
  return int32_t(std::floor((date.milliseconds - schedule_cpp::msOffset(ksport)) / kMsBetweenSlates));
}

Date dateOfSlate(const KSport* ksport, int32_t slate) {
  return {slate * kMsBetweenSlates + schedule_cpp::msOffset(ksport)};
}

int32_t seasonAt(const KSport* ksport, Date date) {
  // Goes from the slate to its first game, to the round, to the season. With 8 games in a round,
  // slate 35 starts with game 140, which is in round 17 and season 1.
  return slateAt(ksport, date) * kGamesInSlate / gamesInRound(ksport) / kRoundsInSeason;
}

Game game(World& world, const KSport* ksport, int32_t number) {
  Game game;
  game.ksport = ksport;
  game.number = number;
  std::ranges::copy(schedule_cpp::pairing(ksport, number), game.teams);
  game.dateStart = game.dateScheduled = dateOfSlate(ksport, game.slate());

  const auto& mishaps = world.state<schedule_cpp::Mishaps>();
  // The dice get only the game's id, so a shower hits the same games in every world, about one in
  // twenty.
  bool fShower = ksport == KSport::ProBaseball && Dice({game.id()}).below(20) == 0;
  // Only the actual start moves; the scheduled one stays. A shower and a setting together still
  // make one delay.
  if (fShower || mishaps.delayed.contains(game.id())) game.dateStart.milliseconds += kMsDelay;
  game.fCalledOff = mishaps.calledOff.contains(game.id());
  return game;
}

std::optional<Game> findGame(World& world, int64_t id) {
  for (const League& league : leagues()) {
    // The last digit of an id is the sport, the rest the number: 1234 is game 123 of the sport
    // with value 4. The upper limit is checked first, so that the number fits into 32 bits.
    if (id > 0 && id <= INT32_MAX && id % 10 == league.ksport->value()) return game(world, league.ksport, id / 10);
  }
  return std::nullopt;
}

// Each team plays once in a round, so the search ends within it. Teams are compared by address, so
// `team` must be one from leagues().
Game gameOf(World& world, const Team& team, int32_t round) {
  for (int32_t number = round * gamesInRound(team.ksport);; ++number) {
    auto [away, home] = schedule_cpp::pairing(team.ksport, number);
    if (away == &team || home == &team) return game(world, team.ksport, number);
  }
}

std::vector<Game> gamesOfSlate(World& world, const KSport* ksport, int32_t slate) {
  return gamesBetween(world, ksport, dateOfSlate(ksport, slate - 1), dateOfSlate(ksport, slate));
}

std::vector<Game> gamesBetween(World& world, const KSport* ksport, Date dateAfter, Date dateUntil) {
  std::vector<Game> games;
  // Both limits step past the slate of their date, which leaves out the first date and includes
  // the second. For baseball, from minute 0 to minute 30, these are slates 1 and 2, or games 4 to
  // 11.
  int32_t end = (slateAt(ksport, dateUntil) + 1) * kGamesInSlate;
  for (int32_t number = (slateAt(ksport, dateAfter) + 1) * kGamesInSlate; number < end; ++number) {
    games.push_back(game(world, ksport, number));
  }
  return games;
}

std::vector<Appearance> appearances(World& world, const Athlete& athlete, int32_t roundFirst, int32_t roundLast,
                                    Date date) {
  std::vector<Appearance> rgappearance;
  for (int32_t round = roundFirst; round <= roundLast; ++round) {
    Game game = gameOf(world, *athlete.team, round);
    if (game.status(date) != Status::Done) continue;
    if (auto line = game.lineOf(athlete, date)) rgappearance.push_back({game, *line, gamekit::fantasyPoints(*line)});
  }
  return rgappearance;
}

std::vector<Appearance> appearancesInSeason(World& world, const Athlete& athlete, int32_t season, Date date) {
  // The last round is included, hence the -1: season 2 has rounds 30 to 44.
  return appearances(world, athlete, season * kRoundsInSeason, (season + 1) * kRoundsInSeason - 1, date);
}

std::map<int32_t, double> averagesOfTeam(World& world, const Team& team, int32_t roundFirst, int32_t roundLast,
                                         Date date) {
  std::map<int32_t, double> mp_id_points, mp_id_games;
  for (int32_t round = roundFirst; round <= roundLast; ++round) {
    Game game = gameOf(world, team, round);
    if (game.status(date) != Status::Done) continue;
    for (const auto& [id, line] : game.boxScore(date)) {
      // A box score has the athletes of both teams.
      if (findAthlete(id)->team != &team) continue;
      mp_id_points[id] += gamekit::fantasyPoints(line);
      ++mp_id_games[id];
    }
  }
  // Points and games are always entered together, so no count is 0 here. Games of 1200 and 800
  // points average 1000.
  for (auto& [id, points] : mp_id_points) points /= mp_id_games[id];
  return mp_id_points;
}

}  // namespace standin::sports
