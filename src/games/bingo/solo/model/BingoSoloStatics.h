#pragma once

#include "games/bingo/model/CardPat.h"
#include "server/gameserver/messages/MessageBody.h"

namespace bingo::solo {

using namespace server;

constexpr int32_t numBetCards = 100;
// Each for all cards together.
inline constexpr std::array kBetSizes{10'000, 25'000, 100'000, 250'000, 1'000'000, 5'000'000};

struct Card {
  // A square that the message lacks is empty.
  static Card mkFromMessage(const MessageBody& msgbody);

  // The square that has taken the number, if any.
  std::optional<int32_t> attemptDaubWithBingval(Bingval bingval);
  // Tells whether it has changed.
  bool updateMinDaubsNeeded();

  int32_t id = 0;
  uint32_t coinsTotal = 0, numCalledBeforeBingo = 0;
  uint32_t coinsCombo = 0;  // a part of the total
  int32_t lengthCombo = 0;
  std::array<Bingval, CardPat::kSquares> rgbingval;
  CardPat daubs;  // the free square is one from the start
  int32_t minDaubsNeededForBingo = 4;
  CardPat oneLeftContributors;
};

// Somebody on the leaderboard.
struct OtherPlayer {
  static OtherPlayer fromMessage(const MessageBody& msgbody);

  int32_t getNumBingosTotalFromNumBall(int32_t numBall) const;
  double getPercentComplete(int32_t numBalls) const;

  int32_t userid = 0;
  // After each of his balls.
  std::vector<int32_t> rgnumBingosTotal;
  // At the ball that the replay has reached.
  int32_t numBingosClaimed = 0;
  double percentComplete = 0;
};

// While the player has fewer bingos than required, he has so many balls in all.
struct BonusTarget {
  int32_t requiredBingos = 0, awardedBalls = 0;
};

// A round as the server has decided it, and how far the player has come in claiming it.
struct BingoSoloStatics {
  static BingoSoloStatics parseBuyCards(const MessageBody& msgbody, int32_t useridMe);
  bool fSound() const { return !rgcardsolo.empty() && rgcardsolo.size() <= numBetCards && !rgbingvalCalled.empty(); }

  int32_t getNumStartingBalls() const;
  int32_t getNumTotalBallsCurrent() const;
  // What the bingo that was claimed last has earned.
  int32_t getNumBonusBalls() const;
  double getBonusMeterPercent() const;
  // 0 when no more balls are to be earned.
  int32_t getNumBingosToNextBonus() const;

  // Most bingos first.
  void updateLeaderboard(int32_t numBallsCalled);

  int32_t getNumBingos() const;
  double getCoinTotal() const;
  double getCoinCombos() const;
  double getCoinBingos() const { return getCoinTotal() - getCoinCombos(); }

  std::vector<Card> rgcardsolo;
  std::vector<Bingval> rgbingvalCalled;
  std::vector<BonusTarget> rgtarget;
  std::vector<OtherPlayer> rgOtherplayerLeaderboard;  // the player among them
  int32_t useridMe = 0, numBingosClaimed = 0;
};

}  // namespace bingo::solo
