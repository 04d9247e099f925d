#pragma once

#include "games/bingo/model/CardPat.h"
#include "standin/Random.h"

// Cards and balls, for the hall and the solo game.
namespace standin::bingo {

using ::bingo::Bingval, ::bingo::CardPat, ::bingo::DIMENSION, ::bingo::KcardPats;

// The squares of a card, row by row. Each column has five of its fifteen numbers, and the middle is free.
using Squares = std::array<Bingval, CardPat::kSquares>;
Squares dealSquares(Random& random);

// All 75 balls, in the order in which they are drawn.
std::vector<Bingval> drawBalls(Random& random);

// Finds for a card with which ball, counted from 1, it first matches one of the patterns.
class Judge {
 public:
  Judge(const std::vector<Bingval>& balls, const KcardPats& kcardpats);
  int32_t ballOfBingo(const Squares& squares) const;

 private:
  int32_t m_mp_v_numBall[Bingval::VALUE_FREE + 1] = {};
  const KcardPats& m_kcardpats;
};

}  // namespace standin::bingo
