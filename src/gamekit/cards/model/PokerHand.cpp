#include "gamekit/cards/model/PokerHand.h"

#include <bit>

namespace gamekit {
namespace pokerHand_cpp {

// Bit sets of ranks: the lowest bit is the two.
constexpr uint32_t kFiveInRow = 0b11111, kAceToFive = 0b1'0000'0000'1111;

}  // namespace pokerHand_cpp

PokerValue::PokerValue(const FiveCards& cards) {
  using namespace pokerHand_cpp;
  using enum Kpokerhand;
  // bit sets of the ranks that occur at least so often
  uint32_t once = 0, twice = 0, thrice = 0, fourTimes = 0, suits = 0;
  for (Card card : cards) {
    uint32_t bit = 1u << card.code() % Card::kRanks;
    fourTimes |= thrice & bit;
    thrice |= twice & bit;
    twice |= once & bit;
    once |= bit;
    suits |= 1u << card.code() / Card::kRanks;
  }
  bool fFlush = (suits & (suits - 1)) == 0;
  bool fStraight = once == kAceToFive || once == kFiveInRow * (once & -once);
  Kpokerhand kind = fourTimes             ? FourOfKind
                    : thrice              ? (twice != thrice ? FullHouse : ThreeOfKind)
                    : twice               ? (twice & (twice - 1) ? TwoPair : Pair)
                    : fStraight && fFlush ? StraightFlush
                    : fStraight           ? Straight
                    : fFlush              ? Flush
                                          : HighCard;
  m_value = int32_t(kind) << 20;
  if (fStraight) {
    m_value |= (once == kAceToFive ? int32_t(Krank::Five) : int32_t(std::bit_width(once)) - 1) << 16;
    return;
  }
  int shift = 16;
  for (uint32_t ranks : {fourTimes, thrice & ~fourTimes, twice & ~thrice, once & ~twice}) {
    for (int rank = Card::kRanks - 1; ranks && rank >= 0; --rank) {
      if (!(ranks >> rank & 1)) continue;
      m_value |= rank << shift;
      shift -= 4;
    }
  }
}

FiveCards bestFiveOf(std::span<const Card> cards) {
  FiveCards best{cards[0], cards[1], cards[2], cards[3], cards[4]};
  PokerValue valueBest(best);
  for (uint32_t chosen = 0; chosen < 1u << cards.size(); ++chosen) {
    if (std::popcount(chosen) != 5) continue;
    FiveCards five;
    for (std::size_t icard = 0, count = 0; icard < cards.size(); ++icard) {
      if (chosen >> icard & 1) five[count++] = cards[icard];
    }
    if (PokerValue value(five); value > valueBest) {
      best = five;
      valueBest = value;
    }
  }
  return best;
}

}  // namespace gamekit
