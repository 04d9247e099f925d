#pragma once

#include <vector>

#include "gamekit/cards/model/PokerHand.h"
#include "games/videopoker/model/VideoPokerGame.h"

namespace videopoker {

// A line of the pay tables.
struct VideoPokerWinningHand {
  using Row = const VideoPokerWinningHand;
  static Row kNothing, kJacksOrBetter, kTwoPair, kThreeOfKind, kStraight, kFlush, kFullHouse, kFourOfKind,
      kStraightFlush, kRoyalFlush, kFiveOfKind, kWildRoyal, kFourDeuces, kFourLow, kFourLowWithKicker, kFourAces,
      kFourAcesWithKicker;
  // From this factor on a win is a big one.
  static constexpr int32_t kFactorBig = 5;

  // Those that pay, the best first.
  static std::vector<Row*> rowsOf(const VideoPokerGameType& type);
  // `kNothing` for a code that doesn't pay there.
  static Row& fromResult(const VideoPokerGameType& type, int32_t result);
  static Row& fromCards(const VideoPokerGameType& type, const gamekit::FiveCards& cards);

  // For each of so many coins bet.
  int32_t getPayoutFactor(const VideoPokerGameType& type, int32_t ccoin) const;
  FString name() const;
  bool fWins() const { return this != &kNothing; }

  int32_t result;  // as the server tells it
  std::string_view stkey;
  int32_t factorJacks = 0, factorDeuces = 0, factorDouble = 0;
};

}  // namespace videopoker
