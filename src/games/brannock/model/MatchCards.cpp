/*
 * Leads a down from the deal to the clash: hands are drawn, players are set in secret and
 * revealed, then powers, then the choices that powers ask for. begin opens a phase and marks the
 * seats that must move. Each move first checks that its seat is awaited, and the last one to
 * arrive starts the next step. Which pile a seat uses follows from state.possession, so that must
 * not change while a down's cards are still in play.
 */
#include <algorithm>

#include "games/brannock/model/Match.h"

// The phases of a down, and the cards in them.
namespace brannock {

Match::Match(const CardSet& set, const std::array<Decks, 2>& decks, const Options& options)
    : set(set), m_options(options), m_random(options.seed) {
  for (int seat : {0, 1}) {
    for (bool fOffense : {false, true}) {
      Pile& pile = m_seats[seat].piles[fOffense];
      pile.deck = fOffense ? decks[seat].offense : decks[seat].defense;
      pile.fNew = !options.fLesson;
      // Cards are drawn from the back, so reversing makes the first listed card the first one
      // drawn. This matters in the lesson, whose decks stay unshuffled.
      std::ranges::reverse(pile.deck);
      if (!options.fLesson) mix(pile.deck);
    }
  }
  kickOffTo(options.seatReceiving);
}

void Match::mix(CardIds& deck) {
  // Each place from the end down gets a card drawn from those up to and including it. With three
  // cards, the last swaps with one of places 0 to 2, then the middle one with place 0 or 1.
  for (auto count = int32_t(deck.size()); count > 1; --count) std::swap(deck[count - 1], deck[below(count)]);
}

void Match::begin(Kphase phase, bool fFirst, bool fSecond) {
  // The state is complete before the news goes out, so a listener can read the new phase and who
  // is awaited.
  state.phase = phase;
  state.sides[0].fAwaited = fFirst;
  state.sides[1].fAwaited = fSecond;
  tell(News::Phase);
}

bool Match::fLastToMove(int seat) {
  // Clearing the flag comes first, and also makes a second move by this seat fail in fAwaits. Call
  // this once for each accepted move.
  state.sides[seat].fAwaited = false;
  return !state.sides[otherSeat(seat)].fAwaited;
}

// Draws cards until the hand has so many, and at least one player among them.
void Match::draw(int seat, std::size_t chand) {
  Pile& mine = pile(seat);
  // The hand may grow past its size while it has only powers. The loop ends early when deck and
  // discards are both used up.
  while (mine.hand.size() < chand || set.cplayerIn(mine.hand) == 0) {
    if (mine.deck.empty()) {
      mine.deck.swap(mine.discards);
      mix(mine.deck);
    }
    if (mine.deck.empty()) break;
    mine.hand.push_back(mine.deck.back());
    mine.deck.pop_back();
  }
  state.sides[seat].cdeck = int32_t(mine.deck.size());
  tell(News::Hand, seat);
}

void Match::discard(int seat, const CardIds& cards) {
  Pile& mine = pile(seat);
  if (cards.empty() || !takeOut(mine.hand, cards)) return;
  mine.discards.insert(mine.discards.end(), cards.begin(), cards.end());
  tell(News::Discarded, seat, cards);
  tell(News::Hand, seat);
}

void Match::change(int seat, const CardIds& cards) {
  // The size is taken before the discard, so the hand is filled up to what it was.
  std::size_t chand = hand(seat).size();
  discard(seat, cards);
  draw(seat, chand);
}

void Match::beginDown() {
  // The play keeps its own copy of the offence and yard line, because the state may have passed to
  // the other side by the time the result is shown.
  state.play = {.seatOffense = state.possession, .yardline = state.yardline};
  for (int seat : {0, 1}) draw(seat, Rules::kHand);
  // The two piles in use are always one seat's offence and the other's defence, so their flags
  // change together. A mulligan thus comes once for each of the two pairings.
  if (!pile(0).fNew) return beginCalls();
  pile(0).fNew = pile(1).fNew = false;
  begin(Kphase::Mulligan, true, true);
}

bool Match::mulligan(int seat, const CardIds& cards) {
  CardIds kept = hand(seat);
  // The copy only serves to test that the hand has these cards. An empty choice passes, and keeps
  // the hand.
  if (!fAwaits(seat, Kphase::Mulligan) || !takeOut(kept, cards)) return false;
  change(seat, cards);
  if (fLastToMove(seat)) beginCalls();
  return true;
}

void Match::beginCalls() {
  state.down == 4 ? beginFor(Kphase::SpecialTeams, state.possession) : begin(Kphase::Playbook, true, true);
}

bool Match::setPlayer(int seat, int32_t id) {
  // takeOut changes the hand, so it stands last, after the checks that could still refuse the
  // move. The card then belongs to no pile until clash discards it.
  if (!fAwaits(seat, Kphase::Playbook) || !set[id].fPlayer() || !takeOut(pile(seat).hand, {id})) return false;
  state.play.sides[seat].idPlayer = id;
  tell(News::Hand, seat);
  tell(News::PlayerSet, seat);
  if (fLastToMove(seat)) revealPlayers();
  return true;
}

int Match::seatWinningMatchUp() const {
  Kposition first = set[state.play.sides[0].idPlayer].position, second = set[state.play.sides[1].idPlayer].position;
  return fBeats(first, second) ? 0 : fBeats(second, first) ? 1 : kNobody;
}

void Match::revealPlayers() {
  int seatWinning = state.play.seatMatchUp = seatWinningMatchUp();
  // The point is added before fMayAct looks, so it can already help to pay for a power in this
  // down.
  if (seatWinning != kNobody && state.sides[seatWinning].momentum < Rules::kMomentumMost) {
    ++state.sides[seatWinning].momentum;
  }
  tell(News::PlayersRevealed);
  auto fMayAct = [&](int seat) {
    return std::ranges::any_of(hand(seat), [&](int32_t id) { return fAffords(seat, id); });
  };
  fMayAct(0) || fMayAct(1) ? begin(Kphase::Action, fMayAct(0), fMayAct(1)) : clash();
}

bool Match::playPower(int seat, int32_t id) {
  if (!fAwaits(seat, Kphase::Action) || (id && !(fAffords(seat, id) && takeOut(pile(seat).hand, {id})))) return false;
  // The shorter hand isn't announced yet. revealPowers does that for both seats, once both have
  // decided.
  state.play.sides[seat].idPower = id;
  if (fLastToMove(seat)) revealPowers();
  return true;
}

void Match::revealPowers() {
  auto& sides = state.play.sides;
  if (!sides[0].idPower && !sides[1].idPower) return clash();
  for (int seat : {0, 1}) {
    // A seat that passed has id 0 and gets the blank card: no cost, no value, and a boost without
    // effect.
    const CardData& card = set[sides[seat].idPower];
    state.sides[seat].momentum -= card.cost;
    sides[seat].bonusPower = card.value;
    m_seats[seat].effect = effectOf(seat, card.power);
    tell(News::Hand, seat);
  }
  tell(News::PowersRevealed);
  // A seat is asked only if its power offers cards. Swapping with no players in hand, for
  // instance, is skipped.
  bool fFirst = !effect(0).cards.empty(), fSecond = !effect(1).cards.empty();
  if (!fFirst && !fSecond) return clash();
  begin(Kphase::Effect, fFirst, fSecond);
  for (int seat : {0, 1}) {
    if (state.sides[seat].fAwaited) tell(News::EffectAsked, seat);
  }
}

Effect Match::effectOf(int seat, Kpower power) const {
  CardIds players = hand(seat);
  std::erase_if(players, [&](int32_t id) { return !set[id].fPlayer(); });
  switch (power) {
    case Kpower::Boost:
      return {};
    case Kpower::DiscardCards:
      return {power, hand(seat), 3};
    case Kpower::DiscardForFV:
      return {power, hand(seat), 2};
    case Kpower::OpponentReveal:
      // With 0 choices the cards are only shown, and the seat answers with an empty choice.
      return {power, hand(otherSeat(seat)), 0};
    case Kpower::OpponentRevealAndDiscard:
      return {power, hand(otherSeat(seat)), 1};
    case Kpower::RevealPositionsForFV:
      std::erase_if(players,
                    [&](int32_t id) { return set[id].position != set[state.play.sides[seat].idPlayer].position; });
      return {power, players, int32_t(players.size())};
    default:
      return {power, players, 1};
  }
}

bool Match::chooseForEffect(int seat, const CardIds& cards) {
  // The offer dates from the reveal of the powers, and may differ from the hand by now. Choosing
  // fewer cards than allowed, or none, is accepted.
  CardIds offered = effect(seat).cards;
  if (!fAwaits(seat, Kphase::Effect) || std::ssize(cards) > effect(seat).cchoiceMost || !takeOut(offered, cards)) {
    return false;
  }
  if (!cards.empty()) applyEffect(seat, cards);
  if (fLastToMove(seat)) clash();
  return true;
}

void Match::applyEffect(int seat, const CardIds& chosen) {
  constexpr int32_t kBonusPerCard = 2;
  Kpower power = effect(seat).power;
  int seatHolding = power == Kpower::OpponentRevealAndDiscard ? otherSeat(seat) : seat;
  // Both players choose at the same time, so the other's power may have removed one of these cards already.
  CardIds cards, left = hand(seatHolding);
  for (int32_t id : chosen) {
    if (takeOut(left, {id})) cards.push_back(id);
  }
  if (cards.empty()) return;
  Play::Side& side = state.play.sides[seat];
  switch (power) {
    case Kpower::DiscardCards:
      return change(seat, cards);
    case Kpower::RevealPositionsForFV:
      // Shown cards stay in the hand. Three of them add 6.
      side.bonusPower += kBonusPerCard * int32_t(cards.size());
      return tell(News::Shown, seat, cards);
    // The old player takes the new one's place in the hand. The match-up may change with this, and
    // clash works it out again.
    case Kpower::SwapSetPlayer:
      *std::ranges::find(pile(seat).hand, cards[0]) = std::exchange(side.idPlayer, cards[0]);
      return tell(News::Hand, seat);
    case Kpower::DiscardForFV:
      side.bonusPower += kBonusPerCard * int32_t(cards.size());
      break;
    case Kpower::RevealAndSetPlayerForFV:
      // Half the value, rounded up: a 7 adds 4.
      side.bonusPower += (set[cards[0]].value + 1) / 2;
      break;
    default:
      break;
  }
  discard(seatHolding, cards);
}

}  // namespace brannock
