#include "gamekit/cards/model/PokerHand.h"

#include <bit>

namespace gamekit {
namespace pokerHand_cpp {

// A bit set of ranks. The lowest bit is the two.
using Ranks = uint32_t;

constexpr int kRanksMost = 5;

// The highest cards of all straights that these ranks contain.
Ranks straightsIn(Ranks ranks) {
  Ranks aceIsLowToo = ranks << 1 | ranks >> (Card::kRanks - 1), tops = aceIsLowToo;
  for (int shift = 1; shift < 5; ++shift) tops &= aceIsLowToo << shift;
  return tops >> 1;
}

// The number of a hand that is decided by `crank` ranks: the highest `cfirst` ones of `first`, and then the others.
int32_t numberOf(Kpokerhand kind, int crank, Ranks first, int cfirst = kRanksMost, Ranks others = 0) {
  int32_t number = int32_t(kind);
  for (int index = 0; index < kRanksMost; ++index) {
    int rank = index < crank ? std::bit_width(index < cfirst ? first : others) - 1 : 0;
    number = number << 4 | rank;
    first &= ~(1u << rank);
    others &= ~(1u << rank);
  }
  return number;
}

int32_t numberOf(std::span<const Card> cards) {
  using enum Kpokerhand;
  // the ranks that occur at least so often, and those of each suit
  Ranks once = 0, twice = 0, thrice = 0, fourTimes = 0, flush = 0;
  std::array<Ranks, Card::kSuits> ofSuit{};
  std::array<int, Card::kSuits> ccard{};
  for (Card card : cards) {
    Ranks bit = 1u << card.code() % Card::kRanks;
    fourTimes |= thrice & bit;
    thrice |= twice & bit;
    twice |= once & bit;
    once |= bit;
    int suit = card.code() / Card::kRanks;
    ofSuit[suit] |= bit;
    if (++ccard[suit] >= 5) flush = ofSuit[suit];
  }
  if (Ranks tops = straightsIn(flush)) return numberOf(StraightFlush, 1, tops);
  if (fourTimes) return numberOf(FourOfKind, 2, fourTimes, 1, once);
  if (thrice && (twice & (twice - 1))) return numberOf(FullHouse, 2, thrice, 1, twice);
  if (flush) return numberOf(Flush, 5, flush);
  if (Ranks tops = straightsIn(once)) return numberOf(Straight, 1, tops);
  if (thrice) return numberOf(ThreeOfKind, 3, thrice, 1, once);
  if (twice & (twice - 1)) return numberOf(TwoPair, 3, twice, 2, once);
  return twice ? numberOf(Pair, 4, twice, 1, once) : numberOf(HighCard, 5, once);
}

}  // namespace pokerHand_cpp

PokerValue::PokerValue(std::span<const Card> cards) : m_value(pokerHand_cpp::numberOf(cards)) {}

FiveCards bestFiveOf(std::span<const Card> cards) {
  const PokerValue best(cards);
  FiveCards five;
  for (uint32_t chosen = 0; chosen < 1u << cards.size(); ++chosen) {
    if (std::popcount(chosen) != 5) continue;
    for (std::size_t icard = 0, count = 0; icard < cards.size(); ++icard) {
      if (chosen >> icard & 1) five[count++] = cards[icard];
    }
    if (PokerValue(five) == best) break;
  }
  return five;
}

}  // namespace gamekit
