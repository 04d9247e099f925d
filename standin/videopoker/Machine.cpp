#include "standin/videopoker/Machine.h"

#include <algorithm>
#include <bit>

namespace standin::videopoker {
namespace machine_cpp {

using gamekit::Card;
using gamekit::Krank;

constexpr Choice kAll = 0b11111;

template <class Test>
Choice choose(const FiveCards& cards, Test test) {
  Choice choice = 0;
  for (int i = 0; i < 5; ++i) choice |= Choice(test(cards[i])) << i;
  return choice;
}

// Four cards that would make the wanted hand with some fifth card, without the help of a deuce.
Choice fourTo(const FiveCards& cards, const VideoPokerGameType& type, const VideoPokerWinningHand& wanted) {
  for (int i = 0; i < 5; ++i) {
    FiveCards drawn = cards;
    for (Card card : Card::deck()) {
      if (card.rank() == Krank::Two || std::ranges::count(cards, card)) continue;
      drawn[i] = card;
      if (&VideoPokerWinningHand::fromCards(type, drawn) == &wanted) return kAll & ~(1u << i);
    }
  }
  return 0;
}

// In Deuces Wild, two deuces alone are worth more than a straight or a flush, and one is worth more than the hope for
// them.
Choice holdsWithDeuces(const FiveCards& cards, Choice deuces, Choice winners) {
  const VideoPokerGameType& type = VideoPokerGameType::kDeucesWild;
  int32_t factor = VideoPokerWinningHand::fromCards(type, cards).getPayoutFactor(type, 1);
  int32_t factorWorthKeeping = VideoPokerWinningHand::kFourOfKind.getPayoutFactor(type, 1);
  if (factor >= (std::popcount(deuces) > 1 ? factorWorthKeeping : 1)) return winners;
  Choice straightFlush = fourTo(cards, type, VideoPokerWinningHand::kStraightFlush);
  return straightFlush ? straightFlush : deuces;
}

}  // namespace machine_cpp

Choice winnersOf(const VideoPokerGameType& type, const FiveCards& cards) {
  using namespace machine_cpp;
  auto factorOf = [&](const FiveCards& five) {
    return VideoPokerWinningHand::fromCards(type, five).getPayoutFactor(type, 1);
  };
  Choice winners = 0;
  for (int i = 0; i < 5; ++i) {
    FiveCards other = cards;
    for (Card card : Card::deck()) {
      other[i] = card;
      if (!std::ranges::count(cards, card) && factorOf(other) < factorOf(cards)) winners |= 1u << i;
    }
  }
  return winners;
}

Choice suggestedHolds(const VideoPokerGameType& type, const FiveCards& cards) {
  using namespace machine_cpp;
  Choice winners = winnersOf(type, cards);
  if (&type == &VideoPokerGameType::kDeucesWild) {
    if (Choice deuces = choose(cards, [](Card card) { return card.rank() == Krank::Two; })) {
      return holdsWithDeuces(cards, deuces, winners);
    }
  }
  if (winners) return winners;
  if (Choice flush = fourTo(cards, type, VideoPokerWinningHand::kFlush)) return flush;
  Choice pairs = choose(cards, [&](Card card) { return std::ranges::count(cards, card.rank(), &Card::rank) > 1; });
  if (pairs) return pairs;
  if (Choice straight = fourTo(cards, type, VideoPokerWinningHand::kStraight)) return straight;
  // In Deuces Wild a pair pays nothing, so high cards aren't worth keeping.
  if (&type == &VideoPokerGameType::kDeucesWild) return 0;
  return choose(cards, [](Card card) { return card.rank() >= Krank::Jack; });
}

}  // namespace standin::videopoker
