/*
 * Plays a whole baseball game by dice, one at-bat after another, and returns it as a script. For
 * each at-bat an outcome is drawn from a table, weighted by the skill of batter and pitcher, and
 * then applied to bases, outs, score and statistics. The state, dice and script belong to the
 * Referee, while the benches keep the batting order and the pitchers' stamina. All chance comes
 * from the same dice, so adding or moving a throw changes the rest of the game.
 */
#include <utility>

#include "standin/sports/Dealing.h"

namespace standin::sports {

namespace baseball_cpp {

constexpr int32_t kMsPlay = 15'000;
constexpr int32_t kInnings = 9, kBatters = 9;

// A result of an at-bat, and how many of 100 batters have it. Skill changes the number of those who reach a base.
struct Outcome {
  PlayKind kind;
  double share;
  bool fReaches;
};
// The shares add up to 100, and 31.5 of them depend on skill. An error isn't among those, though
// it brings the batter to first base.
constexpr Outcome kOutcomes[] = {
    {PlayKind::Walk, 9, true},     {PlayKind::Single, 14.5, true},   {PlayKind::Double, 4.5, true},
    {PlayKind::Triple, 0.5, true}, {PlayKind::HomeRun, 3, true},     {PlayKind::Error, 1.5, false},
    {PlayKind::Strikeout, 22},     {PlayKind::GroundOut, 23, false}, {PlayKind::FlyOut, 22, false},
};

class Umpire : Referee {
 public:
  explicit Umpire(const Deal& deal);
  Script playOut();

 private:
  struct Bench {
    const Athlete* batters[kBatters];
    // Grows through the whole game and is reduced by kBatters on use, so the order goes on where
    // the last inning stopped.
    int32_t ibatter = 0;
    // There is room for two relief pitchers, so a side may bring no more.
    const Athlete* pitchers[3];  // the starting pitcher, and then the relief pitchers
    int32_t cpitcher = 0, ipitcher = 0;
    int32_t stamina = 0;  // of the present pitcher: a batter costs one, and each run two more
  };

  PlayKind drawOutcome();
  void atBat();
  void makeOut(Play& play);
  void walk(Play& play);
  void advance(Play& play, int32_t cbase);
  void bringHome(Play& play, const Athlete* runner);
  void nextHalf();
  void callNextBatter();

