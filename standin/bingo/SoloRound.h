#pragma once

#include "games/bingo/solo/model/BingoSoloStatics.h"
#include "standin/bingo/Drum.h"

namespace standin::bingo {

// A round of the solo game, with its hundred cards, played to the end.
struct SoloRound {
  static constexpr ::bingo::solo::BonusTarget kTargets[] = {{5, 25}, {12, 28}, {22, 31}, {35, 34}, {50, 37}};

  SoloRound(Random& random, int64_t coinsBet);

  std::vector<::bingo::solo::Card> cards;
  // The balls that are called, and the bingos that each of them makes.
  std::vector<Bingval> balls;
  std::vector<int32_t> rgcbingo;
  int32_t cbingo = 0, streakLongest = 0;
  int64_t coinsWon = 0;
};

}  // namespace standin::bingo
