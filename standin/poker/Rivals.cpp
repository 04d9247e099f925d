#include "standin/poker/Rivals.h"

#include <algorithm>
#include <cmath>

namespace standin::rivals {
namespace rivals_cpp {

constexpr int kTrials = 60;

int32_t valueOf(poker::Cards cards, const poker::Cards& hole) {
  cards.insert(cards.end(), hole.begin(), hole.end());
  return gamekit::PokerValue(cards).number();
}

// How good a hand looks so far. Before the flop, a pair is worth as much as two cards that are higher by 13 in all.
int32_t looksOf(const poker::Cards& hole, const poker::Cards& board) {
  if (!board.empty()) return valueOf(board, hole);
  int32_t ranks = int32_t(hole[0].rank()) + int32_t(hole[1].rank());
  return hole[0].rank() == hole[1].rank() ? gamekit::Card::kRanks + ranks : ranks;
}

// The share of the pot that these cards can expect, found by trying out. There are `copponent` opponents, and each has
// chosen to play the best-looking of `chand` hands.
double strength(const poker::Cards& hole, const poker::Cards& board, int32_t copponent, int32_t chand, Random& random) {
  poker::Cards unseen;
  for (gamekit::Card card : gamekit::Card::deck()) {
    if (!std::ranges::count(hole, card) && !std::ranges::count(board, card)) unseen.push_back(card);
  }
  double won = 0;
  for (int trial = 0; trial < kTrials; ++trial) {
    std::size_t cdrawn = 0;
    auto draw = [&] {
      std::swap(unseen[cdrawn], unseen[cdrawn + random.nextIntRange(int32_t(unseen.size() - cdrawn))]);
      return unseen[cdrawn++];
    };
    poker::Cards whole = board, other;
    while (whole.size() < 5) whole.push_back(draw());
    for (int32_t i = 0, best = -1; i < chand; ++i) {
      poker::Cards hand{draw(), draw()};
      int32_t looks = chand > 1 ? looksOf(hand, board) : 0;
      if (looks <= best) continue;
      best = looks;
      other = hand;
    }
    int32_t mine = valueOf(whole, hole), his = valueOf(whole, other);
    won += mine > his ? 1 : mine == his ? 0.5 : 0;
  }
  // Somebody who beats one hand is more likely to beat the next one too.
  return std::pow(won / kTrials, 1 + 0.6 * (copponent - 1));
}

}  // namespace rivals_cpp

Move choose(const poker::TableState& state, const poker::Cards& hole, Random& random) {
  using namespace rivals_cpp;
  using enum poker::Kaction;
  const poker::TableState::Seat& me = state.seats[state.turn];
  // A player who bets has chosen his hand: the better of two at a bet of two or three blinds, the best of three at six,
  // the best of four from ten on.
  double blinds = double(me.bet + state.call) / double(state.bigBlind);
  int32_t chand = 1 + int32_t(std::clamp(std::round(std::log(blinds) / std::log(2.5)), 0., 3.));
  // Most players who still have to answer such a bet will fold.
  auto fAgainst = [&](const poker::TableState::Seat& seat) {
    return seat.fInHand && &seat != &me && (chand <= 2 || seat.bet >= me.bet + state.call);
  };
  auto copponent = std::max(int32_t(std::ranges::count_if(state.seats, fAgainst)), 1);
  double share = strength(hole, state.board, copponent, chand, random), fair = 1. / (copponent + 1);
  double pot = double(state.potTotal() + state.call), odds = double(state.call) / pot;
  // They often raise without a reason, and after the flop every second time.
  bool fBluffs = chand <= 2 && random.nextIntRange(state.board.empty() ? 4 : 2) == 0;
  if (state.leastRaise && (share > 0.4 + 0.6 * fair || fBluffs)) {
    int64_t unit = state.bigBlind / 2, raise = int64_t(pot * (0.5 + 0.1 * random.nextIntRange(5))) / unit * unit;
    return {Raise, std::min(std::max(me.bet + state.call + raise, state.leastRaise), me.bet + me.stack)};
  }
  if (state.call == 0) return {Check};
  // If more can be bet later, a call has to promise more than the pot odds say.
  bool fMoreBets = std::ranges::any_of(state.seats, [&](auto& seat) { return fAgainst(seat) && seat.stack > 0; });
  bool fCheapFlop = state.board.empty() && state.call <= state.bigBlind;
  double needed = fCheapFlop ? 0.3 : fMoreBets ? 1.3 * odds : odds;
  return {share >= needed ? Call : Fold};
}

}  // namespace standin::rivals
