#pragma once

#include <array>

#include "games/brannock/model/Cards.h"
#include "games/brannock/model/StaticSettings.h"

// What both players of a match may know. The state is written for one of them, who has the first seat in it.
namespace brannock {

constexpr int kMe = 0, kOpponent = 1, kNobody = -1;
constexpr int otherSeat(int seat) {
  return 1 - seat;
}

enum class Kgame { Practice, QuickPlay, FirstUse };

// The phases of a down:
//
//   Mulligan → SpecialTeams → Playbook → Action → Effect → Result → Conversion
//
// Mulligan only comes with a new deck, SpecialTeams on fourth down, and Conversion after a touchdown.
enum class Kphase { Waiting, Mulligan, SpecialTeams, Playbook, Action, Effect, Result, Conversion, GameOver };
enum class Kaction { Set, Power, Pass, Mulligan };
// The choices on fourth down, and after a touchdown, where `Play` is a try for two points.
enum class Kcall { Play, Punt, Kick };
enum class Kreason { Points, Yards, Idle, Left };

struct Rules {
  static constexpr int32_t kHand = 5, kMatchUpBonus = 3, kMomentumMost = 5, kBigPlayMargin = 5;
  static constexpr int32_t kYardsFirstDown = 10, kYardsFieldGoalMost = 40, kYardsPuntLeast = 20, kYardsPuntStep = 3;
  static constexpr double kPercentExtraPoint = 97.8;

  // The yards that a play makes: `margin` is the offence's value less the defence's, `roll` the number on the die.
  static constexpr int32_t yardsOf(int32_t margin, int32_t roll) {
    if (margin >= kBigPlayMargin) return 3 * (2 * margin + roll);
    if (margin <= -kBigPlayMargin) return margin + roll - 2;
    return margin >= 0 ? 2 * margin + roll + 2 : margin + roll;
  }
  // The index in `FIELD_GOAL_PERCENTAGES` for a kick from this yard line; -1 if that is too far away.
  static constexpr int32_t bandOfFieldGoal(int32_t yardline) {
    int32_t yardsInRange = yardline - (100 - kYardsFieldGoalMost);
    return yardsInRange < 0 ? -1 : yardsInRange >= kYardsFieldGoalMost ? 7 : yardsInRange / 5;
  }
};

// The latest play and its outcome.
struct Play {
  enum class Kind { Scrimmage, TwoPoints, Punt, FieldGoal, ExtraPoint, Halftime };
  // The outcome of the play. If it has several, it is the most important.
  enum class Result { Plain, FirstDown, Penalty, Turnover, OnDowns, Touchdown, Safety, Good, NoGood, Touchback };
  struct Side {
    int32_t idPlayer = 0, idPower = 0;
    int32_t bonusPower = 0, total = 0;
  };

  Kind kind = Kind::Scrimmage;
  Result result = Result::Plain;
  int seatOffense = kMe, seatMatchUp = kNobody;
  std::array<Side, 2> sides{};
  int32_t roll = 0, yardline = 0, yards = 0;

  bool fClash() const { return kind == Kind::Scrimmage || kind == Kind::TwoPoints; }
  int32_t margin() const { return sides[seatOffense].total - sides[otherSeat(seatOffense)].total; }
  bool fBigPlay() const { return result != Result::Penalty && margin() >= Rules::kBigPlayMargin; }
  bool fDefensiveBigPlay() const { return result != Result::Penalty && margin() <= -Rules::kBigPlayMargin; }
};

struct MatchState {
  struct Side {
    std::string stName;
    int32_t score = 0, momentum = 0, cdeck = 0;
    int32_t yards = 0, cturnover = 0, ctouchdown = 0;
    // How many plays in a row this player has let pass without a move.
    int32_t cmissed = 0;
    bool fAwaited = false;
    // The stars that the player has won, set at the end of the match.
    int32_t starsWon = 0;
  };

  Kphase phase = Kphase::Waiting;
  std::array<Side, 2> sides{};
  int32_t quarter = 1, secondsLeft = StaticSettings::SECONDS_PER_QUARTER;
  int possession = kMe;
  // The yard line is counted from the goal of the side that has the ball.
  int32_t down = 1, yardsToGo = Rules::kYardsFirstDown, yardline = 25;
  bool fKickoff = true, fTwoPoints = false;
  // The time limit of this phase; 0 for none.
  int32_t secondsPlayClock = 0;
  Play play;

  // The seat that has won, set at the end of the match.
  int winner = kNobody;
  Kreason reason = Kreason::Points;
};

// An effect of a power: its player has to choose so many of the cards. With none to choose they are only shown to him.
struct Effect {
  Kpower power = Kpower::Boost;
  CardIds cards = {};
  int32_t cchoiceMost = 0;
};

}  // namespace brannock
