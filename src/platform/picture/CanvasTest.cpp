/*
 * Draws small scenes and checks single pixels, chosen so that a mistake in order, placement or
 * blending changes the expected value. The tests cover paints, groups with masks and erasing,
 * pictures under matrices and clips, input that can't be drawn, and the bounds of paths. Where
 * rounding or smoothing is involved they compare with a tolerance, elsewhere exactly.
 */
#include "platform/picture/Canvas.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace platform {

namespace canvasTest_cpp {

int alphaAt(const Picture& picture, int x, int y) {
  return int(picture.pixel(x, y) >> 24);
}

}  // namespace canvasTest_cpp

using canvasTest_cpp::alphaAt;

// Each paint gets its own strip 10 pixels wide, so that the strips can't influence each other.
TEST(Canvas, fillsWithColorsGradientsAndPatterns) {
  Canvas canvas(40, 20);
  canvas.fill(Path({0, 0, 10, 20}), Paint(0xFF0000, 0.5));
  canvas.fill(Path({10, 0, 10, 20}), Paint::linear({0, 0}, {0, 20}, {{0, 0xFF0000}, {1, 0x0000FF}}));
  canvas.fill(Path({20, 0, 10, 20}), Paint::radial({25, 10}, 10, {{0, 0xFFFFFF}, {1, 0xFFFFFF, 0}}));
  Picture checks(2, 1, 0xFF000000);
  checks.setPixel(1, 0, 0xFFFFFFFF);
  // The offset of 1 puts the black pixel on odd columns, so column 30 is white, 31 black and 32
  // white again.
  canvas.fill(Path({30, 0, 10, 20}), Paint::pattern(checks, Matrix::translation(1, 0), false));
  Picture picture = canvas.finish();

  EXPECT_EQ(picture.pixel(5, 5), 0x80FF0000u);
  // The centre of row 0 is at 0.5 / 20 = 0.025 of the gradient, which leaves red at about 249.
  EXPECT_GT(picture.pixel(15, 0) >> 16 & 255, 240u);
  EXPECT_GT(picture.pixel(15, 19) & 255, 240u);
  EXPECT_GT(alphaAt(picture, 25, 10), 220);
  // The pixel's centre is about 9.5 from the middle of the circle of radius 10, so alpha is only
  // about 12.
  EXPECT_LT(alphaAt(picture, 25, 19), 30);
  EXPECT_EQ(picture.pixel(30, 3), 0xFFFFFFFFu);
  EXPECT_EQ(picture.pixel(31, 3), 0xFF000000u);
  EXPECT_EQ(picture.pixel(32, 3), 0xFFFFFFFFu);
}

TEST(Canvas, groupsFadeMaskAndEraseAsOnePicture) {
  Canvas canvas(30, 10);
  // The two red shapes overlap in columns 4 to 7. Column 6 must equal column 2; with alpha applied
  // to each shape, it would reach about 191 instead of 128.
  canvas.beginGroup();
  canvas.fill(Path({0, 0, 8, 10}), Paint(0xFF0000));
  canvas.fill(Path({4, 0, 6, 10}), Paint(0xFF0000));
  canvas.endGroup({.alpha = 0.5});

  canvas.beginGroup();
  canvas.fill(Path({10, 0, 10, 10}), Paint(0x00FF00));
  canvas.beginGroup();
  // The mask covers columns 0 to 14 and acts only within the outer group: green remains in 10 to
  // 14, and the first group's red isn't touched.
  canvas.fill(Path({0, 0, 15, 10}), Paint(0));
  canvas.endGroup({.blend = Blend::Mask});
  canvas.endGroup({.colors = {.green = 0, .blueOffset = 255}});

  canvas.fill(Path({20, 0, 10, 10}), Paint(0x0000FF));
  canvas.fill(Path({25, 0, 5, 10}), Paint(0, 0.5), Blend::Erase);
  Picture picture = canvas.finish();

  EXPECT_NEAR(alphaAt(picture, 2, 5), 128, 1);
  EXPECT_EQ(picture.pixel(2, 5), picture.pixel(6, 5));
  EXPECT_EQ(picture.pixel(12, 5), 0xFF0000FFu);
  // The blue offset must not colour pixels that the mask has made transparent.
  EXPECT_EQ(picture.pixel(17, 5), 0u);
  EXPECT_EQ(alphaAt(picture, 22, 5), 255);
  EXPECT_NEAR(alphaAt(picture, 27, 5), 128, 1);
}

