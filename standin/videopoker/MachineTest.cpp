/*
 * Checks the pay tables by going through every possible hand, and the suggested holds by examples.
 * A survey takes two passes: the first adds what each winning hand pays to sums kept for every
 * subset of its cards, and the second reads those sums to find the best draw from each hand. The
 * second pass needs the finished sums, so the two can't be merged. Both rely on card codes from 0
 * to 51 in rising order.
 */
#include "standin/videopoker/Machine.h"

#include <gtest/gtest.h>
#include <algorithm>

#include <bit>
#include <map>

#include "core/helpers/HelperString.h"

namespace standin::videopoker {
namespace machineTest_cpp {

using gamekit::Card;
using Type = VideoPokerGameType;
using Winning = VideoPokerWinningHand;

// The sum of what all hands pay that contain certain held cards. The value of each draw can be calculated from these
// sums.
class Sums {
 public:
  // The index of the held cards. Their codes must be in rising order.
  static int indexOf(const int* codes, Choice choice) {
    // Numbers the subsets of one size without gaps, by adding binomials. Holding codes 3 and 10
    // gives C(3,1) + C(10,2) = 3 + 45 = 48, and the pairs begin at 53, so the index is 101.
    int index = 0, count = 0;
    for (int i = 0; i < 5; ++i) {
      if (choice >> i & 1) index += kBinomial.of[codes[i]][++count];
    }
    return index + kFirst[count];
  }

  // The hand counts for all 32 subsets of its cards, from none to all five.
  void add(const int* codes, int factor) {
    for (Choice choice = 0; choice < 32; ++choice) m_sums[indexOf(codes, choice)] += factor;
  }

  double worthOfBestDraw(const int* codes) const {
    double sums[32], best = 0;
    for (Choice choice = 0; choice < 32; ++choice) sums[choice] = m_sums[indexOf(codes, choice)];
    // Hands that contain a discarded card are subtracted, since that can't be drawn again.
    for (Choice bit = 1; bit < 32; bit *= 2) {
      // Only entries without the bit change, and they read entries with it, so the order within a
      // pass doesn't matter. After five passes each entry covers just the hands that share exactly
      // the held cards with this one.
      for (Choice choice = 0; choice < 32; ++choice) sums[choice] -= choice & bit ? 0 : sums[choice | bit];
    }
    for (Choice choice = 0; choice < 32; ++choice) {
      // Divides by the number of ways to draw from the 47 unseen cards: 1 when all five are held,
      // 47 when four are.
      best = std::max(best, sums[choice] / kBinomial.of[47][5 - std::popcount(choice)]);
    }
    return best;
  }

