#pragma once

#include <array>

#include "games/brannock/model/Cards.h"
#include "games/brannock/model/StaticSettings.h"

// What both players of a match may know. Whoever is told of it has the first seat.
namespace brannock {

constexpr int kMe = 0, kOpponent = 1, kNobody = -1;
constexpr int otherSeat(int seat) {
  return 1 - seat;
}

enum class Kgame { Practice, QuickPlay, FirstUse };

//   Mulligan → SpecialTeams → Playbook → Action → Effect → Result → Conversion
//
// The first only when a deck is new, the second on fourth down, the last after a touchdown.
enum class Kphase { Waiting, Mulligan, SpecialTeams, Playbook, Action, Effect, Result, Conversion, GameOver };
enum class Kaction { Set, Power, Pass, Mulligan };
// On fourth down, and after a touchdown, where a play is for two points.
enum class Kcall { Play, Punt, Kick };
enum class Kreason { Points, Yards, Idle, Left };

struct Rules {
  static constexpr int32_t kHand = 5, kMatchUpBonus = 3, kMomentumMost = 5, kBigPlayMargin = 5;
  static constexpr int32_t kYardsFirstDown = 10, kYardsFieldGoalMost = 40, kYardsPuntLeast = 20, kYardsPuntStep = 3;
  static constexpr double kPercentExtraPoint = 97.8;

  // The margin is the offence's value less the defence's, the roll that of a die.
  static constexpr int32_t yardsOf(int32_t margin, int32_t roll) {
    if (margin >= kBigPlayMargin) return 3 * (2 * margin + roll);
    if (margin <= -kBigPlayMargin) return margin + roll - 2;
    return margin >= 0 ? 2 * margin + roll + 2 : margin + roll;
  }
  // Which of the percentages holds for a kick from there; negative out of range.
  static constexpr int32_t bandOfFieldGoal(int32_t yardline) {
    int32_t yardsInRange = yardline - (100 - kYardsFieldGoalMost);
    return yardsInRange < 0 ? -1 : yardsInRange >= kYardsFieldGoalMost ? 7 : yardsInRange / 5;
  }
};

// What has just happened.
struct Play {
  enum class Kind { Scrimmage, TwoPoints, Punt, FieldGoal, ExtraPoint, Halftime };
  // The one thing that is told of it.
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
    // Plays in a row in which he let the time pass.
    int32_t cmissed = 0;
    bool fAwaited = false;
    // At the end.
    int32_t starsWon = 0;
  };

  Kphase phase = Kphase::Waiting;
  std::array<Side, 2> sides{};
  int32_t quarter = 1, secondsLeft = StaticSettings::SECONDS_PER_QUARTER;
  int possession = kMe;
  // The yard line counts from the goal of who has the ball.
  int32_t down = 1, yardsToGo = Rules::kYardsFirstDown, yardline = 25;
  bool fKickoff = true, fTwoPoints = false;
  // For this phase; 0 is without limit.
  int32_t secondsPlayClock = 0;
  Play play;

  // At the end.
  int winner = kNobody;
  Kreason reason = Kreason::Points;
};

// The cards among which a power lets its player choose so many. With none to choose they are only shown.
struct Effect {
  Kpower power = Kpower::Boost;
  CardIds cards = {};
  int32_t cchoiceMost = 0;
};

}  // namespace brannock
