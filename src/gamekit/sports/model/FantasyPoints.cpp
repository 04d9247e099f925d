#include "gamekit/sports/model/FantasyPoints.h"

namespace gamekit {

StatLine& StatLine::operator+=(const StatLine& other) {
  for (int istat = 0; istat < int(Stat::Count); ++istat) m_rgcount[istat] += other.m_rgcount[istat];
  return *this;
}

std::span<const ScoringRow> scoringTable() {
  constexpr const KSport *basketball = &KSport::ProBasketball, *baseball = &KSport::ProBaseball,
                         *football = &KSport::ProFootball;
  static constexpr ScoringRow kRows[] = {
      {basketball, Stat::Points, 100},
      {basketball, Stat::Rebounds, 125},
      {basketball, Stat::Assists, 150},
      {basketball, Stat::Steals, 200},
      {basketball, Stat::Blocks, 200},
      {basketball, Stat::Turnovers, -100},

      {baseball, Stat::Bases, 300},
      {baseball, Stat::Runs, 50},
      {baseball, Stat::RunsBattedIn, 50},
      {baseball, Stat::Walks, 200},
      {baseball, Stat::Outs, 100},
      {baseball, Stat::Strikeouts, 100},
      {baseball, Stat::RunsAllowed, -200},
      {baseball, Stat::HitsAllowed, -50},
      {baseball, Stat::WalksAllowed, -50},

      {football, Stat::PassingYards, 4, 25},
      {football, Stat::RushingYards, 10, 10},
      {football, Stat::ReceivingYards, 10, 10},
      {football, Stat::Catches, 50},
      {football, Stat::Touchdowns, 600},
      {football, Stat::TouchdownsThrown, 400},
      {football, Stat::InterceptionsThrown, -200},
      {football, Stat::FumblesLost, -200},
      {football, Stat::FieldGoals, 300},
      {football, Stat::ExtraPoints, 100},
      {football, Stat::Sacks, 100},
      {football, Stat::Takeaways, 200},
  };
  return kRows;
}

int32_t fantasyPoints(const StatLine& line) {
  int32_t hundredths = 0;
  for (const ScoringRow& row : scoringTable()) hundredths += row.hundredths * line[row.stat];
  if (line[Stat::Defenses] == 0) return hundredths;
  const DefenseRow* row = kDefenseTable;
  while (line[Stat::PointsAllowed] > row->pointsAllowed) ++row;
  return hundredths + row->hundredths;
}

}  // namespace gamekit
