#pragma once

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <span>

#include "core/data_structures/Date.h"
#include "gamekit/sports/model/FantasyPoints.h"
#include "standin/sports/Play.h"

namespace standin::sports {

using core::Date;
using gamekit::Stat;
using gamekit::StatLine;

struct Deal;
struct Script;

enum class Status { Upcoming, Delayed, InProgress, Done, CalledOff };

// The points of a period or a whole game, by `Side`.
using Score = std::array<int32_t, 2>;

// The statistics of all athletes who have played, by their ids.
using BoxScore = std::map<int32_t, StatLine>;

// A date after all games, to get a whole one: `game.plays(kForever)`.
constexpr Date kForever{1e18};

// A game of the schedule, from `Schedule.h`. It is a small value: the game is simulated as a whole from its sport and
// number, and tells what has happened by a date. Use `world.date()` for everything that a client is shown.
class Game {
 public:
  const KSport* ksport = KSport::Invalid;
  int32_t number = 0;  // within its sport; four consecutive games start together, as a slate
  const Team* teams[2] = {};
  Date dateScheduled;
  Date dateStart;           // later, when it is delayed
  bool fCalledOff = false;  // known from the scheduled start on; the game then has no plays

  // The id by which `findGame` finds the game. It is unique among all sports.
  int32_t id() const { return number * 10 + ksport->value(); }
  int32_t slate() const;
  // The round, in which every team plays once. Rounds are counted on from season to season.
  int32_t round() const;
  int32_t season() const;
  int32_t week() const;  // the round within its season, from 1
  const Team& home() const { return *teams[kHome]; }
  const Team& away() const { return *teams[kAway]; }
  Side sideOf(const Team& team) const { return &team == teams[kHome] ? kHome : kAway; }
  const Team& opponentOf(const Team& team) const { return *teams[other(sideOf(team))]; }

  Status status(Date date) const;
  // The date of the last play. Nobody may be told before that.
  Date dateEnd() const;
  // The plays until a date. They are valid while this object lives.
  std::span<const Play> plays(Date date) const;
  Date dateOf(const Play& play) const { return {dateStart.milliseconds + play.ms}; }
  // When the next play or change of status comes, for the timer of a room. None if the game is over or called off.
  std::optional<Date> dateNextPlay(Date date) const;
  State state(Date date) const;
  // The points in each inning or quarter that has begun.
  std::vector<Score> periodScores(Date date) const;
  BoxScore boxScore(Date date) const;
  // An athlete's statistics in this game; none if he hasn't played.
  std::optional<StatLine> lineOf(const Athlete& athlete, Date date) const;

  // The probability of an event: the share of replays in which it happens. Costs as much as simulating so many games.
  //
  //   game.chance(date, [](std::span<const Play> rest) { return rest[0].kind == PlayKind::Strikeout; })
  static constexpr int32_t kReplays = 1000;
  template <class Test>
  double chance(Date date, Test test) const {
    int32_t ctrue = 0;
    for (int32_t i = 0; i < kReplays; ++i) ctrue += bool(test(std::span<const Play>(replay(date, i))));
    return double(ctrue) / kReplays;
  }
  // The remaining plays in one of the replays.
  std::vector<Play> replay(Date date, int32_t ireplay) const;
  // The statistics of a replay from the start.
  BoxScore rehearse(int32_t ireplay, Outlook outlook = Outlook::True) const;
  // The final scores of all replays from the start. They are kept in memory.
  std::vector<Score> forecast() const;

 private:
  struct Played;
  struct Result;

  Deal deal(int32_t attempt, Outlook outlook = Outlook::True) const;
  const Played& played() const;
  const Result& result() const;

  mutable std::shared_ptr<const Played> m_played;
};

}  // namespace standin::sports
