/*
 * Simulates a football game play by play, with the down, distance, spot, score and clock deciding
 * what is tried next. Each turn of the loop chooses a play, lets it change the state through
 * gain(), scoreFor() and endDrive(), runs the clock and only then tells the play, because the told
 * play copies the state. The side with the ball stays the same from a touchdown to its try, even
 * when the defence scored. A tied game goes on past the fourth quarter until a score decides it.
 */
#include <algorithm>
#include <utility>

#include "standin/sports/Dealing.h"

namespace standin::sports {

namespace football_cpp {

constexpr int32_t kMsPlay = 15'000, kMsHalfTime = 60'000;
constexpr int32_t kSecondsQuarter = 900;
// Spots are yards from the goal of the side with the ball, so a spot turns into kField minus
// itself when the ball changes sides.
constexpr int32_t kField = 100, kSpotAfterKickoff = 25, kTouchback = 20;

class Gridiron : Referee {
 public:
  explicit Gridiron(const Deal& deal);
  Script playOut();

 private:
  struct Eleven {
    // `defence` is the athlete listed as "DST", who is credited for what the whole defence does.
    const Athlete *passer = nullptr, *kicker = nullptr, *defence = nullptr;
    Pool runners, receivers, defenders;
  };

  Eleven& offence() { return m_eleven[state.side]; }
  Eleven& defence() { return m_eleven[other(state.side)]; }
  // How much better an athlete is than the defence against which he plays.
  double advantage(const Athlete* athlete) { return edge(athlete) - 0.6 * (edge(defence().defence) - 0.1); }

  Play nextPlay();
  Play run();
  Play pass();
  Play sack();
  Play takeaway(PlayKind kind, const Athlete* loser, int32_t yardsDownfield);
  Play punt();
  Play fieldGoal();
  Play tryAfterTouchdown();
  // Sets the yards of a play, as far as the field has room for them.
  void gain(Play& play, int32_t yards);
  void scoreFor(Play& play, Side side, int32_t points);
  void endDrive(Play& play, DriveEnd driveEnd, Side sideNext, int32_t spot);
  void runClock(Play& play);

