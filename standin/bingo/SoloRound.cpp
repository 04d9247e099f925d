#include "standin/bingo/SoloRound.h"

#include <algorithm>

namespace standin::bingo {

SoloRound::SoloRound(Random& random, int64_t coinsBet) : balls(drawBalls(random)) {
  // What a bingo pays, and what each earlier one in its streak adds to that, in thousandths of the bet.
  constexpr int64_t kPayOfBingo = 55, kPayOfStreak = 9;
  constexpr int32_t kStreakPaidMost = 5;

  Judge judge(balls, KcardPats::fromNumber(KcardPats::Standard));
  std::array<std::vector<int32_t>, Bingval::kMost + 1> mp_numBall_rgicard;
  cards.resize(::bingo::solo::numBetCards);
  for (int32_t icard = 0; auto& card : cards) {
    card.id = icard + 1;
    card.rgbingval = dealSquares(random);
    mp_numBall_rgicard[judge.ballOfBingo(card.rgbingval)].push_back(icard++);
  }

  std::size_t itarget = 0;
  for (int32_t numBall = 1, streak = 0; numBall <= kTargets[itarget].awardedBalls; ++numBall) {
    const std::vector<int32_t>& rgicard = mp_numBall_rgicard[numBall];
    if (rgicard.empty()) streak = 0;
    for (int32_t icard : rgicard) {
      auto& card = cards[icard];
      card.numCalledBeforeBingo = numBall - 1;
      card.coinsCombo = uint32_t(coinsBet * kPayOfStreak * std::min(streak, kStreakPaidMost) / 1000);
      card.coinsTotal = uint32_t(coinsBet * kPayOfBingo / 1000) + card.coinsCombo;
      card.lengthCombo = ++streak;
      coinsWon += card.coinsTotal;
    }
    streakLongest = std::max(streakLongest, streak);
    cbingo += rgcbingo.emplace_back(int32_t(rgicard.size()));
    while (itarget + 1 < std::size(kTargets) && cbingo >= kTargets[itarget].requiredBingos) ++itarget;
  }
  balls.resize(rgcbingo.size());
}

}  // namespace standin::bingo
