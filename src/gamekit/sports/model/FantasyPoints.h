#pragma once

#include <cstdint>
#include <span>

#include "gamekit/sports/model/KSport.h"

namespace gamekit {

// What is counted of an athlete.
// clang-format off
enum class Stat : uint8_t {
  Games,
  // Basketball.
  Points, Rebounds, Assists, Steals, Blocks, Turnovers,
  // A batter.
  AtBats, Hits, Bases, HomeRuns, Runs, RunsBattedIn, Walks,
  // A pitcher.
  Outs, Strikeouts, HitsAllowed, RunsAllowed, WalksAllowed,
  // Football.
  Attempts, Completions, PassingYards, TouchdownsThrown, InterceptionsThrown, Rushes, RushingYards, Catches,
  ReceivingYards, Touchdowns, FumblesLost, FieldGoals, ExtraPoints,
  // A defence. The last is 1 in the line of a defence, which scores also for allowing nothing.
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

// Fantasy points are counted in hundredths.
struct ScoringRow {
  const KSport* ksport;
  Stat stat;
  int32_t hundredths;
  int32_t per = 1;  // as people say it: a point for 25 yards
};
std::span<const ScoringRow> scoringTable();

// What a defence scores that has allowed so many points at the most. The last row takes all that is more.
struct DefenseRow {
  int32_t pointsAllowed, hundredths;
};
inline constexpr DefenseRow kDefenseTable[] = {{0, 1000}, {13, 500}, {27, 100}, {INT32_MAX, -200}};

// For the line of one game.
int32_t fantasyPoints(const StatLine& line);

}  // namespace gamekit
