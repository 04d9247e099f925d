#pragma once

#include <compare>
#include <span>

#include "gamekit/cards/model/Card.h"

namespace gamekit {

enum class Kpokerhand { HighCard, Pair, TwoPair, ThreeOfKind, Straight, Flush, FullHouse, FourOfKind, StraightFlush };

using FiveCards = std::array<Card, 5>;

// What five cards are worth at poker: the better hand has the greater value, and equal ones split the pot.
class PokerValue {
 public:
  // All five are known, and none is there twice.
  explicit PokerValue(const FiveCards& cards);

  Kpokerhand kind() const { return Kpokerhand(m_value >> 20); }
  // The ranks that tell hands of a kind apart, each once, by their weight: of a full house the three and then the pair,
  // of a straight only the highest.
  Krank rank(int index = 0) const { return Krank(m_value >> (16 - 4 * index) & 15); }
  bool fRoyal() const { return kind() == Kpokerhand::StraightFlush && rank() == Krank::Ace; }
  // The same order, as a number.
  int32_t number() const { return m_value; }

  auto operator<=>(const PokerValue&) const = default;

 private:
  int32_t m_value;
};

// Of five cards or more.
FiveCards bestFiveOf(std::span<const Card> cards);

}  // namespace gamekit
