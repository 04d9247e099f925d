#pragma once

#include <cstdint>
#include <span>

#include "gamekit/sports/model/KSport.h"

namespace gamekit {

// What is counted of an athlete in fantasy sports.
// clang-format off
enum class Stat : uint8_t {
  Games,
  // Basketball.
  Points, Rebounds, Assists, Steals, Blocks, Turnovers,
  // Baseball, a batter.
  AtBats, Hits, Bases, HomeRuns, Runs, RunsBattedIn, Walks,
  // Baseball, a pitcher.
  Outs, Strikeouts, HitsAllowed, RunsAllowed, WalksAllowed,
  // Football.
  Attempts, Completions, PassingYards, TouchdownsThrown, InterceptionsThrown, Rushes, RushingYards, Catches,
  ReceivingYards, Touchdowns, FumblesLost, FieldGoals, ExtraPoints,
  // A football team's defence. `Defenses` is 1 in its line, since a defence also scores for allowing nothing.
  Sacks, Takeaways, PointsAllowed, Defenses,
  Count,
};
// clang-format on

// An athlete's figures: of one game, or the sum of several.
struct StatLine {
  int32_t operator[](Stat stat) const { return m_rgcount[int(stat)]; }
  int32_t& operator[](Stat stat) { return m_rgcount[int(stat)]; }
  StatLine& operator+=(const StatLine& other);

 private:
  int32_t m_rgcount[int(Stat::Count)] = {};
};

// How much each count scores, in hundredths of a fantasy point.
struct ScoringRow {
  const KSport* ksport;
  Stat stat;
  int32_t hundredths;
  int32_t per = 1;  // for how many counts the points are: "a point for 25 yards"
};
std::span<const ScoringRow> scoringTable();

// What a defence scores that has allowed at most so many points. The last row takes all higher numbers.
struct DefenseRow {
  int32_t pointsAllowed, hundredths;
};
inline constexpr DefenseRow kDefenseTable[] = {{0, 1000}, {13, 500}, {27, 100}, {INT32_MAX, -200}};

// The score of one game, in hundredths.
int32_t fantasyPoints(const StatLine& line);

}  // namespace gamekit
