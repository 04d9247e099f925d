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

// Of a period or a whole game, by `Side`.
using Score = std::array<int32_t, 2>;

// The figures of those who have played, by their ids.
using BoxScore = std::map<int32_t, StatLine>;

// Later than every game: `game.plays(kForever)`.
constexpr Date kForever{1e18};

// A game of the schedule: a small value, got from `Schedule.h`. It is played out whole from its sport and number, and
// tells of itself what had happened by a date. Give it `world.date()` for all that a client gets to see.
class Game {
 public:
  const KSport* ksport = KSport::Invalid;
  int32_t number = 0;  // within its sport; four in a row start together, as a slate
  const Team* teams[2] = {};
  Date dateScheduled;
  Date dateStart;           // later, when it is delayed
  bool fCalledOff = false;  // known from the scheduled start on. It has no plays

  // Through all sports, for `findGame`.
  int32_t id() const { return number * 10 + ksport->value(); }
  int32_t slate() const;
  // Rounds count on through the seasons; in each, every team plays once.
  int32_t round() const;
  int32_t season() const;
  int32_t week() const;  // the round within its season, from 1
  const Team& home() const { return *teams[kHome]; }
  const Team& away() const { return *teams[kAway]; }
  Side sideOf(const Team& team) const { return &team == teams[kHome] ? kHome : kAway; }
  const Team& opponentOf(const Team& team) const { return *teams[other(sideOf(team))]; }

  Status status(Date date) const;
  // Of its last play. Nobody is to be told before it has come.
  Date dateEnd() const;
  // Good while this object lives.
  std::span<const Play> plays(Date date) const;
  Date dateOf(const Play& play) const { return {dateStart.milliseconds + play.ms}; }
  // For a room's timer: when the status changes next or a play is made. None once it is over or called off.
  std::optional<Date> dateNextPlay(Date date) const;
  State state(Date date) const;
  // Of the innings or quarters that have begun.
  std::vector<Score> periodScores(Date date) const;
  BoxScore boxScore(Date date) const;
  // An athlete's part of that, or none if he hasn't played.
  std::optional<StatLine> lineOf(const Athlete& athlete, Date date) const;

  // The chance of anything, by so many other ways in which the game might go on. It costs as much as playing them.
  //
  //   game.chance(date, [](std::span<const Play> rest) { return rest[0].kind == PlayKind::Strikeout; })
  static constexpr int32_t kReplays = 200;
  template <class Test>
  double chance(Date date, Test test) const {
    int32_t ctrue = 0;
    for (int32_t i = 0; i < kReplays; ++i) ctrue += bool(test(std::span<const Play>(replay(date, i))));
    return double(ctrue) / kReplays;
  }
  // One of those ways: the plays still to come.
  std::vector<Play> replay(Date date, int32_t ireplay) const;
  // The final scores of all those ways, seen from before the start, and what they say. These are remembered.
  std::vector<Score> forecast() const;

 private:
  struct Played;
  struct Result;

  Deal deal(int32_t attempt) const;
  const Played& played() const;
  const Result& result() const;

  mutable std::shared_ptr<const Played> m_played;
};

}  // namespace standin::sports
