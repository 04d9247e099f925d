/*
 * Checks the room view on three stages of height 2160: two whose room is filled, with the info bar
 * on top and at the right, and one between them where the view keeps 4:3 and is centred.
 */
#include "shell/ground/Frame.h"

#include <gtest/gtest.h>

namespace shell {

TEST(Frame, roomsFillTheirAreaUnlessThatWouldSquashThem) {
  struct {
    double widthStage;
    Rect rcRoomView;
  } constexpr kCases[] = {
      {2880, {480, 280, 2400, 1880}},                  // 4:3
      {3456, {714.6666667, 280, 2506.6666667, 1880}},  // 16:10
      {3840, {480, 0, 2880, 2160}},                    // 16:9
  };
  for (const auto& [widthStage, expected] : kCases) {
    Rect rc = Frame{widthStage, 2160}.rcRoomView();
    // The tolerance allows for the rounded thirds among the expected values.
    EXPECT_NEAR(rc.x, expected.x, 0.01) << widthStage;
    EXPECT_NEAR(rc.y, expected.y, 0.01) << widthStage;
    EXPECT_NEAR(rc.width, expected.width, 0.01) << widthStage;
    EXPECT_NEAR(rc.height, expected.height, 0.01) << widthStage;
  }
}

}  // namespace shell
