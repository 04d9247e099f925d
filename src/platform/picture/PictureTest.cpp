/*
 * Tests pictures and effects on small images, many of whose results can be worked out by hand. The
 * cases cover sharing of pixels between copies, cutting of rectangles at the edges, extreme
 * numbers, colour transforms, and the area and weight of blur, glow and shadow.
 */
#include "platform/picture/Picture.h"

#include <gtest/gtest.h>

#include <limits>

#include "platform/picture/Effects.h"

namespace platform {

TEST(Picture, copiesPartWhenOneIsChanged) {
  Picture first(3, 2, 0xFF102030);
  Picture second = first;
  EXPECT_EQ(first.pixels(), second.pixels());
  second.setPixel(1, 1, 0x80FF8000);
  EXPECT_EQ(first.pixel(1, 1), 0xFF102030u);
  EXPECT_EQ(second.pixel(1, 1), 0x80FF8000u);
  // The order in memory is the GPU's: blue, green, red, alpha, premultiplied.
  auto* bytes = reinterpret_cast<const unsigned char*>(second.pixels() + 4);
  // Pixel 4 is (1, 1) in a picture 3 wide. Alpha 0x80 halves the colours: green 128 * 128 / 255 =
  // 64.25 is stored as 0x40.
  EXPECT_EQ(bytes[0], 0);
  EXPECT_EQ(bytes[1], 0x40);
  EXPECT_EQ(bytes[2], 0x80);
  EXPECT_EQ(bytes[3], 0x80);
}

TEST(Picture, rectanglesAreCutAtTheEdges) {
  Picture picture(4, 4);
  // Columns -5 to 1 and rows 3 to 902 are cut to columns 0 and 1 of row 3.
  picture.fill({-5, 3, 7, 900}, 0xFFFF0000);
  EXPECT_EQ(picture.visibleBounds(), (Rect{0, 3, 2, 1}));

  // Copies a part of the picture to itself, overlapping and partly outside.
  picture.copyPixels(picture, {0, 2, 4, 2}, 1, 1);
  EXPECT_EQ(picture.pixel(1, 2), 0xFFFF0000u);
  EXPECT_EQ(picture.pixel(2, 2), 0xFFFF0000u);
  EXPECT_EQ(picture.pixel(0, 2), 0u);
  EXPECT_EQ(picture.pixel(3, 2), 0u);
  EXPECT_EQ(picture.cropped({1, 2, 10, 1}).width(), 10);
  EXPECT_EQ(picture.cropped({1, 2, 10, 1}).visibleBounds(), (Rect{0, 0, 2, 1}));

  double kNaN = std::numeric_limits<double>::quiet_NaN(), kHuge = 1e300;
  // NaN becomes 0, and the huge values become plus or minus 2^30. Both areas turn out empty, so
  // the two calls return without touching a pixel.
  picture.fill({kNaN, -kHuge, kHuge, kHuge}, 0xFF000000);
  picture.copyPixels(picture, {-kHuge, 0, kHuge, kNaN}, std::numeric_limits<int>::max(), -7);
  EXPECT_TRUE(Picture(100000, 1).fEmpty());
  EXPECT_TRUE(Picture(-1, 5).fEmpty());
  EXPECT_TRUE(Picture().scaled(10, 10).fEmpty());
}

TEST(Picture, colorsChange) {
  Picture picture(1, 1, 0x80646464);
  picture.transformColors({.red = 0, .green = 2, .redOffset = 255, .greenOffset = -300});
  // Red is 100 * 0 + 255 = 255, green 100 * 2 - 300 is clamped to 0, and blue and alpha stay.
  EXPECT_EQ(picture.pixel(0, 0), 0x80FF0064u);
}

TEST(Effects, stayWithinTheirReachAndKeepTheWeight) {
  Picture dot(41, 41);
  dot.setPixel(20, 20, 0xFFFFFFFF);
  dot.fill({19, 19, 3, 3}, 0xFFFFFFFF);

  Picture soft = dot;
  applyEffect(soft, Effect::blur(9));
  Rect reach = soft.visibleBounds();
  EXPECT_LE(reach.width, 3 + 2 * 9 * 0.67 + 1);
  EXPECT_GE(reach.width, 9);
  EXPECT_EQ(reach.center(), (Point{20.5, 20.5}));
  int weight = 0;
  for (int i = 0; i < 41 * 41; ++i) weight += int(soft.pixels()[i] >> 24);
  // A blur spreads the alpha of the nine opaque pixels but should keep its sum, 9 * 255 = 2295,
  // within a tenth.
  EXPECT_NEAR(weight, 9 * 255, 9 * 255 * 0.1);

  Picture glowing = dot, dense = dot;
  applyEffect(glowing, Effect::glow(0x00FF00, 1, 6));
  applyEffect(dense, Effect::glow(0x00FF00, 3, 6));
  EXPECT_EQ(glowing.pixel(20, 20), 0xFFFFFFFFu);
  EXPECT_EQ(glowing.pixel(18, 20) & 0xFFFFFF, 0x00FF00u);
  EXPECT_GT(dense.pixel(18, 20) >> 24, glowing.pixel(18, 20) >> 24);

  Picture shadowed = dot;
  applyEffect(shadowed, Effect::dropShadow(10, 90, 0x0000FF, 1, 0));
  // The block covers rows 19 to 21 and its shadow, 10 lower, rows 29 to 31, which makes a height
  // of 13.
  EXPECT_EQ(shadowed.visibleBounds(), (Rect{19, 19, 3, 13}));
  EXPECT_EQ(shadowed.pixel(20, 30), 0xFF0000FFu);
  applyEffect(shadowed, Effect::blur(1e9));
  applyEffect(shadowed, Effect::glow(0, std::numeric_limits<double>::quiet_NaN(), -4));
}

}  // namespace platform
