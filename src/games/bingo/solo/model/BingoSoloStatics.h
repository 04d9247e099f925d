#pragma once

#include "games/bingo/model/CardPat.h"
#include "server/gameserver/messages/MessageBody.h"

namespace bingo::solo {

using namespace server;

constexpr int32_t numBetCards = 100;
// The bets to choose from. Each is the price of a round, with all its cards.
inline constexpr std::array kBetSizes{10'000, 25'000, 100'000, 250'000, 1'000'000, 5'000'000};

struct Card {
  // Reads a card; squares that the message lacks are empty.
  static Card mkFromMessage(const MessageBody& msgbody);

  // Daubs a number, and returns its square if the card has one.
  std::optional<int32_t> attemptDaubWithBingval(Bingval bingval);
  // Counts anew how many daubs the card lacks for a bingo. Returns true if that has changed.
  bool updateMinDaubsNeeded();

  int32_t id = 0;
  uint32_t coinsTotal = 0, numCalledBeforeBingo = 0;
  uint32_t coinsCombo = 0;  // a part of `coinsTotal`
  int32_t lengthCombo = 0;
  std::array<Bingval, CardPat::kSquares> rgbingval;
  CardPat daubs;  // the daubed squares; the free one is among them from the start
  int32_t minDaubsNeededForBingo = 4;
  CardPat oneLeftContributors;
};

// Another player on the leaderboard.
struct OtherPlayer {
  static OtherPlayer fromMessage(const MessageBody& msgbody);

  int32_t getNumBingosTotalFromNumBall(int32_t numBall) const;
  double getPercentComplete(int32_t numBalls) const;

  int32_t userid = 0;
  // How many bingos the player has in all, after each ball.
  std::vector<int32_t> rgnumBingosTotal;
  // The number of bingos at the ball that the replay has reached.
  int32_t numBingosClaimed = 0;
  double percentComplete = 0;
};

// A step of the bonus: with fewer bingos than `requiredBingos`, the player has `awardedBalls` balls in all.
struct BonusTarget {
  int32_t requiredBingos = 0, awardedBalls = 0;
};

// A round as the server has decided it, and how far the player has come in claiming it.
struct BingoSoloStatics {
  static BingoSoloStatics parseBuyCards(const MessageBody& msgbody, int32_t useridMe);
  bool fSound() const { return !rgcardsolo.empty() && rgcardsolo.size() <= numBetCards && !rgbingvalCalled.empty(); }

  int32_t getNumStartingBalls() const;
  int32_t getNumTotalBallsCurrent() const;
  // The extra balls that the latest claimed bingo has earned.
  int32_t getNumBonusBalls() const;
  double getBonusMeterPercent() const;
  // How many bingos are missing for the next extra balls; 0 when there are none left to earn.
  int32_t getNumBingosToNextBonus() const;

  // Sorts the leaderboard by bingos, as they stand after so many balls.
  void updateLeaderboard(int32_t numBallsCalled);

  int32_t getNumBingos() const;
  double getCoinTotal() const;
  double getCoinCombos() const;
  double getCoinBingos() const { return getCoinTotal() - getCoinCombos(); }

  std::vector<Card> rgcardsolo;
  std::vector<Bingval> rgbingvalCalled;
  std::vector<BonusTarget> rgtarget;
  std::vector<OtherPlayer> rgOtherplayerLeaderboard;  // includes the player himself
  int32_t useridMe = 0, numBingosClaimed = 0;
};

}  // namespace bingo::solo
