/*
 * Checks how angles map to views, how turns choose their direction and end, how an offset lifts a
 * person, how leg scales move the pelvis, and which clothing locations conflict. Tables hold the
 * inputs and expected results of the broader tests. The timed tests advance a manual clock, so
 * they step through a movement without waiting.
 */
#include "avatar/model/PersonView.h"

#include <gtest/gtest.h>

#include <cmath>

#include "avatar/model/ClothingHelper.h"
#include "avatar/model/PersonAttributes.h"
#include "avatar/model/PersonOffset.h"
#include "base/Error.h"
#include "platform/clock/Clock.h"

namespace avatar {

TEST(PersonView, anAngleOnABorderBelongsToTheLowerView) {
  // 0.3141592653589793 is the border itself and stays in view 3, while 0.3142 is past it. -0.5 is
  // the same direction as 5.78, in view 2, and 7 pi comes down to pi, the back.
  const std::pair<double, int> kCases[] = {{0.3141592653589793, 3},
                                           {0.3142, 4},
                                           {0.9599310885968813, 4},
                                           {2.356194490192345, 5},
                                           {3.9269908169872414, 6},
                                           {5.323254218582705, 1},
                                           {5.986479334340551, 2},
                                           {TWOPI - 0.001, 3},
                                           {-0.5, 2},
                                           {7 * kPi, 6},
                                           {NAN, 3}};
  for (auto [angle, view] : kCases) EXPECT_EQ(PersonPartView::getViewForAngle(angle), view) << angle;
}

TEST(PersonView, turnsTheWayThatItIsTold) {
  const struct {
    double from, to, speed;
    bool fShortest, fSideOnly;
    double target;
  } kCases[] = {
      {0, 1.5 * kPi, 1, true, false, -kPi / 2},  {0, kPi, 1, true, false, -kPi},      {kPi, 0, 1, true, false, TWOPI},
      {1, 0.5, 1, false, false, 0.5 + TWOPI},    {1, 2, -1, false, false, 2 - TWOPI}, {1, kPi, 1, true, true, -kPi / 2},
      {4, kPi, 1, false, true, kPi / 2 + TWOPI},
  };
  platform::ManualClock clock;
  for (auto row : kCases) {
    PersonView view;
    view.setAngle(row.from);
    view.allowSideViewOnly = row.fSideOnly;
    view.rotateTo(row.to, row.speed, row.fShortest);
    EXPECT_NEAR(view.toAngle(), row.target, 1e-9) << row.from << " to " << row.to;
    clock.advance(500);
    EXPECT_TRUE(view.update(platform::tick()));
    EXPECT_NEAR(view.angle(), row.from + std::copysign(0.5, row.target - row.from), 0.002);
    // With the first half second this makes 7.5 radians, more than a full turn, so the turn of
    // every row has ended.
    clock.advance(7000);
    view.update(platform::tick());
    EXPECT_NEAR(view.angle(), PersonPartView::normalizeAngle(row.target), 1e-9);
    EXPECT_FALSE(view.isRotating());
  }
  EXPECT_THROW(PersonView().rotateTo(1, 0, true), Error);
}

TEST(PersonOffset, liftsEvenlyAndThenRests) {
  platform::ManualClock clock;
  PersonOffset offset;
  Position lifted;
  offset.setShoeOffset(5);
  offset.setOffset(40, 200);
  // The base height of 100 and the shoes' 5 are there at once. 40 at 200 per second adds 20 in a
  // tenth of a second, until it is used up and update returns false.
  for (auto [height, fMoved] : {std::pair{125, true}, {145, true}, {145, false}}) {
    clock.advance(100.01);
    EXPECT_EQ(offset.update({1, 2, 100}, lifted), fMoved);
    EXPECT_EQ(lifted, (Position{1, 2, double(height)}));
  }
}

TEST(PersonAttributes, thePelvisStandsOnTheLegs) {
  PersonAttributes man{.bodyType = kMale2};
  EXPECT_EQ(PersonAttributes().pelvisOffset(), 284);
  EXPECT_TRUE(man.setScale(0.8, 1.2, 1, 1, 0, NAN));
  // This call differs from the one before in the last two scales, and no change is expected: 0 and
  // NaN must count as 1.
  EXPECT_FALSE(man.setScale(0.8, 1.2, 1, 1, 1, 1));
  // The male rest pose has leg bones of 102 and 145 above a shoe joint at 27. 0.8 * 102 + 1.2 *
  // 145 + 27 is 282.6, expected here as a whole 282.
  EXPECT_EQ(man.pelvisOffset(), 282);
}

TEST(ClothingHelper, knowsWhatGoesTogether) {
  const std::tuple<const char*, const char*, bool> kCases[] = {
      {"potg", "potg", false}, {"hand", "hand", true}, {"all", "npc", false},  {"all", "all", true},
      {"all", "hat", true},    {"bell", "shoe", true}, {"wrib", "wril", true}, {"wril", "wrir", false},
      {"goat", "bear", true},  {"full", "bott", true}, {"full", "bot", false}};
  for (auto [a, b, fConflict] : kCases) {
    EXPECT_EQ(ClothingHelper::compareLocations(a, b), fConflict) << a << " " << b;
    EXPECT_EQ(ClothingHelper::compareLocations(b, a), fConflict) << b << " " << a;
  }
  EXPECT_EQ(ClothingHelper::buildBeardURL("i/beard001", "12"), "i/beard001/012");
  // A number that the path already has is replaced, not followed by a second one.
  EXPECT_EQ(ClothingHelper::buildBeardURL("i/beard001/003", "7"), "i/beard001/007");
  EXPECT_THROW(ClothingHelper::getBeardType("i/hat"), Error);
  EXPECT_FALSE(ClothingHelper::isColorVariation("monthly/2009_08/a", "monthly/2009_08/b"));
}

}  // namespace avatar
