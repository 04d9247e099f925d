/*
 * Checks the scoring of dice against counts over all possible rolls, then the order of
 * combinations, the selecting and deselecting of dice, and the payout at the milestones. scored()
 * gives the tests a roll with everything selected that scores, and addUp sums over all rolls of a
 * number of dice.
 */
#include "games/dodadu/model/Roll.h"

#include <gtest/gtest.h>
#include <utility>

#include <algorithm>

#include "games/dodadu/model/Tables.h"

namespace dodadu::roll_test {

std::vector<int32_t> pointsOf(const Roll& roll) {
  std::vector<int32_t> points;
  for (const Roll::Score& score : roll.scores()) points.push_back(score.points);
  return points;
}

Roll scored(Faces faces) {
  Roll roll(std::move(faces));
  roll.selectAll();
  return roll;
}

struct Totals {
  int64_t cbust = 0, cstraight = 0, callScore = 0, points = 0;
};

// Adds up the points of all rolls of so many dice. Each set of faces is rolled once, and weighted by the number of its
// orders.
void addUp(Totals& totals, Faces faces, std::size_t cdie) {
  if (faces.size() < cdie) {
    // Going on from the last face keeps the faces in ascending order, so each set comes up once,
    // and next_permutation below starts from its first order and counts them all: 1, 1, 2 has 3.
    for (int32_t face = faces.empty() ? 1 : faces.back(); face <= 6; ++face) {
      Faces more = faces;
      more.push_back(face);
      addUp(totals, more, cdie);
    }
    return;
  }
  Roll roll = scored(faces);
  int64_t corder = 1;
  while (std::next_permutation(faces.begin(), faces.end())) ++corder;
  totals.cbust += corder * roll.scores().empty();
  totals.cstraight += corder * roll.fStraight();
  totals.callScore += corder * (roll.cdieSelected() == 6);
  totals.points += corder * roll.points();
}

TEST(DiceRoll, allRollsScoreAsCounted) {
  // One die busts on 2, 3, 4 and 6. Three dice without 1 or 5 have 64 orders, of which 4 are three
  // of a kind, which leaves 60.
  const int64_t kBusts[] = {4, 16, 60, 204, 600, 1440};
  Totals totals;
  for (std::size_t cdie = 1; cdie <= 6; ++cdie) {
    // Starts the totals anew, so that those checked after the loop are for six dice only.
    addUp(totals = {}, {}, cdie);
    EXPECT_EQ(totals.cbust, kBusts[cdie - 1]) << cdie;
  }
  EXPECT_EQ(totals.cstraight, 720);
  EXPECT_EQ(totals.callScore, 1548);
  EXPECT_EQ(totals.points, 16'463'250);
}

TEST(DiceRoll, scoresComeInTheirOrder) {
  EXPECT_EQ(pointsOf(scored({5, 5, 5, 5, 5, 1})), (std::vector{500, 100, 50, 50}));
  EXPECT_EQ(pointsOf(scored({6, 6, 6, 6, 6, 6})), (std::vector{600, 600}));
  EXPECT_EQ(scored({4, 2, 6, 1, 5, 3}).scores()[0].slots, (std::vector{3, 1, 5, 0, 4, 2}));
}

TEST(DiceRoll, diceTakeAlongThoseThatTheyScoreWith) {
  Roll ones = scored({1, 1, 1, 1, 3, 3});
  ones.deselect(3);
  EXPECT_EQ(pointsOf(ones), (std::vector{1000}));
  ones.deselect(0);
  EXPECT_EQ(pointsOf(ones), (std::vector{100, 100}));
  // Slot 3 joins the singles in slots 1 and 2, and slot 0 stays out.
  ones.select(3);
  EXPECT_EQ(pointsOf(ones), (std::vector{1000}));
  ones.select(4);
  EXPECT_EQ(ones.cdieSelected(), 3);

  for (const Faces& faces : {Faces{4, 2, 4, 4}, Faces{1, 2, 3, 4, 5, 6}}) {
    Roll roll = scored(faces);
    int32_t points = roll.points();
    roll.deselect(0);
    EXPECT_EQ(roll.cdieSelected(), 0);
    roll.select(3);
    EXPECT_EQ(roll.points(), points);
  }
}

TEST(DiceRoll, milestonesPay) {
  // 2999 falls one point short of the first milestone, and 7499 still pays the 4 stakes of 7000.
  for (auto [score, coins] : {std::pair{2999, 0}, {3000, 500}, {7499, 4000}, {7500, 5000}, {25'000, 40'000}})
    EXPECT_EQ(getPayoutForScore(score, 1000), coins) << score;
  // Forty times the largest stake doesn't fit in 32 bits.
  EXPECT_EQ(getPayoutForScore(10'000, 500'000'000), 20'000'000'000);
}

}  // namespace dodadu::roll_test
