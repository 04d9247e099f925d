#include <gtest/gtest.h>

#include "gamekit/cards/model/Card.h"
#include "gamekit/cards/model/Spread.h"
#include "gamekit/tables/model/Chips.h"
#include "gamekit/tables/model/Seats.h"

namespace gamekit {

TEST(Gamekit, cardsAreKnownByCodeTextAndPicture) {
  const struct {
    int32_t code;
    const char *st, *nameTexture;
  } kCases[] = {{0, "2s", "spade_2"}, {12, "As", "spade_a"}, {21, "10h", "heart_10"}, {35, "Jd", "diamond_j"},
                {50, "Kc", "club_k"}, {52, "?", "back"},     {-7, "?", "back"}};
  for (const auto& each : kCases) {
    EXPECT_EQ(Card(each.code).toString(), each.st);
    EXPECT_EQ(Card(each.code).nameTexture(), each.nameTexture);
    EXPECT_EQ(Card::parse(each.st), Card(each.code));
  }
  EXPECT_EQ(Card::parse("as").numberAceLow(), 1);
  EXPECT_EQ(Card::parse("KH").numberAceLow(), 13);
}

TEST(Gamekit, aLongHandLiesCloser) {
  Spread row{.middle = {500, 100}, .dx = 100, .widthMost = 300};
  EXPECT_EQ(row.spot(0, 1).at.x, 500);
  EXPECT_EQ(row.spot(0, 3).at.x, 400);
  EXPECT_EQ(row.spot(0, 7).at.x, 350);
  row.drotation = 0.1;
  EXPECT_EQ(row.spot(0, 3).rotation, -row.spot(2, 3).rotation);
  EXPECT_GT(row.spot(0, 3).at.y, row.spot(1, 3).at.y);
}

TEST(Gamekit, theOwnSeatIsAlwaysAtTheSamePlace) {
  for (int32_t mine = 0; mine < 6; ++mine) {
    EXPECT_EQ(placeOfSeat(mine, 6, mine, 2), 2);
    EXPECT_EQ(placeOfSeat((mine + 5) % 6, 6, mine, 2), 1);
    EXPECT_EQ(placeOfSeat((mine + 3) % 6, 6, mine, 2, true), 5);
  }
}

TEST(Gamekit, amountsBecomeChipsAndRoundSteps) {
  const double kValues[] = {5, 25, 100};
  EXPECT_EQ(chipsFor(235, kValues, 10), (std::vector{2, 2, 1, 0, 0}));
  EXPECT_EQ(chipsFor(1e18, kValues, 3), (std::vector{2, 2, 2}));
  EXPECT_EQ(chipsFor(2, kValues, 3), std::vector{0});
  EXPECT_EQ(roundSteps(130, 1010, 5), (std::vector<double>{130, 200, 400, 600, 800, 1000, 1010}));
  EXPECT_EQ(roundSteps(100, 40, 5), std::vector{100.});
}

}  // namespace gamekit
