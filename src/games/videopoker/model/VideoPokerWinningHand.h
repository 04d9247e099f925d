#pragma once

#include <vector>

#include "gamekit/cards/model/PokerHand.h"
#include "games/videopoker/model/VideoPokerGame.h"

namespace videopoker {

// A line of the pay tables, "Full house" for one.
struct VideoPokerWinningHand {
  using Row = const VideoPokerWinningHand;
  static Row kNothing, kJacksOrBetter, kTwoPair, kThreeOfKind, kStraight, kFlush, kFullHouse, kFourOfKind,
      kStraightFlush, kRoyalFlush, kFiveOfKind, kWildRoyal, kFourDeuces, kFourLow, kFourLowWithKicker, kFourAces,
      kFourAcesWithKicker;
  // The payout factor from which a win counts as a big one.
  static constexpr int32_t kFactorBig = 5;

  // The lines of a pay table, the best hand first.
  static std::vector<Row*> rowsOf(const VideoPokerGameType& type);
  // The line for a hand's code. It is `kNothing` if the code doesn't pay in this table.
  static Row& fromResult(const VideoPokerGameType& type, int32_t result);
  static Row& fromCards(const VideoPokerGameType& type, const gamekit::FiveCards& cards);

  // What the hand pays for each coin, if so many coins were bet.
  int32_t getPayoutFactor(const VideoPokerGameType& type, int32_t ccoin) const;
  FString name() const;
  bool fWins() const { return this != &kNothing; }

  int32_t result;  // the server's code for the hand
  std::string_view stkey;
  int32_t factorJacks = 0, factorDeuces = 0, factorDouble = 0;
};

}  // namespace videopoker
