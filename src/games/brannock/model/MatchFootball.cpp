/*
 * Turns played cards, punts and kicks into yards, points and possession, and moves the match
 * through its quarters. clash totals both sides, lets chance or a forced outcome intervene, and
 * has moveBall settle where the ball ends up. Each path stops in showResult, where nobody is
 * awaited, until the owner calls proceed. That then picks a conversion, the next down, a new
 * quarter or the end. Yard lines count from the offence's own goal, so they are mirrored whenever
 * the ball changes sides.
 */
#include <algorithm>
#include <numeric>

#include "games/brannock/model/Match.h"

// What happens on the field when the cards have been played.
namespace brannock {
namespace matchFootball_cpp {

using Result = Play::Result;

constexpr int32_t kSecondsPlay = 30, kClashesPerPenalty = 25, kYardsPenalty = 5;
constexpr int32_t kYardlineKickoff = 25, kYardlineTouchback = 20, kYardsTwoPoints = 2;
constexpr int32_t kPointsTouchdown = 6, kPointsFieldGoal = 3, kPointsSafety = 2, kPointsTwo = 2, kPointsExtra = 1;

}  // namespace matchFootball_cpp

void Match::proceed() {
  if (state.phase != Kphase::Waiting && state.phase != Kphase::Result) return;
  // This goes before the clock, so a touchdown in the last seconds of a quarter still gets its
  // conversion. The conversion replaces the play, and with it this result.
  if (state.play.result == Play::Result::Touchdown) return beginFor(Kphase::Conversion, state.possession);
  if (state.secondsLeft > 0) return beginDown();
  if (state.quarter >= (m_options.fLesson ? 1 : 4)) return finish();
  state.secondsLeft = StaticSettings::SECONDS_PER_QUARTER;
  // Only the third quarter starts with a new kickoff. Otherwise ball and down carry over. After
  // the halftime result the clock is already set, so the next call begins a down.
  if (++state.quarter != 3) return beginDown();
  state.play = {.kind = Play::Kind::Halftime};
  kickOffTo(otherSeat(m_options.seatReceiving));
  showResult(false);
}

bool Match::call(int seat, Kcall call) {
  using namespace matchFootball_cpp;
  // A punt makes no sense here. It falls through to the check for special teams, which refuses it.
  if (fAwaits(seat, Kphase::Conversion) && call != Kcall::Punt) {
    state.fTwoPoints = call == Kcall::Play;
    // With the down still at 4, beginCalls would ask for a special teams call instead of players.
    state.down = 1;
    state.yardline = 100 - (state.yardsToGo = kYardsTwoPoints);
    tell(News::Conversion, seat);
    state.fTwoPoints ? beginDown() : kick(Play::Kind::ExtraPoint, Rules::kPercentExtraPoint, kPointsExtra);
    return true;
  }
  int32_t band = Rules::bandOfFieldGoal(state.yardline);
  // A negative band means no field goal from this spot. The check must stay ahead of the use of
  // the band as an index.
  if (!fAwaits(seat, Kphase::SpecialTeams) || (call == Kcall::Kick && band < 0)) return false;
  if (call == Kcall::Play) begin(Kphase::Playbook, true, true);
  if (call == Kcall::Punt) punt();
  if (call == Kcall::Kick) kick(Play::Kind::FieldGoal, StaticSettings::FIELD_GOAL_PERCENTAGES[band], kPointsFieldGoal);
  return true;
}

bool Match::take(Forced what) {
  // An outcome that doesn't fit stays in place for a later play. One that fits is used up.
  if (forced != what) return false;
  forced.reset();
  return true;
}

void Match::clash() {
  using namespace matchFootball_cpp;
  Play& play = state.play;
  // Worked out again, as an effect may have swapped a player since the reveal.
  play.seatMatchUp = seatWinningMatchUp();
  for (int seat : {0, 1}) {
    Play::Side& side = play.sides[seat];
    side.total = set[side.idPlayer].value + side.bonusPower + (play.seatMatchUp == seat ? Rules::kMatchUpBonus : 0);
    // The discards must come before the ball can change hands, since pile picks the offence or
    // defence cards by possession.
    pile(seat).discards.push_back(side.idPlayer);
    if (side.idPower) pile(seat).discards.push_back(side.idPower);
  }
  play.roll = 1 + below(6);
  play.yards = Rules::yardsOf(play.margin(), play.roll);
  // The flag is cleared as it is read, so it holds for one play. A try costs no time, has no
  // turnovers or penalties, and needs 2 yards.
  if (std::exchange(state.fTwoPoints, false)) {
    bool fGood = take(Forced::Good) || (!take(Forced::Miss) && play.yards >= kYardsTwoPoints);
    play.kind = Play::Kind::TwoPoints;
    play.result = fGood ? Result::Good : Result::NoGood;
    play.yards = std::min(play.yards, kYardsTwoPoints);
    if (fGood) state.sides[play.seatOffense].score += kPointsTwo;
    kickOffTo(otherSeat(play.seatOffense));
    return showResult(false);
  }
  if (play.fDefensiveBigPlay() && play.roll == 1) play.result = Result::Turnover;
  // A penalty comes in one of 25 clashes on average, and replaces a turnover. The lesson has none.
  if (!m_options.fLesson && below(kClashesPerPenalty) == 0) play.result = Result::Penalty;
  force(play);
  moveBall(play);
  showResult(true);
}

void Match::force(Play& play) {
  using namespace matchFootball_cpp;
  // Good and Miss are kept for a kick or a try for two points.
  if (!forced || forced == Forced::Good || forced == Forced::Miss) return;
  // Without a forced turnover or penalty the result goes back to plain, so chance can't spoil a
  // forced touchdown.
  play.result = take(Forced::Turnover) ? Result::Turnover : take(Forced::Penalty) ? Result::Penalty : Result::Plain;
  if (take(Forced::Touchdown)) play.yards = 100;
  if (take(Forced::Safety)) play.yards = -100;
  if (take(Forced::BigPlay)) {
    // The bonus and the total grow together, so the total remains the sum of its parts. The yards
    // follow from the new margin and the same roll.
    play.sides[play.seatOffense].bonusPower += Rules::kBigPlayMargin - play.margin();
    play.sides[play.seatOffense].total += Rules::kBigPlayMargin - play.margin();
    play.yards = Rules::yardsOf(play.margin(), play.roll);
  }
}

void Match::moveBall(Play& play) {
  using namespace matchFootball_cpp;
  MatchState::Side &offense = state.sides[play.seatOffense], &defense = state.sides[otherSeat(play.seatOffense)];
  bool fPenalty = play.result == Result::Penalty;
  if (fPenalty) play.yards = below(2) ? kYardsPenalty : -kYardsPenalty;
  if (play.result == Result::Turnover) play.yards = 0;
  // A penalty can't lead to a score.
  state.yardline = std::clamp(play.yardline + play.yards, fPenalty ? 1 : 0, fPenalty ? 99 : 100);
  // Counts only the yards on the field: a gain of 10 from the 97 becomes 3.
  play.yards = state.yardline - play.yardline;
  state.yardsToGo -= play.yards;
  state.fKickoff = false;
  if (!fPenalty) offense.yards += play.yards;

  if (play.result == Result::Turnover) {
    ++offense.cturnover;
    // What is the 30 for one side is the 70 for the other.
    handOver(100 - state.yardline);
  } else if (state.yardline == 100) {
    play.result = Result::Touchdown;
    // Possession stays with the scorer, who has the conversion next.
    offense.score += kPointsTouchdown;
    ++offense.ctouchdown;
  } else if (state.yardline == 0) {
    play.result = Result::Safety;
    // The defence gets both the points and the ball.
    defense.score += kPointsSafety;
    kickOffTo(otherSeat(play.seatOffense));
  } else if (state.yardsToGo <= 0) {
    // A penalty can bring a new first down too, but is still shown as a penalty.
    if (!fPenalty) play.result = Result::FirstDown;
    state.down = 1;
    // Near the goal there is less to go: 6 yards from the 94.
    state.yardsToGo = std::min(Rules::kYardsFirstDown, 100 - state.yardline);
  } else if (!fPenalty && ++state.down > 4) {
    play.result = Result::OnDowns;
    handOver(100 - state.yardline);
  }
}

void Match::punt() {
  using namespace matchFootball_cpp;
  constexpr auto& weights = StaticSettings::PUNT_PERCENTAGES;
  // Picks a step by weight. With weights 20, 50 and 30, a draw of 60 loses 20, and the remaining
  // 40 is below 50, so the step is 1.
  double drawn = below(int32_t(std::accumulate(weights.begin(), weights.end(), 0.)));
  int32_t step = 0;
  while (drawn >= weights[step]) drawn -= weights[step++];
  Play& play = state.play;
  play.kind = Play::Kind::Punt;
  play.yards = Rules::kYardsPuntLeast + step * Rules::kYardsPuntStep;
  // A punt of 45 from the 40 leaves 15, the receiver's own yard line. From the 60 it gives -5, a
  // touchback.
  int32_t yardsToGoal = 100 - play.yardline - play.yards;
  if (yardsToGoal <= 0) play.result = Result::Touchback;
  handOver(yardsToGoal > 0 ? yardsToGoal : kYardlineTouchback);
  showResult(true);
}

void Match::kick(Play::Kind kind, double percent, int32_t points) {
  using namespace matchFootball_cpp;
  // Draws in tenths of a percent, so 94.5 means 945 chances in 1000.
  bool fGood = take(Forced::Good) || (!take(Forced::Miss) && below(1000) < percent * 10);
  int seat = state.possession;
  state.play = {.kind = kind,
                .result = fGood ? Result::Good : Result::NoGood,
                .seatOffense = seat,
                .yardline = state.yardline,
                .yards = 100 - state.yardline};
  if (fGood) state.sides[seat].score += points;
  bool fFieldGoal = kind == Play::Kind::FieldGoal;
  // After a missed field goal the other side starts at the spot, but no nearer to its goal than
  // the 20: a miss from the 70 gives the 30, one from the 90 the 20.
  fGood || !fFieldGoal ? kickOffTo(otherSeat(seat)) : handOver(std::max(100 - state.yardline, kYardlineTouchback));
  showResult(fFieldGoal);
}

// Gives the ball to the other side, at this yard line of theirs.
void Match::handOver(int32_t yardline) {
  state.possession = otherSeat(state.possession);
  state.yardline = yardline;
  state.down = 1;
  state.yardsToGo = std::min(Rules::kYardsFirstDown, 100 - yardline);
}

void Match::kickOffTo(int seat) {
  handOver(matchFootball_cpp::kYardlineKickoff);
  // Set after handOver, which has just switched the possession.
  state.possession = seat;
  state.fKickoff = true;
}

void Match::showResult(bool fTakesTime) {
  // A play begun with 10 seconds left is still played in full. The clock then stops at 0.
  if (fTakesTime) state.secondsLeft = std::max(state.secondsLeft - matchFootball_cpp::kSecondsPlay, 0);
  begin(Kphase::Result, false, false);
}

// Ends the match. There is never a draw: with equal points more yards win, and after that the first seat.
void Match::finish() {
  const auto& [first, second] = state.sides;
  state.reason = first.score == second.score ? Kreason::Yards : Kreason::Points;
  // Pairs compare points first, then yards: 14 points with 200 yards beat 14 with 180.
  state.winner = std::pair(first.score, first.yards) >= std::pair(second.score, second.yards) ? 0 : 1;
  begin(Kphase::GameOver, false, false);
}

void Match::forfeit(int seat, Kreason reason) {
  // The first outcome stands, so giving up after the end changes nothing.
  if (state.phase == Kphase::GameOver) return;
  state.winner = otherSeat(seat);
  state.reason = reason;
  begin(Kphase::GameOver, false, false);
}

}  // namespace brannock
