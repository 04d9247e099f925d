/*
 * Picks a move for one seat of a match in one of three ways: by weighing the cards, at random, or
 * as a plain default. Each way switches on the phase of the match and hands its choice to the
 * Match, which may refuse it. The weighing builds on playersOf, which puts the best player first,
 * and on leadOf, which compares a card with the opponent's set player.
 */
#include "standin/brannock/Coach.h"

#include <algorithm>

namespace standin::football {
namespace coach_cpp {

// The player cards among these, the best first.
CardIds playersOf(const Match& match, CardIds cards) {
  std::erase_if(cards, [&](int32_t id) { return !match.set[id].fPlayer(); });
  std::stable_sort(cards.begin(), cards.end(),
                   [&](int32_t a, int32_t b) { return match.set[a].value > match.set[b].value; });
  return cards;
}

// Takes cards of value 3 or less from the weak end, so the result may be shorter than countMost,
// or empty. Values 7, 3, 2 with a countMost of 2 give 2 and 3, but 7, 5, 2 give the 2 alone.
CardIds weakestOf(const Match& match, const CardIds& cards, std::size_t countMost) {
  constexpr int32_t kWeak = 3;
  CardIds players = playersOf(match, cards), weakest;
  while (weakest.size() < countMost && !players.empty() && match.set[players.back()].value <= kWeak) {
    weakest.push_back(players.back());
    players.pop_back();
  }
  return weakest;
}

// By how much this player would beat the one whom the opponent has set.
int32_t leadOf(const Match& match, int seat, int32_t id) {
  const CardData &mine = match.set[id], &theirs = match.set[match.state.play.sides[otherSeat(seat)].idPlayer];
  // 1 if this position beats the other, -1 if it is beaten, 0 if neither or both. A 6 against a 4
  // that beats it leads by 2 - kMatchUpBonus.
  int32_t matchUp = int(fBeats(mine.position, theirs.position)) - int(fBeats(theirs.position, mine.position));
  return mine.value - theirs.value + matchUp * Rules::kMatchUpBonus;
}

int32_t bestAnswerOf(const Match& match, int seat, const CardIds& players) {
  return *std::ranges::max_element(players, {}, [&](int32_t id) { return leadOf(match, seat, id); });
}

// How much a power would add to the value now.
int32_t gainOf(const Match& match, int seat, const CardData& card) {
  CardIds players = playersOf(match, match.hand(seat));
  int32_t idSet = match.state.play.sides[seat].idPlayer;
  // The cases below need a player in the hand: players[0] and the maximum in bestAnswerOf don't
  // exist for an empty list.
  if (players.empty()) return card.value;
  switch (card.power) {
    case Kpower::DiscardForFV:
      return 2 * int32_t(weakestOf(match, players, 2).size());
    case Kpower::RevealPositionsForFV:
      return 2 * int32_t(std::ranges::count(players, match.set[idSet].position,
                                            [&](int32_t id) { return match.set[id].position; }));
    case Kpower::RevealAndSetPlayerForFV:
      // Counts half of the best player's value, rounded up: 7 gives 4, and 6 gives 3.
      return card.value + (match.set[players[0]].value + 1) / 2;
    case Kpower::SwapSetPlayer:
      return leadOf(match, seat, bestAnswerOf(match, seat, players)) - leadOf(match, seat, idSet);
    default:
      return card.value;
  }
}

// The power to play. Momentum is spent where it gains the most yards, and more readily if there is plenty of it.
int32_t choosePower(const Match& match, int seat) {
  const MatchState& state = match.state;
  int sign = state.possession == seat ? 1 : -1;
  int32_t lead = leadOf(match, seat, state.play.sides[seat].idPlayer), best = 0;
  // The yards that one momentum must bring. A power of cost 2 that gains 5 yards is worth 5 - 7 =
  // -2 on first down with little momentum, 5 - 3 = 2 from third down on, and 5 - 2 = 3 with a
  // momentum of 3 or more. A power must be worth more than 0 to be chosen; otherwise the result is
  // 0, no power.
  double worthOfMomentum = state.sides[seat].momentum >= 3 ? 1 : state.down >= 3 ? 1.5 : 3.5, worthBest = 0;
  for (int32_t id : match.hand(seat)) {
    if (!match.fAffords(seat, id)) continue;
    int32_t gain = gainOf(match, seat, match.set[id]);
    // yardsOf takes the lead of the offence. For the defence the sign is turned going in and again
    // coming out, so yards that it prevents count as its gain.
    double yards = sign * (Rules::yardsOf(sign * (lead + gain), 3) - Rules::yardsOf(sign * lead, 3));
    if (double worth = yards - worthOfMomentum * match.set[id].cost; worth > worthBest) worthBest = worth, best = id;
  }
  return best;
}

CardIds chooseCards(const Match& match, int seat) {
  const Effect& effect = match.effect(seat);
  CardIds players = playersOf(match, effect.cards);
  if (players.empty() || effect.cchoiceMost == 0) return {};
  switch (effect.power) {
    case Kpower::DiscardCards:
    case Kpower::DiscardForFV:
      return weakestOf(match, players, effect.cchoiceMost);
    case Kpower::RevealPositionsForFV:
      return players;
    case Kpower::SwapSetPlayer:
      return {bestAnswerOf(match, seat, players)};
    default:
      return {players[0]};
  }
}

Kcall chooseCall(const MatchState& state, int seat) {
  int32_t behind = state.sides[otherSeat(seat)].score - state.sides[seat].score;
  bool fLate = state.quarter == 4 && state.secondsLeft <= 120;
  if (state.phase == Kphase::Conversion) return fLate && (behind == 1 || behind == 2) ? Kcall::Play : Kcall::Kick;
  bool fInRange = Rules::bandOfFieldGoal(state.yardline) >= 0;
  // A field goal brings three points. Late in the match it is kicked at up to 2 behind, where it
  // gives the lead; at 3 it would merely tie, so the seat plays on. Out of range it plays on if it
  // trails at all.
  if (fLate && behind > (fInRange ? 2 : 0)) return Kcall::Play;
  if (state.yardsToGo <= 3 && state.yardline >= 40 && !fLate) return Kcall::Play;
  return fInRange ? Kcall::Kick : Kcall::Punt;
}

CardIds someOf(CardIds cards, int32_t countMost, Random& random) {
  random.shuffle(cards);
  // nextIntRange excludes its bound, hence the 1: with five cards and a countMost of 3 it gets 4
  // and returns 0 to 3, so both none and the full number can come out.
  cards.resize(random.nextIntRange(std::min(countMost, int32_t(cards.size())) + 1));
  return cards;
}

}  // namespace coach_cpp

void moveThoughtfully(Match& match, int seat, Random& random) {
  using namespace coach_cpp;
  switch (match.state.phase) {
    case Kphase::Mulligan:
      return void(match.mulligan(seat, weakestOf(match, match.hand(seat), Rules::kHand)));
    case Kphase::Playbook: {
      // The best player isn't always chosen, since the opponent could predict that.
      CardIds players = playersOf(match, match.hand(seat));
      // The size is tested first, so players[1] isn't asked for if the hand has a single player.
      return void(match.setPlayer(seat, players[players.size() > 1 && random.nextIntRange(4) == 0]));
    }
    case Kphase::Action:
      return void(match.playPower(seat, choosePower(match, seat)));
    case Kphase::Effect:
      return void(match.chooseForEffect(seat, chooseCards(match, seat)));
    default:
      match.call(seat, chooseCall(match.state, seat));
  }
}

void moveAtRandom(Match& match, int seat, Random& random) {
  using namespace coach_cpp;
  const CardIds& hand = match.hand(seat);
  auto any = [&] { return hand[random.nextIntRange(int32_t(hand.size()))]; };
  switch (match.state.phase) {
    case Kphase::Mulligan:
      return void(match.mulligan(seat, someOf(hand, Rules::kHand, random)));
    // Draws again until a card is accepted, so the hand must hold a player who can be set, or the
    // loop wouldn't end.
    case Kphase::Playbook:
      while (!match.setPlayer(seat, any())) continue;
      return;
    case Kphase::Action:
      // If the drawn card is refused, 0 is played, which stands for no power.
      return void(match.playPower(seat, any()) || match.playPower(seat, 0));
    case Kphase::Effect:
      return void(
          match.chooseForEffect(seat, someOf(match.effect(seat).cards, match.effect(seat).cchoiceMost, random)));
    default:
      while (!match.call(seat, Kcall(random.nextIntRange(3)))) continue;
  }
}

void moveByDefault(Match& match, int seat) {
  switch (match.state.phase) {
    case Kphase::Mulligan:
      return void(match.mulligan(seat, {}));
    case Kphase::Playbook:
      return void(match.setPlayer(
          seat, *std::ranges::find_if(match.hand(seat), [&](int32_t id) { return match.set[id].fPlayer(); })));
    case Kphase::Action:
      return void(match.playPower(seat, 0));
    case Kphase::Effect:
      return void(match.chooseForEffect(seat, {}));
    default:
      // A kick that is refused turns into a punt.
      if (!match.call(seat, Kcall::Kick)) match.call(seat, Kcall::Punt);
  }
}

}  // namespace standin::football
