#pragma once

#include <array>
#include <vector>

#include "gamekit/cards/model/Card.h"

namespace speed21 {

using gamekit::Card;

// The reasons for which a row is cleared.
enum class Kclearing : int32_t { None = -1, Bust, Plain21, TwoCards, Straight, FiveCards, Triple7, RoyalStraight };

// What the server deals for a game.
struct Deal {
  bool cardIsGold(Card card) const { return card.fKnown() && (card == rgcardGold[0] || card == rgcardGold[1]); }

  int32_t numberOfRows = 0, gameLengthInSeconds = 0;
  std::vector<Card> cardVector;  // the next one is last
  std::array<Card, 2> rgcardGold;
};

// The deck and the rows of a game, and the score of the rows that were cleared.
class Speed21GameLogic {
 public:
  static constexpr int32_t SCORE_21 = 10, SCORE_5_CARD_GIMME = 10, SCORE_2_CARDS = 15, SCORE_STRAIGHT = 20,
                           SCORE_ROYAL_STRAIGHT = 25, SCORE_TRIPLE_7S = 30, SCORE_BUST = -10, SCORE_SPEED = 20,
                           SCORE_PERFECT_GAME = 100, PERFECT_GAME_THRESHOLD = 18, SCORE_GOLD_MULTIPLIER = 1,
                           SCORE_2_GOLDS_MULTIPLIER = 4;
  static constexpr int32_t kTarget = 21, kCardsPerRow = 5;

  // The result of playing a card.
  struct Play {
    Card card;
    int32_t rowIndex = 0, total = 0;
    Kclearing reason = Kclearing::None;
    int32_t points = 0;  // including the bonus for gold cards
  };

  static bool cardIsWild(Card card) { return card.fKnown() && card.rank() == gamekit::Krank::Jack; }
  // The total of a row. An ace counts 11 only if that makes 21, and otherwise 1.
  static int32_t totalOf(const std::vector<Card>& row);
  static int32_t pointsOf(Kclearing reason);

  explicit Speed21GameLogic(Deal deal) : m_deal(std::move(deal)), m_rows(m_deal.numberOfRows) {}

  const Deal& deal() const { return m_deal; }
  // The card to be played now, and the one after it. A card that the deck doesn't have is face down.
  Card getPlayableCard() const { return cardFromTop(0); }
  Card getNextPlayableCard() const { return cardFromTop(1); }
  int32_t getNumberOfRemainigCards() const { return int32_t(m_deal.cardVector.size()); }
  int32_t getNumberOfRows() const { return m_deal.numberOfRows; }
  const std::vector<Card>& row(int32_t rowIndex) const { return m_rows[rowIndex]; }
  int32_t getRowTotal(int32_t rowIndex) const { return totalOf(m_rows[rowIndex]); }

  // The first tells what the playable card would do in a row, and the second plays it. The deck must have a card.
  Play tryCardInRow(int32_t rowIndex) const;
  Play playCardInRow(int32_t rowIndex);
  void setSpeedBonus(bool fBonus) { m_speedBonus = fBonus ? SCORE_SPEED : 0; }

  // Numbers and scores for the summary.
  int32_t countOf(Kclearing reason) const { return m_rgcclearing[int(reason)]; }
  int32_t scoreOf(Kclearing reason) const { return countOf(reason) * pointsOf(reason); }
  int32_t numberOf21s() const;
  int32_t normal21s() const { return countOf(Kclearing::Plain21) + countOf(Kclearing::FiveCards); }
  int32_t normal21sScore() const { return scoreOf(Kclearing::Plain21) + scoreOf(Kclearing::FiveCards); }
  int32_t goldCardBonus() const { return m_goldCardBonus; }
  int32_t speedBonus() const { return m_speedBonus; }
  int32_t perfectGameBonus() const { return numberOf21s() >= PERFECT_GAME_THRESHOLD ? SCORE_PERFECT_GAME : 0; }
  int32_t scoreOfSummary() const;

 private:
  Card cardFromTop(std::size_t depth) const;

  Deal m_deal;
  std::vector<std::vector<Card>> m_rows;
  std::array<int32_t, 7> m_rgcclearing{};
  int32_t m_goldCardBonus = 0, m_speedBonus = 0;
};

}  // namespace speed21
