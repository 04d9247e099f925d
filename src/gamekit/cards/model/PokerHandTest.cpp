#include "gamekit/cards/model/PokerHand.h"

#include <gtest/gtest.h>
#include <utility>

#include <algorithm>
#include <vector>

#include "core/helpers/HelperString.h"

namespace gamekit {
namespace pokerHandTest_cpp {

PokerValue valueOf(std::string_view st) {
  std::vector<Card> cards;
  for (std::string_view card : HelperString::split(st, ' ')) cards.push_back(Card::parse(card));
  EXPECT_TRUE(PokerValue(bestFiveOf(cards)) == PokerValue(cards)) << st;
  return PokerValue(cards);
}

TEST(PokerHand, allHandsComeAsOftenAsPublished) {
  std::vector<int> counts(9);
  std::vector<char> seen(9 << 20);
  int cvalue = 0;
  for (int a = 0; a < 52; ++a)
    for (int b = 0; b < a; ++b)
      for (int c = 0; c < b; ++c)
        for (int d = 0; d < c; ++d) {
          FiveCards cards{Card(a), Card(b), Card(c), Card(d)};
          for (int e = 0; e < d; ++e) {
            cards[4] = Card(e);
            PokerValue value(cards);
            ++counts[int(value.kind())];
            cvalue += !std::exchange(seen[value.number()], true);
          }
        }
  EXPECT_EQ(counts, (std::vector{1'302'540, 1'098'240, 123'552, 54'912, 10'200, 5108, 3744, 624, 40}));
  EXPECT_EQ(cvalue, 7462);
}

TEST(PokerHand, theBestFiveOfEachBeatThoseBefore) {
  const char* const kRising[] = {
      "As Kd 9h 7c 4s 3d 2h", "As Kd 9h 7c 5s 3d 2h", "2s 2d Ah Kc Qs",       "3s 3d 4h 5c 7s",
      "3s 3d 2h 2c As",       "4s 4d 3h 3c 2s 2d 5h", "4s 4d 3h 3c 2s 2d 6h", "2s 2d 2h 3c 4s",
      "As 2d 3h 4c 5s Kd Qh", "As 2d 3h 4c 5s 6d",    "10s Jd Qh Kc As",      "2s 3s 4s 5s 7s 6d",
      "2s 2d 2h Ac As",       "3s 3d 3h 2c 2s 2d",    "2s 2d 2h 2c 3s",       "As 2s 3s 4s 5s Ks"};
  for (std::size_t i = 1; i < std::size(kRising); ++i) {
    EXPECT_LT(valueOf(kRising[i - 1]).number(), valueOf(kRising[i]).number()) << kRising[i];
  }
  EXPECT_TRUE(valueOf("As Ad Kh Qc Js 3d 2h") == valueOf("Ah Ac Ks Qd Jh 9d 8h"));
}

}  // namespace pokerHandTest_cpp
}  // namespace gamekit
