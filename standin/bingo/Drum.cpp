/*
 * Deals cards, shuffles the balls, and works out from a known order of balls when a card wins,
 * without playing the round.
 */
#include "standin/bingo/Drum.h"

#include <bit>

namespace standin::bingo {

Squares dealSquares(Random& random) {
  Squares squares;
  for (int32_t iCol = 0; iCol < DIMENSION; ++iCol) {
    uint32_t taken = 0;
    for (int32_t iRow = 0; iRow < DIMENSION;) {
      int32_t offset = random.nextIntRange(Bingval::kPerColumn);
      // Each bit of taken marks a number already in this column; a repeated one is drawn again
      // without moving to the next row.
      if (taken >> offset & 1) continue;
      taken |= 1u << offset;
      // Offset 4 in column 2 gives 2 * 15 + 4 + 1 = 35.
      squares[iRow++ * DIMENSION + iCol] = {iCol * Bingval::kPerColumn + offset + 1};
    }
  }
  squares[CardPat::kSquares / 2] = {Bingval::VALUE_FREE};
  return squares;
}

std::vector<Bingval> drawBalls(Random& random) {
  std::vector<Bingval> balls;
  for (int32_t v = 1; v <= Bingval::kMost; ++v) balls.push_back({v});
  random.shuffle(balls);
  return balls;
}

Judge::Judge(const std::vector<Bingval>& balls, const KcardPats& kcardpats) : m_kcardpats(kcardpats) {
  // The free square's entry stays 0, so it costs no ball.
  for (int32_t numBall = 1; Bingval ball : balls) m_mp_v_numBall[ball.v] = numBall++;
}

int32_t Judge::ballOfBingo(const Squares& squares) const {
  const Bingval* rgbingval = squares.data();
  int32_t first = Bingval::kMost;
  for (CardPat cardpat : m_kcardpats.rgCardPat) {
    int32_t last = 0;
    // A pattern is complete with its latest ball. The loop stops once this one can't beat the best
    // so far.
    for (uint32_t bits = cardpat.bits(); bits && last < first; bits &= bits - 1) {
      int32_t numBall = m_mp_v_numBall[rgbingval[std::countr_zero(bits)].v];
      if (numBall > last) last = numBall;
    }
    if (last < first) first = last;
  }
  return first;
}

}  // namespace standin::bingo
