#pragma once

#include <cstdint>
#include <span>

#include "games/blackjack/model/BlackjackGameCore.h"

namespace blackjack::classic {

// The amount in the bet bar, which moves along the table's steps and is kept from hand to hand.
class BetSteps {
 public:
  void chooseSteps(int32_t minBuyIn);

  int32_t curBet() const { return m_curBet; }
  // Fits a bet to the limits: one below them becomes their minimum, one above them the largest step within.
  void setBet(int32_t bet, const ValidTurns& limits);
  void step(int32_t dstep, const ValidTurns& limits);

  bool fCanLower() const { return m_currentBetIndex > 0; }
  bool fCanRaise(int32_t maxBetAmount) const;

 private:
  static constexpr int32_t kStepsInitial[] = {100, 200};
  static constexpr int32_t BETTING_ARRAY0[] = {100, 200, 500, 1000, 2000, 5000, 10000, 25000, 50000, 100000, 250000};
  static constexpr int32_t BETTING_ARRAY1[] = {5000, 10000, 25000, 50000, 125000, 250000, 500000, 1000000};

  std::span<const int32_t> m_discreteBetArray = kStepsInitial;
  int32_t m_currentBetIndex = 0;
  int32_t m_curBet = kStepsInitial[0];
};

}  // namespace blackjack::classic
