/*
 * Draws athletes by weight, and keeps the state and script on which the rules of a sport build. A
 * play is begun, scored and credited, and then told, which fixes its time, copies the state into
 * it and moves the count on. In a replay, the dice are swapped once the kept plays have been
 * repeated.
 */
#include "standin/sports/Dealing.h"

namespace standin::sports {

void Pool::add(const Athlete* athlete, double weight) {
  m_rgathlete[m_count] = athlete;
  m_rgweightUpTo[m_count] = weight + (m_count > 0 ? m_rgweightUpTo[m_count - 1] : 0);
  ++m_count;
}

const Athlete* Pool::draw(Dice& dice) const {
  // Weights 2, 1 and 1 are stored as 2, 3 and 4, so a fraction of 0.6 gives 2.4 and the second
  // athlete. The pool mustn't be empty.
  double weight = dice.fraction() * m_rgweightUpTo[m_count - 1];
  int i = 0;
  while (i < m_count - 1 && weight >= m_rgweightUpTo[i]) ++i;
  return m_rgathlete[i];
}

Referee::Referee(const Deal& deal) : deal(deal), dice(deal.dice) {}

void Referee::start() {
  constexpr std::size_t kPlaysOfALongGame = 250;
  script.first = state;
  script.plays.reserve(kPlaysOfALongGame);
  // Forms drawn before this call stay the same in a replay from the start.
  if (deal.cplayKept == 0) dice = deal.diceAfter;
}

Play Referee::begin(PlayKind kind, const Athlete* athlete, const Athlete* other) const {
  return {.kind = kind,
          .athlete = athlete,
          .other = other,
          .period = state.period,
          .drive = state.drive,
          .side = state.side};
}

void Referee::credit(const Athlete* athlete, Stat stat, int32_t count) {
  // The callers' arguments still roll the dice in a replay, which keeps it in step.
  if (deal.cplayKept == SIZE_MAX) script.credits.push_back({athlete, stat, int16_t(count), int32_t(m_cplay)});
}

void Referee::score(Play& play, Side side, int32_t points) {
  play.points[side] += points;
  state.score[side] += points;
}

void Referee::tell(Play& play, int32_t msSinceLast) {
  play.ms = m_ms += msSinceLast;
  play.after = state;
  script.plays.push_back(play);
  if (++m_cplay == deal.cplayKept) dice = deal.diceAfter;
}

double Referee::form(double most) {
  return 1 + most * (2 * dice.fraction() - 1);
}

double Referee::edge(const Athlete* athlete) const {
  constexpr double kAverageSkill = 0.55, kHomeGround = 0.04;
  return athlete->skill - kAverageSkill + (athlete->team == deal.teams[kHome] ? kHomeGround : -kHomeGround);
}

}  // namespace standin::sports
