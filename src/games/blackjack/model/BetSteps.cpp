/*
 * Keeps an amount and its index in the chosen list of steps; stepping moves the index, then lets
 * setBet fit the amount to the limits.
 */
#include "games/blackjack/model/BetSteps.h"

#include <algorithm>

namespace blackjack::classic {

void BetSteps::chooseSteps(int32_t minBuyIn) {
  // Only the list changes; index and amount wait for the next setBet or step.
  m_discreteBetArray = minBuyIn <= BETTING_ARRAY0[0] ? std::span<const int32_t>(BETTING_ARRAY0) : BETTING_ARRAY1;
}

void BetSteps::setBet(int32_t bet, const ValidTurns& limits) {
  m_curBet = bet;
  if (bet < limits.minBetAmount) {
    m_curBet = limits.minBetAmount;
    m_currentBetIndex = 0;
    return;
  }
  for (int32_t index = 0; index < std::ssize(m_discreteBetArray); ++index) {
    int32_t step = m_discreteBetArray[index];
    // Above the maximum each step within it matches, and the last one stays: 5000 with a maximum
    // of 3000 ends at 2000. A bet between two steps keeps its amount and the old index.
    if (bet > limits.maxBetAmount ? step > limits.maxBetAmount : step != bet) continue;
    m_curBet = step;
    m_currentBetIndex = index;
  }
}

void BetSteps::step(int32_t dstep, const ValidTurns& limits) {
  m_currentBetIndex = std::clamp(m_currentBetIndex + dstep, 0, int32_t(m_discreteBetArray.size()) - 1);
  setBet(m_discreteBetArray[m_currentBetIndex], limits);
}

bool BetSteps::fCanRaise(int32_t maxBetAmount) const {
  int32_t indexNext = m_currentBetIndex + 1;
  return indexNext < std::ssize(m_discreteBetArray) && m_discreteBetArray[indexNext] <= maxBetAmount;
}

}  // namespace blackjack::classic