TEST(Canvas, drawsPicturesThroughMatrices) {
  Picture arrow(4, 2, 0xFF0000FF);
  arrow.setPixel(0, 0, 0xFFFF0000);
  Canvas canvas(20, 20);
  canvas.save();
  canvas.transform(Matrix::translation(10, 0));
  // The rotation takes (x, y) to (-y, x), and the canvas then moves it by 10, so the 4 by 2
  // picture covers columns 8 and 9 and rows 0 to 3.
  canvas.draw(arrow, Matrix::rotation(M_PI / 2), {.fSmooth = false});
  canvas.restore();
  canvas.save();
  canvas.clip(Path({0, 10, 20, 3}));
  canvas.draw(arrow, Matrix::scaling(2, 2).then(Matrix::translation(0, 10)), {.alpha = 0.5});
  canvas.restore();
  Picture picture = canvas.finish();

  // After a clockwise rotation, the top left pixel is top right.
  EXPECT_EQ(picture.pixel(9, 0), 0xFFFF0000u);
  EXPECT_EQ(picture.pixel(8, 3), 0xFF0000FFu);
  // Cropped to the upper 10 rows, to leave out the second picture.
  EXPECT_EQ(picture.cropped({0, 0, 20, 10}).visibleBounds(), (Rect{8, 0, 2, 4}));
  // Smoothing must not blur the edges.
  EXPECT_NEAR(alphaAt(picture, 0, 10), 128, 1);
  EXPECT_NEAR(alphaAt(picture, 7, 12), 128, 1);
  // The doubled picture would reach down to row 13, but the clip ends after row 12.
  EXPECT_EQ(alphaAt(picture, 7, 13), 0);
}

TEST(Canvas, goesOnAfterWhatCannotBeDrawn) {
  double kNaN = std::numeric_limits<double>::quiet_NaN(), kInfinity = std::numeric_limits<double>::infinity();
  Picture dot(1, 1, 0xFFFFFFFF);
  Canvas canvas(4, 4);
  canvas.restore();
  canvas.endGroup();
  canvas.draw(Picture());
  // 1e-5 and 1e5 are finite, yet scaling both axes by them exceeds the limits of `fDrawable`: the
  // inverse reaches 1e5, or the determinant 1e10.
  for (double odd : {0., kNaN, kInfinity, 1e-200, 1e200, 1e-5, 1e5}) {
    canvas.save();
    // Some of these values can be drawn. The clip keeps them out of the right half, which is
    // checked below.
    canvas.clip(Path({0, 0, 2, 4}));
    canvas.draw(dot, Matrix::scaling(odd, 1));
    canvas.draw(dot, Matrix::translation(odd, odd));
    canvas.fill(Path::ellipse({0, odd, odd, 1}), Paint::radial({odd, 0}, odd, {{odd, 0}}));
    canvas.fill(Path().arc({0, 0}, 2, odd, 1), Paint::pattern(dot, Matrix::scaling(1, odd)));
    canvas.stroke(Path().moveTo({0, 0}).curveTo({odd, 1}, {1, 1}), odd, Paint(0, odd));
    canvas.transform(Matrix::scaling(odd, odd));
    canvas.draw(dot);
    canvas.beginGroup();
    // Deliberately in the wrong order: this must be ignored inside the group, so that the last
    // `restore` still finds the state saved at the top of the loop.
    canvas.restore();
    canvas.endGroup();
    canvas.restore();
  }
  canvas.fill(Path({2, 0, 2, 4}), Paint(0x00FF00));
  // The saved state and the group stay open, and `finish` must close both without losing the red
  // pixel.
  canvas.save();
  canvas.beginGroup();
  canvas.fill(Path({2, 2, 1, 1}), Paint(0xFF0000));
  Picture picture = canvas.finish();
  EXPECT_EQ(picture.pixel(3, 3), 0xFF00FF00u);
  EXPECT_EQ(picture.pixel(2, 2), 0xFFFF0000u);
  canvas.draw(dot);
  EXPECT_TRUE(canvas.finish().fEmpty());
}

TEST(Canvas, pathsKnowTheirBounds) {
  Rect box{10, 20, 30, 40};
  for (const Path& path : {Path(box), Path::ellipse(box), Path::roundedRect(box, 7)}) {
    Rect bounds = path.bounds(Matrix::scaling(2, 1));
    EXPECT_NEAR(bounds.x, 20, 1e-9);
    EXPECT_NEAR(bounds.y, 20, 1e-9);
    EXPECT_NEAR(bounds.width, 60, 1e-9);
    EXPECT_NEAR(bounds.height, 40, 1e-9);
  }
  // The curve rises only halfway to its control point at height 10, so the bounds must not include
  // that point.
  Rect bow = Path().moveTo({0, 0}).curveTo({5, 10}, {10, 0}).bounds();
  EXPECT_NEAR(bow.height, 5, 1e-6);
}

}  // namespace platform