  Bench m_bench[2];
};

Umpire::Umpire(const Deal& deal) : Referee(deal) {
  for (Side side : {kAway, kHome}) {
    Bench& bench = m_bench[side];
    bench.pitchers[bench.cpitcher++] = deal.startingPitcher[side];
    bench.stamina = dice.between(27, 33);
    credit(bench.pitchers[0], Stat::Games);
    int32_t cbatter = 0;
    for (const Athlete* athlete : deal.available[side]) {
      if (athlete->position == "RP") {
        // Not credited with a game yet: that happens in callNextBatter, if he is called in.
        bench.pitchers[bench.cpitcher++] = athlete;
      } else if (athlete->position != "SP" && cbatter < kBatters) {
        credit(bench.batters[cbatter++] = athlete, Stat::Games);
      }
    }
  }
  // Before start, so that the game opens with a batter and a pitcher in place.
  callNextBatter();
  start();
}

Script Umpire::playOut() {
  while (!state.fOver) state.outs == 3 ? nextHalf() : atBat();
  // The Umpire has no use for the script after this, as it plays a single game.
  return std::move(script);
}

PlayKind Umpire::drawOutcome() {
  // If the batter's edge is 0.2 higher, luck is 1.09. The 31.5 then become 34.3 of a total of
  // 102.8, a chance of 33.4%.
  double luck = 1 + 0.45 * (edge(state.batter) - edge(state.pitcher));
  double total = 0;
  for (const Outcome& outcome : kOutcomes) total += outcome.share * (outcome.fReaches ? luck : 1);
  double drawn = dice.fraction() * total;
  for (const Outcome& outcome : kOutcomes) {
    if ((drawn -= outcome.share * (outcome.fReaches ? luck : 1)) < 0) return outcome.kind;
  }
  // Reached if rounding leaves a tiny rest after the last outcome.
  return PlayKind::FlyOut;
}

void Umpire::atBat() {
  Play play = begin(drawOutcome(), state.batter, state.pitcher);
  if (play.kind == PlayKind::Walk) {
    walk(play);
  } else if (play.fHit()) {
    // Counts on PlayKind listing single, double, triple and home run in this order: 1 to 4 bases.
    int32_t cbase = 1 + int32_t(play.kind) - int32_t(PlayKind::Single);
    ++state.hits[state.side];
    credit(play.athlete, Stat::Hits);
    credit(play.athlete, Stat::Bases, cbase);
    credit(play.other, Stat::HitsAllowed);
    if (play.kind == PlayKind::HomeRun) credit(play.athlete, Stat::HomeRuns);
    advance(play, cbase);
  } else if (play.kind == PlayKind::Error) {
    ++state.errors[other(state.side)];
    advance(play, 1);
  } else {
    makeOut(play);
  }
  if (play.kind != PlayKind::Walk) credit(play.athlete, Stat::AtBats);

  if (state.period >= kInnings) {
    bool fHomeLeads = state.score[kHome] > state.score[kAway];
    // The home side wins as soon as it leads while batting. If it already leads after the
    // visitors' third out, it needn't bat again. A tie goes on into further innings.
    state.fOver = state.side == kHome ? fHomeLeads || (state.outs == 3 && !fTied()) : fHomeLeads && state.outs == 3;
  }
  ++m_bench[state.side].ibatter;
  // A home run with full bases brings 4 runs and so costs the pitcher 9.
  m_bench[other(state.side)].stamina -= 1 + 2 * play.points[state.side];
  // After the third out nextHalf does this, once the sides have changed.
  if (state.outs < 3 && !state.fOver) callNextBatter();
  tell(play, kMsPlay);
}

void Umpire::makeOut(Play& play) {
  const Athlete** bases = state.bases;
  int32_t outs = 1;
  if (play.kind == PlayKind::Strikeout) credit(play.other, Stat::Strikeouts);
  // Needs a runner on first base and at most one out, so outs can't exceed 3.
  if (play.kind == PlayKind::GroundOut && bases[0] && state.outs < 2 && dice.chance(0.45)) {
    play.kind = PlayKind::DoublePlay;
    bases[0] = nullptr;
    outs = 2;
  }
  state.outs += outs;
  credit(play.other, Stat::Outs, outs);
  if (state.outs == 3) {
    // The third out ends the half at once: nobody scores on it, and the next side finds empty
    // bases.
    bases[0] = bases[1] = bases[2] = nullptr;
  } else if (play.kind != PlayKind::Strikeout && dice.chance(0.5)) {
    // On a ground ball all runners advance, and on a fly ball only the one from third base.
    if (bases[2]) bringHome(play, std::exchange(bases[2], nullptr));
    if (play.kind == PlayKind::FlyOut) return;
    // Works from the inside out: first base is emptied, its runner takes second, and the one from
    // there takes third, which has just been cleared.
    bases[2] = std::exchange(bases[1], std::exchange(bases[0], nullptr));
  }
}

void Umpire::walk(Play& play) {
  credit(play.athlete, Stat::Walks);
  credit(play.other, Stat::WalksAllowed);
  const Athlete* forced = play.athlete;
  // Each one pushes the next until a base was free. With runners on first and third, the batter
  // takes first, the runner from there takes second, and third stays. With full bases the runner
  // from third is left over and scores.
  for (int ibase = 0; ibase < 3 && forced; ++ibase) forced = std::exchange(state.bases[ibase], forced);
  if (forced) bringHome(play, forced);
}

void Umpire::advance(Play& play, int32_t cbase) {
  // On a hit, runners sometimes take one base more than the batter. For an error no dice are
  // thrown.
  int32_t cbaseOfRunners = cbase + (play.fHit() && dice.chance(0.42));
  auto move = [&](const Athlete* runner, int32_t ibase) {
    if (ibase >= 3) return bringHome(play, runner);
    state.bases[ibase] = runner;
  };
  // From third base down, and the batter last, so that no runner is put on a base whose runner
  // hasn't moved yet.
  for (int32_t ibase = 2; ibase >= 0; --ibase) {
    if (state.bases[ibase]) move(std::exchange(state.bases[ibase], nullptr), ibase + cbaseOfRunners);
  }
  move(play.athlete, cbase - 1);
}

void Umpire::bringHome(Play& play, const Athlete* runner) {
  score(play, state.side, 1);
  credit(runner, Stat::Runs);
  credit(play.other, Stat::RunsAllowed);
  // By the rules of baseball, the batter gets no credit for runs on an error or a double play.
  if (play.kind != PlayKind::Error && play.kind != PlayKind::DoublePlay) credit(play.athlete, Stat::RunsBattedIn);
}

void Umpire::nextHalf() {
  // Must precede the change of sides: an inning is over when the home side has batted.
  if (state.side == kHome) ++state.period;
  state.side = other(state.side);
  state.outs = 0;
  callNextBatter();
  Play play = begin(PlayKind::NextHalf, state.batter, state.pitcher);
  tell(play, kMsPlay);
}

void Umpire::callNextBatter() {
  Bench &batting = m_bench[state.side], &fielding = m_bench[other(state.side)];
  // A tired pitcher is replaced before he faces the next batter. The last one stays, however tired
  // he is.
  if (fielding.stamina <= 0 && fielding.ipitcher + 1 < fielding.cpitcher) {
    credit(fielding.pitchers[++fielding.ipitcher], Stat::Games);
    fielding.stamina = 9;
  }
  state.batter = batting.batters[batting.ibatter % kBatters];
  state.pitcher = fielding.pitchers[fielding.ipitcher];
}

}  // namespace baseball_cpp

Script playBaseball(const Deal& deal) {
  return baseball_cpp::Umpire(deal).playOut();
}

}  // namespace standin::sports
