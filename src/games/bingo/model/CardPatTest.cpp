#include "games/bingo/model/CardPat.h"

#include <gtest/gtest.h>

#include <set>

namespace bingo {

TEST(BingoPatterns, eachSetHasItsNumberOfDifferentPatterns) {
  const std::size_t counts[] = {12, 1, 1, 8, 4, 2, 9, 2, 2, 4, 66, 1, 13, 10, 4, 48, 6, 24, 36};
  for (int32_t number = 1; number <= KcardPats::MAX_PATTERNS; ++number) {
    std::set<uint32_t> different;
    for (CardPat cardpat : KcardPats::fromNumber(number).rgCardPat) different.insert(cardpat.bits());
    EXPECT_EQ(different.size(), counts[number - 1]) << number;
    EXPECT_EQ(KcardPats::fromNumber(number).number, number);
  }
  for (int32_t number : {0, 20, -1}) EXPECT_EQ(KcardPats::fromNumber(number).number, KcardPats::Standard);
}

TEST(BingoPatterns, judgeACardThatLacksOneSquareOfTwoPatterns) {
  using C = CardPatController;
  const CardPat top("11111"), left("10000 10000 10000 10000 10000");
  C::parseServerCardPatternStrings({"11111", "10000 10000 10000 10000 10000"});
  CardPat daubs("11110 10000 10100 10000 00000");

  EXPECT_FALSE(C::fBingo(daubs));
  EXPECT_EQ(C::getMinimumDaubsNeededForBingo(daubs), 1);
  EXPECT_EQ(C::getOneLeftContributors(daubs).bits(), top.bits() | left.bits());
  EXPECT_EQ(C::getLastDaubForBingoFromRgCardPat(daubs, C::rgcardpatBingo()), CardPat("00001 00000 00000 00000 10000"));

  daubs.daubCoord(4, 0);
  EXPECT_TRUE(C::fBingo(daubs));
  EXPECT_EQ(C::cardpatLastBingo, left);
  daubs.daubCoord(0, 4);
  EXPECT_TRUE(C::fBingo(daubs));
  EXPECT_EQ(C::cardpatLastBingo, top);

  C::parseServerCardPatternStrings({});
  EXPECT_FALSE(C::fBingo(daubs));
  EXPECT_EQ(C::rgcardpatBingo().size(), 12u);
}

}  // namespace bingo
