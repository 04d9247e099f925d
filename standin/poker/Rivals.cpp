#include "standin/poker/Rivals.h"

#include <algorithm>
#include <cmath>

namespace standin::rivals {
namespace rivals_cpp {

constexpr int kTrials = 60, kBluffOneIn = 4;

int32_t valueOf(poker::Cards cards, gamekit::Card first, gamekit::Card second) {
  cards.insert(cards.end(), {first, second});
  return gamekit::PokerValue(gamekit::bestFiveOf(cards)).number();
}

// The share of the pot that these cards can expect, found by trying out. There are `copponent` opponents, and each has
// chosen to play the best of `chand` hands.
double strength(const poker::Cards& hole, const poker::Cards& board, int32_t copponent, int32_t chand, Random& random) {
  poker::Cards unseen;
  for (gamekit::Card card : gamekit::Card::deck()) {
    if (!std::ranges::count(hole, card) && !std::ranges::count(board, card)) unseen.push_back(card);
  }
  double won = 0;
  for (int trial = 0; trial < kTrials; ++trial) {
    random.shuffle(unseen);
    poker::Cards whole = board;
    whole.insert(whole.end(), unseen.end() - (5 - std::ssize(board)), unseen.end());
    int32_t mine = valueOf(whole, hole[0], hole[1]), other = 0;
    for (int32_t i = 0; i < chand; ++i) other = std::max(other, valueOf(whole, unseen[2 * i], unseen[2 * i + 1]));
    won += mine > other ? 1 : mine == other ? 0.5 : 0;
  }
  // Somebody who beats one hand is more likely to beat the next one too.
  return std::pow(won / kTrials, 1 + 0.6 * (copponent - 1));
}

}  // namespace rivals_cpp

Move choose(const poker::TableState& state, const poker::Cards& hole, Random& random) {
  using namespace rivals_cpp;
  using enum poker::Kaction;
  const poker::TableState::Seat& me = state.seats[state.turn];
  // A player who bets has chosen his hand: the better of two at a bet of three blinds, the best of three at nine, and
  // so on. Before the flop, some go all in with any cards.
  double blinds = double(me.bet + state.call) / double(state.bigBlind);
  double chandMore = std::clamp(std::round(std::log(blinds) / std::log(3)), 0., state.board.empty() ? 2. : 3.);
  int32_t chand = 1 + int32_t(chandMore);
  // Most players who still have to answer such a bet will fold.
  auto fAgainst = [&](const poker::TableState::Seat& seat) {
    return seat.fInHand && &seat != &me && (chand <= 2 || seat.bet >= me.bet + state.call);
  };
  auto copponent = std::max(int32_t(std::ranges::count_if(state.seats, fAgainst)), 1);
  double share = strength(hole, state.board, copponent, chand, random), fair = 1. / (copponent + 1);
  double pot = double(state.potTotal() + state.call), odds = double(state.call) / pot;
  bool fBluffs = chand <= 2 && random.nextIntRange(kBluffOneIn) == 0;
  if (state.leastRaise && (share > fair + 0.25 || fBluffs)) {
    int64_t unit = state.bigBlind / 2, raise = int64_t(pot * (0.5 + 0.1 * random.nextIntRange(5))) / unit * unit;
    return {Raise, std::min(std::max(me.bet + state.call + raise, state.leastRaise), me.bet + me.stack)};
  }
  if (state.call == 0) return {Check};
  // Seeing the flop cheaply is worth more than the pot odds say.
  double needed = state.board.empty() && state.call <= state.bigBlind ? fair : odds;
  return {share >= needed ? Call : Fold};
}

}  // namespace standin::rivals