  Eleven m_eleven[2];
  Side m_sideScored = kAway;  // the side that has scored the touchdown, and has the next try
};

Gridiron::Gridiron(const Deal& deal) : Referee(deal) {
  for (Side side : {kAway, kHome}) {
    Eleven& eleven = m_eleven[side];
    int32_t cback = 0;
    for (const Athlete* athlete : deal.available[side]) {
      std::string_view position = athlete->position;
      // This draw is made for each athlete, whether his share is used or not. Making it only in
      // some branches would shift the numbers that all later draws get.
      double share = (0.5 + athlete->skill) * form(0.95);
      if (position == "QB") {
        // Only the first quarterback plays; the others aren't credited with a game either.
        if (eleven.passer) continue;
        eleven.runners.add(eleven.passer = athlete, 0.4);
      } else if (position == "RB") {
        eleven.runners.add(athlete, share * (cback++ == 0 ? 2 : 1.1));
        eleven.receivers.add(athlete, share * 0.4);
      } else if (position == "WR" || position == "TE") {
        eleven.receivers.add(athlete, share * (position == "WR" ? 1.1 : 0.75));
      } else if (position == "K") {
        eleven.kicker = athlete;
      } else if (position == "DST") {
        credit(eleven.defence = athlete, Stat::Defenses);
      } else {
        eleven.defenders.add(athlete, share);
      }
      credit(athlete, Stat::Games);
    }
  }
  state.clock = kSecondsQuarter;
  state.passer = offence().passer;
  start();
}

Script Gridiron::playOut() {
  while (!state.fOver) {
    // The flag lasts for the half-time play alone, and makes the play after it come later.
    bool fAfterHalfTime = std::exchange(state.fHalfTime, false);
    Play play = nextPlay();
    runClock(play);
    tell(play, fAfterHalfTime ? kMsHalfTime : kMsPlay);
    // The clock has moved the state on to the third quarter, while the play still has the period
    // in which it began.
    if (play.period != 2 || state.period != 3) continue;
    state.fHalfTime = true;
    play = begin(PlayKind::HalfTime);
    tell(play, kMsPlay);
  }
  return std::move(script);
}

Play Gridiron::nextPlay() {
  if (state.fTry) return tryAfterTouchdown();
  int32_t behind = state.score[other(state.side)] - state.score[state.side];
  // Three points wouldn't even the score here, so field goals and punts are both ruled out.
  bool fNeedsTouchdown = state.period == 4 && state.clock < 240 && behind > 3;
  bool fLastChance = state.period % 2 == 0 && state.clock < 25;
  // From spot 63 the kick is 100 - 63 + 17 = 54 yards long, which succeeds with a chance of 0.653
  // if the kicker's edge is 0.
  bool fInRange = state.spot >= 63;
  if (fLastChance && fInRange && !fNeedsTouchdown) return fieldGoal();
  if (state.down == 4 && !fNeedsTouchdown && !(state.distance == 1 && state.spot > 45)) {
    return fInRange ? fieldGoal() : punt();
  }
  return dice.chance(state.distance <= 2 ? 0.65 : state.down == 3 || fNeedsTouchdown ? 0.15 : 0.47) ? run() : pass();
}

Play Gridiron::run() {
  const Athlete* runner = offence().runners.draw(dice);
  credit(runner, Stat::Rushes);
  if (dice.chance(0.018)) return takeaway(PlayKind::Fumble, runner, 0);
  Play play = begin(PlayKind::Run, runner);
  int32_t yards = dice.chance(0.09 + 0.07 * advantage(runner)) ? dice.between(9, 30) : dice.between(-1, 7);
  // A run can't be pushed back beyond spot 1, so it never ends in a safety: from there, a draw of
  // -1 becomes 0. The yards are credited afterwards, since gain() cuts them at the goal line.
  gain(play, std::max(yards, 1 - state.spot));
  credit(runner, Stat::RushingYards, play.yards);
  if (play.fTouchdown()) credit(runner, Stat::Touchdowns);
  return play;
}

Play Gridiron::pass() {
  const Athlete* passer = offence().passer;
  // A sack is decided before the attempt is credited, so it doesn't count as one, whereas an
  // interception does.
  if (dice.chance(0.062 - 0.03 * advantage(passer))) return sack();
  credit(passer, Stat::Attempts);
  if (dice.chance(0.026 - 0.015 * advantage(passer))) return takeaway(PlayKind::Interception, passer, 12);
  const Athlete* receiver = offence().receivers.draw(dice);
  bool fCaught = dice.chance(0.62 + 0.12 * advantage(passer) + 0.06 * edge(receiver));
  Play play = begin(fCaught ? PlayKind::Pass : PlayKind::Incomplete, passer, receiver);
  // An incomplete pass goes through gain() too, because it uses up a down.
  gain(play, !fCaught ? 0 : dice.chance(0.155) ? dice.between(18, 48) : dice.between(2, 15));
  if (!fCaught) return play;
  credit(passer, Stat::Completions);
  credit(passer, Stat::PassingYards, play.yards);
  credit(receiver, Stat::Catches);
  credit(receiver, Stat::ReceivingYards, play.yards);
  if (play.fTouchdown()) credit(passer, Stat::TouchdownsThrown), credit(receiver, Stat::Touchdowns);
  return play;
}

Play Gridiron::sack() {
  Play play = begin(PlayKind::Sack, offence().passer, defence().defenders.draw(dice));
  credit(play.other, Stat::Sacks);
  credit(defence().defence, Stat::Sacks);
  int32_t loss = dice.between(3, 10);
  // A loss that reaches the goal line is a safety: at spot 5, losing 4 yards leaves spot 1, but
  // losing 5 gives the defence two points and the ball.
  if (loss < state.spot) return gain(play, -loss), play;
  play.kind = PlayKind::Safety;
  scoreFor(play, other(play.side), 2);
  endDrive(play, DriveEnd::DefenceScores, other(play.side), 35);
  return play;
}

Play Gridiron::takeaway(PlayKind kind, const Athlete* loser, int32_t yardsDownfield) {
  Play play = begin(kind, loser, defence().defenders.draw(dice));
  credit(loser, kind == PlayKind::Fumble ? Stat::FumblesLost : Stat::InterceptionsThrown);
  bool fReturned = dice.chance(0.1);
  for (const Athlete* taker : {play.other, defence().defence}) {
    credit(taker, Stat::Takeaways);
    if (fReturned) credit(taker, Stat::Touchdowns);
  }
  // This is the spot as the new side sees it. An interception 12 yards beyond spot 30 gives 58;
  // one beyond spot 90 gives -2, and so a touchback.
  int32_t spot = kField - state.spot - yardsDownfield;
  if (fReturned) {
    scoreFor(play, other(play.side), 6);
  } else {
    endDrive(play, DriveEnd::Turnover, other(play.side), spot > 0 ? spot : kTouchback);
  }
  return play;
}

Play Gridiron::punt() {
  Play play = begin(PlayKind::Punt, offence().kicker);
  // The goal line cuts the punt short: from spot 60, a draw of 45 becomes 40, and the other side
  // starts at its 20.
  play.yards = std::min(dice.between(32, 52), kField - state.spot);
  int32_t spot = kField - state.spot - play.yards;
  endDrive(play, DriveEnd::Punt, other(play.side), spot > 0 ? spot : kTouchback);
  return play;
}

Play Gridiron::fieldGoal() {
  constexpr int32_t kHolderAndEndZone = 17;
  Play play = begin(PlayKind::FieldGoal, offence().kicker);
  play.yards = kField - state.spot + kHolderAndEndZone;
  if (dice.chance(1.22 - 0.0105 * play.yards + 0.12 * edge(play.athlete))) {
    credit(play.athlete, Stat::FieldGoals);
    scoreFor(play, play.side, 3);
    endDrive(play, DriveEnd::FieldGoal, other(play.side), kSpotAfterKickoff);
  } else {
    play.kind = PlayKind::MissedFieldGoal;
    // A miss from spot 70 gives the other side the ball at 37, and one from close by at its 20 at
    // least.
    endDrive(play, DriveEnd::MissedFieldGoal, other(play.side), std::max(kTouchback, kField - state.spot + 7));
  }
  return play;
}

// The try after a touchdown. It belongs to the drive of the touchdown, even if that was scored by the defence.
Play Gridiron::tryAfterTouchdown() {
  Side side = m_sideScored;
  Eleven& eleven = m_eleven[side];
  Play play = begin(PlayKind::ExtraPoint, eleven.kicker);
  if (dice.chance(0.08)) {
    // The play is begun anew, because the passer and a receiver take the kicker's place.
    play = begin(dice.chance(0.48) ? PlayKind::Conversion : PlayKind::MissedConversion, eleven.passer,
                 eleven.receivers.draw(dice));
    if (play.kind == PlayKind::Conversion) scoreFor(play, side, 2);
  } else if (dice.chance(0.95)) {
    credit(eleven.kicker, Stat::ExtraPoints);
    scoreFor(play, side, 1);
  } else {
    play.kind = PlayKind::MissedExtraPoint;
  }
  state.fTry = false;
  // The side that scored gives up the ball, so after a return by the defence the same offence gets
  // it again.
  endDrive(play, side == play.side ? DriveEnd::Touchdown : DriveEnd::DefenceScores, other(side), kSpotAfterKickoff);
  return play;
}

void Gridiron::gain(Play& play, int32_t yards) {
  play.yards = std::min(yards, kField - state.spot);
  state.spot += play.yards;
  state.distance -= play.yards;
  if (state.spot == kField) {
    scoreFor(play, play.side, 6);
  } else if (state.distance <= 0) {
    play.fFirstDown = true;
    state.down = 1;
    // Close to the goal there is no room for ten yards: at spot 94 the distance is 6.
    state.distance = std::min(10, kField - state.spot);
  } else if (++state.down > 4) {
    endDrive(play, DriveEnd::Downs, other(play.side), kField - state.spot);
  }
}

void Gridiron::scoreFor(Play& play, Side side, int32_t points) {
  score(play, side, points);
  credit(m_eleven[other(side)].defence, Stat::PointsAllowed, points);
  // A touchdown is the only score worth 6 at once, so the number alone identifies it.
  if (points != 6) return;
  m_sideScored = side;
  state.fTry = true;
  state.down = 1;
  state.distance = 2;
  // The side with the ball hasn't changed yet, so a try by the defence is at spot 2 instead of 98.
  state.spot = side == state.side ? kField - 2 : 2;
}

void Gridiron::endDrive(Play& play, DriveEnd driveEnd, Side sideNext, int32_t spot) {
  // A play that ends its drive as a half runs out comes here twice. The first reason stays, and
  // counting from the play's drive instead of the state's keeps the number from rising by two.
  if (play.driveEnd == DriveEnd::None) play.driveEnd = driveEnd;
  state.drive = play.drive + 1;
  state.side = sideNext;
  // offence() depends on the side, which therefore has to be set first.
  state.passer = offence().passer;
  state.spot = spot;
  state.down = 1;
  state.distance = std::min(10, kField - spot);
}

// Lets the clock run. A quarter doesn't end between a touchdown and its try. In overtime, the first score wins.
void Gridiron::runClock(Play& play) {
  bool fClockRuns = play.kind == PlayKind::Run || play.kind == PlayKind::Pass || play.kind == PlayKind::Sack;
  state.clock = std::max(0, state.clock - (fClockRuns ? dice.between(26, 42) : dice.between(3, 8)));
  if (state.fTry) return;
  if (!fTied() && (state.period > 4 || (state.period == 4 && state.clock == 0))) {
    if (play.driveEnd == DriveEnd::None) play.driveEnd = DriveEnd::Clock;
    state.fOver = true;
    // The play may have ended its drive and moved the state on to another, which won't be played.
    state.drive = play.drive;
  } else if (state.clock == 0) {
    // The home side gets the ball after the second and fourth quarters. After other periods, the
    // ball stays where the last play left it.
    if (state.period == 2 || state.period == 4) endDrive(play, DriveEnd::Clock, kHome, kSpotAfterKickoff);
    ++state.period;
    state.clock = kSecondsQuarter;
  }
}

}  // namespace football_cpp

Script playFootball(const Deal& deal) {
  return football_cpp::Gridiron(deal).playOut();
}

}  // namespace standin::sports
