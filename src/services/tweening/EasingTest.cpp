/*
 * Samples the easing functions at the start, a quarter, half and the end, and compares them with
 * known shares. The stateless ones are sampled again with another start, change and duration to
 * show that they scale. Parabolas are tested separately for keeping their first curve.
 */
#include "services/tweening/Easing.h"

#include <gtest/gtest.h>

namespace services {

TEST(Easing, passesThroughItsMarks) {
  struct {
    const char* name;
    Easing easing;
    double quarter, half;
  } cases[] = {
      {"linear", &EasingLinear::easeNone, 0.25, 0.5},
      {"sine in", &EasingSine::easeIn, 0.0761205, 0.2928932},
      {"sine out", &EasingSine::easeOut, 0.3826834, 0.7071068},
      {"sine in and out", &EasingSine::easeInOut, 0.1464466, 0.5},
      {"cubic in", &EasingCubic::easeIn, 0.015625, 0.125},
      {"cubic out", &EasingCubic::easeOut, 0.578125, 0.875},
      {"cubic in and out", &EasingCubic::easeInOut, 0.0625, 0.5},
      {"back in", &EasingBack::easeIn, -0.0641366, -0.0876975},
      {"back out", &EasingBack::easeOut, 0.8174097, 1.0876975},
      {"back in and out", &EasingBack::easeInOut, -0.0996819, 0.5},
      {"bounce", &EasingBounce::easeOut, 0.4726563, 0.765625},
      {"parabola out", EasingParabola::easeOut(), 0.4375, 0.75},
      {"parabola in", EasingParabola::easeIn(), 0.0625, 0.25},
      {"parabola beyond", EasingParabola::ease(2), 1.375, 2},
      {"parabola by values", EasingParabola::easeCtrl(0, 250), 0.75, 1.1666667},
  };
  for (auto& expected : cases) {
    SCOPED_TRACE(expected.name);
    // This first call also fixes the curve of a parabola, so the samples below must use the same
    // start, change and duration.
    EXPECT_NEAR(expected.easing(0, 0, 1, 1000), 0, 1e-9);
    EXPECT_NEAR(expected.easing(250, 0, 1, 1000), expected.quarter, 1e-6);
    EXPECT_NEAR(expected.easing(500, 0, 1, 1000), expected.half, 1e-6);
    EXPECT_NEAR(expected.easing(1000, 0, 1, 1000), 1, 1e-9);
    // A quarter of the way is 5 of 20 here; linear easing gives 100 - 40 * 0.25 = 90. Parabolas
    // would ignore the new values.
    if (!std::string_view(expected.name).starts_with("parabola")) {
      EXPECT_NEAR(expected.easing(5, 100, -40, 20), 100 - 40 * expected.quarter, 1e-4);
    }
  }
  // With u = -0.5 and an overshoot of 3 the result is 0.25 * (4 * -0.5 + 3) + 1 = 1.25.
  EXPECT_NEAR(EasingBack::easeOut(1, 0, 1, 2, 3), 1.25, 1e-9);

  // A parabola keeps the curve of the first values that it gets.
  Easing parabola = EasingParabola::easeOut();
  parabola(0, 0, 100, 1000);
  // The curve still runs from 0 to 100, so half the time gives 75, whatever start and change are
  // passed now.
  EXPECT_NEAR(parabola(500, 50, 10, 1000), 75, 1e-9);
}

}  // namespace services
