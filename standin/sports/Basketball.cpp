/*
 * Simulates a basketball game as a run of short plays. The constructor weights each available
 * athlete for several kinds of action and draws his form. The loop then takes a shooter from the
 * side with the ball, lets one draw choose between a lost ball, free throws and a shot, and writes
 * the play. Each outcome returns the side that has the ball next. The clock has to run before the
 * play is told, since the told play carries a copy of the state.
 */
#include "standin/sports/Dealing.h"

namespace standin::sports {

namespace basketball_cpp {

constexpr int32_t kMsPlay = 6'000;
constexpr int32_t kSecondsQuarter = 720, kSecondsOvertime = 300;

// How often athletes in this position do these things, compared with the others.
struct Habits {
  std::string_view position;
  double shots, rebounds, assists, steals, blocks;
};
constexpr Habits kHabits[] = {
    {"PG", 1.1, 0.5, 2.4, 1.4, 0.3}, {"SG", 1.2, 0.6, 1.0, 1.2, 0.4}, {"SF", 1.0, 0.9, 0.8, 1.0, 0.7},
    {"PF", 0.9, 1.4, 0.5, 0.7, 1.3}, {"C", 0.85, 1.8, 0.4, 0.6, 2.3},
};

class Court : Referee {
 public:
  explicit Court(const Deal& deal);
  Script playOut();

 private:
  struct Five {
    Pool shooters, rebounders, passers, stealers, blockers;
  };

  // These functions return the side that has the ball afterwards.
  Side loseBall(Play& play);
  Side freeThrows(Play& play);
  Side shoot(Play& play);
  void runClock();

  Five m_five[2];
};

Court::Court(const Deal& deal) : Referee(deal) {
  for (Side side : {kAway, kHome}) {
    // The first athlete in each run of equal positions is the starter and gets 1.6 times the
    // share, so the list must be grouped by position.
    std::string_view positionBefore;
    for (const Athlete* athlete : deal.available[side]) {
      // The position has to be in the table, since only a match ends the search.
      const Habits* habits = kHabits;
      while (habits->position != athlete->position) ++habits;
      bool fStarts = positionBefore != habits->position;
      positionBefore = habits->position;
      double share = (fStarts ? 1.6 : 1) * (0.6 + athlete->skill) * form(0.6);
      m_five[side].shooters.add(athlete, share * habits->shots);
      m_five[side].rebounders.add(athlete, share * habits->rebounds);
      m_five[side].passers.add(athlete, share * habits->assists);
      m_five[side].stealers.add(athlete, share * habits->steals);
      m_five[side].blockers.add(athlete, share * habits->blocks);
      credit(athlete, Stat::Games);
    }
  }
  state.clock = kSecondsQuarter;
  start();
}

Script Court::playOut() {
  while (!state.fOver) {
    // The play starts as a miss, so shoot() changes the kind only for a basket or a block.
    Play play = begin(PlayKind::Miss, m_five[state.side].shooters.draw(dice));
    double drawn = dice.fraction();
    state.side = drawn < 0.125 ? loseBall(play) : drawn < 0.225 ? freeThrows(play) : shoot(play);
    credit(play.athlete, Stat::Points, play.points[play.side]);
    runClock();
    tell(play, kMsPlay);
  }
  return std::move(script);
}

Side Court::loseBall(Play& play) {
  credit(play.athlete, Stat::Turnovers);
  play.kind = dice.chance(0.55) ? PlayKind::Steal : PlayKind::Turnover;
  if (play.kind == PlayKind::Steal) credit(play.other = m_five[other(play.side)].stealers.draw(dice), Stat::Steals);
  return other(play.side);
}

Side Court::freeThrows(Play& play) {
  play.kind = PlayKind::FreeThrows;
  // A hit is worth 1 and a miss 0, by conversion from the result of the draw.
  for (int i = 0; i < 2; ++i) score(play, play.side, dice.chance(0.76 + 0.2 * edge(play.athlete)));
  return other(play.side);
}

Side Court::shoot(Play& play) {
  bool fThree = dice.chance(0.3);
  if (dice.chance((fThree ? 0.355 : 0.495) + 0.12 * edge(play.athlete))) {
    play.kind = fThree ? PlayKind::Three : PlayKind::Two;
    score(play, play.side, fThree ? 3 : 2);
    const Athlete* passer = m_five[play.side].passers.draw(dice);
    // The shooter may be drawn as his own passer, and then nobody gets an assist.
    if (passer != play.athlete && dice.chance(0.66)) credit(play.other = passer, Stat::Assists);
    return other(play.side);
  }
  Side side = dice.chance(0.24) ? play.side : other(play.side);
  credit(play.other = m_five[side].rebounders.draw(dice), Stat::Rebounds);
  if (dice.chance(0.1)) {
    play.kind = PlayKind::Block;
    // The blocker takes the rebounder's place in the play, but the rebound stays credited.
    credit(play.other = m_five[other(play.side)].blockers.draw(dice), Stat::Blocks);
  }
  return side;
}

void Court::runClock() {
  state.clock -= dice.between(5, 21);
  if (state.clock > 0) return;
  state.fOver = state.period >= 4 && !fTied();
  // Seconds below zero are dropped, not taken from the next period. A tie after the fourth quarter
  // leads to period 5, with 300 seconds instead of 720.
  state.clock = state.fOver ? 0 : ++state.period > 4 ? kSecondsOvertime : kSecondsQuarter;
}

}  // namespace basketball_cpp

Script playBasketball(const Deal& deal) {
  return basketball_cpp::Court(deal).playOut();
}

}  // namespace standin::sports