 private:
  struct Binomial {
    constexpr Binomial() : of{} {
      for (int n = 0; n <= 52; ++n) {
        of[n][0] = 1;
        // Pascal's rule. Row 0 has no row above it, so `n &&` skips it and leaves zeros after its
        // first entry.
        for (int k = 1; n && k <= 5; ++k) of[n][k] = of[n - 1][k - 1] + of[n - 1][k];
      }
    }
    int of[53][6];
  };
  static const Binomial kBinomial;
  // Where the subsets of each size begin. The steps are C(52,k): 1, 52, 1326 and so on. The last
  // number is the size of the whole table.
  static constexpr int kFirst[] = {0, 1, 53, 1379, 23'479, 294'204, 2'893'164};
  std::vector<int32_t> m_sums = std::vector<int32_t>(kFirst[6]);
};
const Sums::Binomial Sums::kBinomial;

// Each code stays below the next, so every hand comes once and sorted. The same array is reused
// for each call, so the function must not keep the pointer.
template <class Function>
void forAllHands(Function function) {
  int c[5];
  for (c[4] = 0; c[4] < 52; ++c[4])
    for (c[3] = 0; c[3] < c[4]; ++c[3])
      for (c[2] = 0; c[2] < c[3]; ++c[2])
        for (c[1] = 0; c[1] < c[2]; ++c[1])
          for (c[0] = 0; c[0] < c[1]; ++c[0]) function(c);
}

// How many hands this one stands for. Hands that only differ in their suits have the same value, so one of them counts
// for all, and the others have weight 0.
int weightOf(const int* codes) {
  // Each suit becomes a mask of its ranks. Only the arrangement with masks in falling order
  // counts, and it stands for 24 arrangements, less those that swap equal masks. A flush has three
  // empty suits: 24 / 2 / 3 = 4.
  int ranks[4] = {}, weight = 24;
  for (int i = 0; i < 5; ++i) ranks[codes[i] / 13] |= 1 << codes[i] % 13;
  for (int suit = 1, cequal = 1; suit < 4; ++suit) {
    if (ranks[suit] > ranks[suit - 1]) return 0;
    cequal = ranks[suit] == ranks[suit - 1] ? cequal + 1 : 1;
    weight /= cequal;
  }
  return weight;
}

struct Survey {
  std::map<std::string_view, int> counts;
  double percentReturned = 0;
};

Survey survey(const Type& type) {
  Survey survey;
  Sums sums;
  forAllHands([&](const int* c) {
    FiveCards cards{Card(c[0]), Card(c[1]), Card(c[2]), Card(c[3]), Card(c[4])};
    const Winning& hand = Winning::fromCards(type, cards);
    if (!hand.fWins()) return;
    ++survey.counts[hand.stkey];
    sums.add(c, hand.getPayoutFactor(type, 5));
  });
  forAllHands([&](const int* c) {
    // The weights add up to 2,598,960, the number of hands, so this is an average. Hands of weight
    // 0 skip the costly search.
    if (int weight = weightOf(c)) survey.percentReturned += weight * sums.worthOfBestDraw(c) * 100 / 2'598'960;
  });
  return survey;
}

TEST(VideoPoker, jacksOrBetterReturnsWhatIsPublished) {
  Survey jacks = survey(Type::kJacksOrBetter);
  EXPECT_EQ(jacks.counts["royal"], 4);
  // Four ranks from jack to ace, 6 pairs of each, and 220 * 64 choices of the other three cards.
  EXPECT_EQ(jacks.counts["jacks"], 337'920);
  EXPECT_NEAR(jacks.percentReturned, 95.00, 0.005);
}

TEST(VideoPoker, deucesWildReturnsWhatIsPublished) {
  Survey deuces = survey(Type::kDeucesWild);
  // Whole maps are compared, so an unexpected kind of win fails too.
  EXPECT_EQ(deuces.counts, (std::map<std::string_view, int>{{"royal", 4},
                                                            {"four_deuces", 48},
                                                            {"wild_royal", 480},
                                                            {"five", 624},
                                                            {"straight_flush", 2068},
                                                            {"four", 31'552},
                                                            {"full_house", 12'672},
                                                            {"flush", 14'472},
                                                            {"straight", 62'232},
                                                            {"three", 355'080}}));
  EXPECT_NEAR(deuces.percentReturned, 94.34, 0.005);
}

TEST(VideoPoker, doubleBonusReturnsWhatIsPublished) {
  EXPECT_NEAR(survey(Type::kDoubleDouble).percentReturned, 94.66, 0.005);
}

TEST(VideoPoker, theMachineSuggestsWhatPaysOrMay) {
  // An x marks a held card. Four aces with a 9 drop the 9, but a 3 is held because it raises the
  // pay.
  const struct {
    const Type& type;
    const char *stCards, *stHeld;
  } kCases[] = {{Type::kJacksOrBetter, "Js Jd 4s 7s 9s", "xx..."}, {Type::kJacksOrBetter, "4d 4s Ks 7s 9s", ".xxxx"},
                {Type::kJacksOrBetter, "4d 4s 5h 6s 7c", "xx..."}, {Type::kJacksOrBetter, "4d Ks 5h 6s 7c", "x.xxx"},
                {Type::kJacksOrBetter, "4d Ks 9h As 7c", ".x.x."}, {Type::kDeucesWild, "4d Ks 9h As 7c", "....."},
                {Type::kDeucesWild, "2d Ks Kh 5s 9c", "xxx.."},    {Type::kDoubleDouble, "As Ah Ad Ac 9s", "xxxx."},
                {Type::kDoubleDouble, "As Ah Ad Ac 3s", "xxxxx"},  {Type::kDeucesWild, "2d Ks 9s 5s 4c", "x...."},
                {Type::kDeucesWild, "2d 7s 8s 9s Kc", "xxxx."},    {Type::kDeucesWild, "2d 2s 7h 8c 9d", "xx..."}};
  for (const auto& each : kCases) {
    FiveCards cards;
    for (int i = 0; std::string_view st : HelperString::split(each.stCards, ' ')) cards[i++] = Card::parse(st);
    std::string stHeld;
    for (int i = 0; i < 5; ++i) stHeld += suggestedHolds(each.type, cards) >> i & 1 ? 'x' : '.';
    EXPECT_EQ(stHeld, each.stHeld) << each.stCards;
  }
}

}  // namespace machineTest_cpp
}  // namespace standin::videopoker
