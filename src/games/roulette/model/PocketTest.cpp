/*
 * Checks the table of bets as a whole: how many there are of each type, what they return, and that
 * each is found again by its place and by its ids. Further tests compare the areas with the
 * numbers covered, and check the wheel's order and the lookup.
 */
#include "games/roulette/model/Pocket.h"

#include <gtest/gtest.h>

#include <map>

namespace roulette {

TEST(RoulettePockets, areAllThereAndReturnWhatTheyShould) {
  std::map<int32_t, int> mp_type_count;
  for (const Pocket& pocket : Pocket::all()) {
    ++mp_type_count[pocket.type()];
    int chips = 0;
    for (int32_t number = 0; number < kNumbers; ++number) {
      // Adds up the returns of one chip over all numbers. A split covers 2 numbers at 18 each,
      // which makes 36; the top line covers 5 at 7, which makes 35.
      chips += pocket.betLocation.hasValue(number) ? pocket.payout() + 1 : 0;
    }
    EXPECT_EQ(chips, pocket.type() == kTopLine ? 35 : 36) << pocket.stkeyName();
    EXPECT_EQ(Pocket::at(pocket.getChipPosition()), &pocket) << pocket.stkeyName();
    EXPECT_EQ(Pocket::getPocketFromBetLocation(pocket.betLocation), &pocket);
  }
  // The 62 splits are 24 upwards, 33 to the right and 5 at the zeros.
  const std::map<int32_t, int> wanted{{1, 38}, {2, 62}, {3, 12}, {4, 3},  {5, 22}, {6, 1},
                                      {7, 11}, {8, 3},  {9, 3},  {10, 2}, {11, 2}, {12, 2}};
  EXPECT_EQ(mp_type_count, wanted);
}

TEST(RoulettePockets, linesTouchTheNumbersThatTheyCover) {
  for (const Pocket& pocket : Pocket::all()) {
    if (pocket.fField()) continue;
    for (int32_t number = 0; number < kNumbers; ++number) {
      // Chips on lines lie on the edges of boxes, and growing by 1 makes those count as touched.
      // The reverse isn't asked, since a street's chip touches only its lowest number.
      bool fTouches = Pocket::getNumberPocket(number).rect.grown(1, 1).contains(pocket.getChipPosition());
      EXPECT_TRUE(!fTouches || pocket.betLocation.hasValue(number)) << pocket.stkeyName() << " " << number;
    }
  }
}

TEST(RoulettePockets, coloursAlternateOnTheWheel) {
  for (int32_t i = 0; i < kNumbers; ++i) EXPECT_NE(colorOf(kWheel[i]), colorOf(kWheel[(i + 1) % kNumbers]));
  EXPECT_TRUE(fRed(1));
  EXPECT_EQ(kWheel[kNumbers / 2], kDoubleZero);
}

TEST(RoulettePockets, areFoundByTheServersOtherNames) {
  EXPECT_EQ(Pocket::getPocketFromBetLocation({kStreetOther, {6, 5, 4}})->payout(), 11);
  EXPECT_EQ(Pocket::getPocketFromBetLocation({kDoubleStreetOther, {1, 2, 3, 4, 5, 6}})->payout(), 5);
  EXPECT_EQ(Pocket::getPocketFromBetLocation({kSplit, {3, 4}}), nullptr);
  EXPECT_EQ(Pocket::getPocketFromBetLocation({99, {}}), nullptr);
}

}  // namespace roulette
