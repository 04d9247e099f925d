#pragma once

#include <compare>
#include <span>

#include "gamekit/cards/model/Card.h"

namespace gamekit {

enum class Kpokerhand { HighCard, Pair, TwoPair, ThreeOfKind, Straight, Flush, FullHouse, FourOfKind, StraightFlush };

using FiveCards = std::array<Card, 5>;

// The value of a hand at poker: of the best five among five cards or more. The better hand has the greater value; equal
// hands split the pot.
class PokerValue {
 public:
  // The cards must be known, and all different.
  explicit PokerValue(std::span<const Card> cards);

  Kpokerhand kind() const { return Kpokerhand(m_value >> 20); }
  // The ranks that decide between hands of the same kind, the most important first: of a full house the three and then
  // the pair, of a straight only the highest card.
  Krank rank(int index = 0) const { return Krank(m_value >> (16 - 4 * index) & 15); }
  bool fRoyal() const { return kind() == Kpokerhand::StraightFlush && rank() == Krank::Ace; }
  // The value as a number, in the same order.
  int32_t number() const { return m_value; }

  auto operator<=>(const PokerValue&) const = default;

 private:
  int32_t m_value;
};

// Finds the five cards, among these, that are the best hand.
FiveCards bestFiveOf(std::span<const Card> cards);

}  // namespace gamekit
