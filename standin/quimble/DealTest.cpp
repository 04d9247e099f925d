/*
 * Plays many rounds without missing a tile, with the same card and band once with energy and once
 * without, and compares the average results with known figures.
 */
#include "standin/quimble/Deal.h"

#include <gtest/gtest.h>

namespace standin::islands {

// Without the UFO, each line is completed in C(24,5) / C(40,5) = 6.46 % of the rounds.
TEST(QuimbleDeal, returnsWhatWasWorkedOutForAPerfectPlayer) {
  constexpr int kRounds = 12'000;
  Random random(7);
  double linesWith = 0, linesWithout = 0, roundsWon = 0;
  for (int i = 0; i < kRounds; ++i) {
    Card card = Card::deal(random), plain = card;
    plain.energy = {};
    Marks with, without;
    for (Tile tile : dealBand(random)) {
      int32_t icell = card.cellOf(tile);
      if (icell < 0) continue;
      // The UFO may have daubed this cell already, and daub needs an open one.
      if (!with.daubed[icell]) with.daub(card, icell, random);
      without.daub(plain, icell, random);
    }
    linesWith += with.cline;
    linesWithout += without.cline;
    roundsWon += with.cline > 0;
  }
  // Twelve lines at 6.46 % make 0.775.
  EXPECT_NEAR(linesWithout / kRounds, 0.775, 0.025);
  EXPECT_NEAR(linesWith / kRounds, 0.927, 0.025);
  EXPECT_NEAR(roundsWon / kRounds, 0.63, 0.015);
}

}  // namespace standin::islands
