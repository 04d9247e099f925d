#pragma once

#include "standin/sports/Leagues.h"

namespace standin::sports {

// The two teams of a game, as an index for scores and the like.
enum Side { kAway, kHome };
constexpr Side other(Side side) {
  return side == kAway ? kHome : kAway;
}

// The state of a game between two plays.
struct State {
  int32_t score[2] = {};
  int32_t period = 1;  // the inning or the quarter; overtime continues the count
  Side side = kAway;   // the team that bats, or has the ball
  bool fOver = false;

  // Only baseball uses these fields. Between two halves of an inning, `outs` is 3.
  int32_t outs = 0;
  const Athlete* bases[3] = {};
  const Athlete *batter = nullptr, *pitcher = nullptr;  // of the next play
  int32_t hits[2] = {}, errors[2] = {};

  // Only football and basketball use this field: the seconds left in the quarter.
  int32_t clock = 0;

  // Only football uses the following fields.
  int32_t drive = 1;  // counted through both teams
  int32_t down = 1, distance = 10;
  int32_t spot = 25;  // yards from the goal of the side that has the ball
  const Athlete* passer = nullptr;
  bool fTry = false;  // a touchdown's extra point or conversion comes next
  bool fHalfTime = false;
};

// clang-format off
enum class PlayKind {
  // Plays of baseball. NextHalf is no at-bat: it changes the sides.
  Strikeout, GroundOut, FlyOut, DoublePlay, Walk, Single, Double, Triple, HomeRun, Error, NextHalf,
  // Plays of football. A touchdown is a run or pass with six points, or an interception or fumble that is returned for
  // them.
  Run, Pass, Incomplete, Sack, Safety, Interception, Fumble, Punt, FieldGoal, MissedFieldGoal,
  ExtraPoint, MissedExtraPoint, Conversion, MissedConversion, HalfTime,
  // Plays of basketball.
  Two, Three, FreeThrows, Miss, Block, Steal, Turnover,
};
// clang-format on

enum class DriveEnd { None, Touchdown, FieldGoal, MissedFieldGoal, Punt, Turnover, Downs, DefenceScores, Clock };

struct Play {
  PlayKind kind;
  // The batter; the one who ran, threw or kicked; or the one who shot or lost the ball.
  const Athlete* athlete = nullptr;
  // The pitcher; the receiver, or the defender who made the play; or the one who assisted, blocked, stole or rebounded.
  const Athlete* other = nullptr;
  int32_t yards = 0;
  bool fFirstDown = false;
  DriveEnd driveEnd = DriveEnd::None;  // set for a drive's last play; after a touchdown that is the try

  int32_t ms = 0;  // since the game's start
  // When the play was made, and whose turn it was.
  int32_t period = 1, drive = 1;
  Side side = kAway;
  int32_t points[2] = {};  // what it added to the score
  State after;

  bool fHit() const { return kind >= PlayKind::Single && kind <= PlayKind::HomeRun; }
  bool fTouchdown() const { return points[kAway] == 6 || points[kHome] == 6; }
  // "Holt doubles off Varga. Two runs score."
  std::string sentence(std::string_view stLocale = "en") const;
};

}  // namespace standin::sports
