/*
 * Plays one game by its rules, without any screen or server. A card is first judged by
 * tryCardInRow, which works on a copy of the row, and playCardInRow then carries out that same
 * judgement on the deck and the rows. Along the way it counts the clearings by reason and adds up
 * the gold bonus. The summary is derived from these, together with the speed bonus.
 */
#include "games/speed21/model/Speed21GameLogic.h"

#include <algorithm>
#include <numeric>

namespace speed21 {
namespace speed21GameLogic_cpp {

using Logic = Speed21GameLogic;

// The reason for clearing a row that has no wild card.
Kclearing reasonOf(const std::vector<Card>& row, int32_t total) {
  if (total > Logic::kTarget) return Kclearing::Bust;
  // Five cards of exactly 21 don't stop here: 2 3 4 8 4 goes on to the checks below and ends as
  // Plain21.
  if (total < Logic::kTarget) return row.size() == Logic::kCardsPerRow ? Kclearing::FiveCards : Kclearing::None;
  if (row.size() == 2) return Kclearing::TwoCards;
  std::vector<int32_t> numbers;
  for (Card card : row) numbers.push_back(card.numberAceLow());
  // Sorted, so that 8 6 7 matches as well as 6 7 8.
  std::ranges::sort(numbers);
  if (numbers == std::vector{7, 7, 7}) return Kclearing::Triple7;
  if (numbers == std::vector{6, 7, 8}) return Kclearing::Straight;
  return numbers == std::vector{1, 12, 13} ? Kclearing::RoyalStraight : Kclearing::Plain21;
}

}  // namespace speed21GameLogic_cpp

int32_t Speed21GameLogic::totalOf(const std::vector<Card>& row) {
  int32_t total = 0;
  bool fAce = false;
  for (Card card : row) {
    total += std::min(card.numberAceLow(), 10);
    fAce |= card.rank() == gamekit::Krank::Ace;
  }
  // At most one ace can count 11, as two would make 22, so 10 is added once: A A 9 is 11 and
  // becomes 21.
  return fAce && total + 10 == kTarget ? kTarget : total;
}

int32_t Speed21GameLogic::pointsOf(Kclearing reason) {
  // The order must be that of Kclearing from Bust on. None is -1 and must not reach the array.
  constexpr int32_t kByReason[] = {SCORE_BUST,         SCORE_21,        SCORE_2_CARDS,       SCORE_STRAIGHT,
                                   SCORE_5_CARD_GIMME, SCORE_TRIPLE_7S, SCORE_ROYAL_STRAIGHT};
  return reason == Kclearing::None ? 0 : kByReason[int(reason)];
}

Speed21GameLogic::Play Speed21GameLogic::tryCardInRow(int32_t rowIndex) const {
  Play play{getPlayableCard(), rowIndex};
  // A wild card returns before gold cards are counted, so it earns 10 points even in a row with a
  // gold king.
  if (cardIsWild(play.card)) return {play.card, rowIndex, kTarget, Kclearing::Plain21, SCORE_21};
  std::vector<Card> row = m_rows[rowIndex];
  row.push_back(play.card);
  play.total = totalOf(row);
  play.reason = speed21GameLogic_cpp::reasonOf(row, play.total);
  play.points = pointsOf(play.reason);

  constexpr int32_t kMultiplierByGolds[] = {0, SCORE_GOLD_MULTIPLIER, SCORE_2_GOLDS_MULTIPLIER};
  auto cgold = std::ranges::count_if(row, [&](Card card) { return m_deal.cardIsGold(card); });
  // A two-card 21 of both gold cards makes 15 + 15 * 4 = 75. A bust stays at -10.
  if (play.points > 0) play.points += play.points * kMultiplierByGolds[cgold];
  return play;
}

Speed21GameLogic::Play Speed21GameLogic::playCardInRow(int32_t rowIndex) {
  Play play = tryCardInRow(rowIndex);
  m_deal.cardVector.pop_back();
  m_rows[rowIndex].push_back(play.card);
  if (play.reason == Kclearing::None) return play;
  m_rows[rowIndex].clear();
  ++m_rgcclearing[int(play.reason)];
  // Takes only what exceeds the basic points, here 75 - 15 = 60, because scoreOf already counts
  // the rest.
  m_goldCardBonus += play.points - pointsOf(play.reason);
  return play;
}

int32_t Speed21GameLogic::numberOf21s() const {
  return std::accumulate(m_rgcclearing.begin(), m_rgcclearing.end(), 0) - countOf(Kclearing::Bust);
}

int32_t Speed21GameLogic::scoreOfSummary() const {
  int32_t score = m_goldCardBonus + m_speedBonus + perfectGameBonus();
  for (std::size_t reason = 0; reason < m_rgcclearing.size(); ++reason) score += scoreOf(Kclearing(reason));
  return score;
}

Card Speed21GameLogic::cardFromTop(std::size_t depth) const {
  return depth < m_deal.cardVector.size() ? m_deal.cardVector.rbegin()[depth] : Card();
}

}  // namespace speed21
