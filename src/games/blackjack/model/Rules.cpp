/*
 * Computes hand totals, compares a hand with the dealer's and turns the outcome into coins. The
 * functions keep no state and build on each other, from the points of a card up to the result.
 */
#include "games/blackjack/model/Rules.h"

#include "gamekit/cards/model/Card.h"

namespace blackjack {

int32_t pointsOf(int32_t card) {
  static constexpr int32_t kPointsByRank[] = {2, 3, 4, 5, 6, 7, 8, 9, 10, 10, 10, 10, kPointsAce};
  return card < 0 ? 0 : kPointsByRank[card % Card::kRanks];
}

Total totalOf(Cards cards) {
  int32_t value = 0, caceHigh = 0;
  for (const int32_t *card = cards.data(), *end = card + cards.size(); card != end; ++card) {
    int32_t points = pointsOf(*card);
    value += points;
    caceHigh += points == kPointsAce;
  }
  // Each ace starts at 11 and drops to 1 only while the hand is over: ace, ace, nine is 31, then
  // 21, with one ace still high.
  for (; value > kTwentyOne && caceHigh > 0; --caceHigh) value -= 10;
  return {value, caceHigh > 0};
}

bool fNatural(Cards cards) {
  return cards.size() == 2 && totalOf(cards).value == kTwentyOne;
}

Khandresult resultOf(Cards cards, bool fSplit, Cards cardsDealer) {
  bool fBlackjack = !fSplit && fNatural(cards);
  // Two naturals cancel out here and become a push below, as 21 against 21.
  if (fBlackjack != fNatural(cardsDealer)) {
    return fBlackjack ? Khandresult::PlayerBlackjack : Khandresult::DealerBlackjack;
  }
  int32_t value = totalOf(cards).value, valueDealer = totalOf(cardsDealer).value;
  // Must precede the dealer's bust, since a player who is over loses even then.
  if (value > kTwentyOne) return Khandresult::PlayerBust;
  if (valueDealer > kTwentyOne || value > valueDealer) return Khandresult::PlayerWin;
  return value == valueDealer ? Khandresult::Push : Khandresult::PlayerLoss;
}

int64_t coinsReturned(Khandresult khandresult, int64_t coinBet) {
  switch (khandresult) {
    case Khandresult::PlayerBlackjack:
      // Multiplying first keeps the half: a bet of 15 returns 37, rounded down.
      return coinBet * 5 / 2;
    case Khandresult::PlayerWin:
      return coinBet * 2;
    case Khandresult::Push:
      return coinBet;
    default:
      return 0;
  }
}

int64_t coinsReturnedOfInsurance(int64_t coinInsurance, Cards cardsDealer) {
  return fNatural(cardsDealer) ? coinInsurance * 3 : 0;
}

}  // namespace blackjack
