/*
 * Checks the rules of the lottery without a running world: how often each prize is won, which
 * tickets are valid, and how a long list of small wins is shortened.
 */
#include <gtest/gtest.h>
#include <tuple>

#include <algorithm>

#include "standin/lottery/Prizes.h"

namespace standin {
namespace lotteryTest_cpp {

using namespace ::lottery;

TEST(Lottery, allTicketsWinAsOftenAsTheyShould) {
  const Numbers drawn{17, 3, 9, 20, 3};
  std::vector<int> counts(lotteryPrizes().size());
  int cticket = 0;
  // Keeping a > b > c > d visits each choice of four numbers once: 4,845 choices times 5
  // ultraballs are 24,225 tickets.
  for (int a = 1; a <= kNormalMost; ++a) {
    for (int b = 1; b < a; ++b) {
      for (int c = 1; c < b; ++c) {
        for (int d = 1; d < c; ++d) {
          for (int ultraball = 1; ultraball <= kUltraMost; ++ultraball, ++cticket) {
            // Packing and unpacking each ticket on the way tests that pair of functions too.
            const LottoRule* prize = prizeOf(unpack(pack({a, b, c, d, ultraball})), drawn);
            if (prize) ++counts[prize - lotteryPrizes().data()];
          }
        }
      }
    }
  }
  EXPECT_EQ(cticket, 24'225);
  EXPECT_EQ(counts, (std::vector{1, 4, 64, 256, 720, 2880, 2240, 1820}));
}

TEST(Lottery, onlyRealTicketsAreValid) {
  // In turn: a number too few, a repeated one, a zero, one above 20, and an ultraball above 5.
  for (const Numbers& bad :
       {Numbers{1, 2, 3, 4}, {1, 1, 3, 4, 1}, {0, 2, 3, 4, 1}, {1, 2, 3, 21, 1}, {1, 2, 3, 4, 6}}) {
    EXPECT_FALSE(fValid(bad));
  }
  for (int i = 0; i < 100; ++i) EXPECT_TRUE(fValid(quickPick({20})));
}

TEST(Lottery, smallWinsAreFoldedFromTwentyOn) {
  std::vector<WinningTicket> tickets(14, {{300'001, 0}});
  for (Prize prize : {Prize{300'000, 0}, {5000, 2}, {0, 3}, {0, 4}, {0, 0}}) tickets.push_back({prize});
  // Nineteen tickets keep a line each. The twentieth brings on the folding: 16 lines remain single
  // and two stand for two wins each.
  EXPECT_EQ(foldSmallWins(tickets).size(), 19u);

  tickets.push_back({{0, 1}});
  std::ranges::stable_sort(tickets, &fGreaterPrize);
  std::vector<WinningTicket> lines = foldSmallWins(tickets);
  ASSERT_EQ(lines.size(), 18u);
  EXPECT_EQ(lines[0].gems, 4u);
  EXPECT_EQ(std::tuple(lines[16].cSmallWins, lines[16].coins, lines[16].gems), std::tuple(2, 305'000u, 0u));
  EXPECT_EQ(std::tuple(lines[17].cSmallWins, lines[17].coins, lines[17].gems), std::tuple(2, 0u, 4u));
}

}  // namespace lotteryTest_cpp
}  // namespace standin
