/*
 * Checks rectangles and matrices on small worked cases; results of a rotation are compared within
 * 1e-9, since the computed cosine of M_PI / 2 isn't exactly 0.
 */
#include "base/Geometry.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace base {

TEST(Geometry, rectanglesMeetAndGrow) {
  Rect left{0, 0, 10, 10}, right{5, -5, 10, 10}, apart{20, 20, 1, 1};
  EXPECT_EQ(left.intersection(right), (Rect{5, 0, 5, 5}));
  EXPECT_EQ(left.intersection(apart), Rect());
  EXPECT_EQ(left.united(right), (Rect{0, -5, 15, 15}));
  // This one has no width and is ignored; otherwise the left edge would move to -50.
  EXPECT_EQ(left.united(Rect{-50, 0, 0, 9}), left);
  EXPECT_TRUE(left.contains({0, 0}));
  EXPECT_FALSE(left.contains({10, 0}));
}

TEST(Geometry, matricesCombineAndUndo) {
  Matrix child = Matrix::scaling(2, 3).then(Matrix::translation(10, 20));
  Matrix parent = Matrix::rotation(M_PI / 2).then(Matrix::translation(100, 0));
  Matrix both = child.then(parent);
  // (1, 1) becomes (12, 23), after a quarter turn clockwise (-23, 12), and is then moved.
  Point moved = both.apply(Point{1, 1});
  EXPECT_NEAR(moved.x, 77, 1e-9);
  EXPECT_NEAR(moved.y, 12, 1e-9);
  Point back = both.inverse().apply(moved);
  EXPECT_NEAR(back.x, 1, 1e-9);
  EXPECT_NEAR(back.y, 1, 1e-9);
  // The square is scaled and moved to x 10 to 14, y 20 to 26, turned to x -26 to -20, y 10 to 14,
  // and then moved right by 100.
  Rect box = both.apply(Rect{0, 0, 2, 2});
  EXPECT_NEAR(box.x, 74, 1e-9);
  EXPECT_NEAR(box.width, 6, 1e-9);
  EXPECT_NEAR(box.height, 4, 1e-9);
}

TEST(Geometry, flatAndBrokenMatricesAreToldApart) {
  EXPECT_FALSE(Matrix::scaling(0, 1).fInvertible());
  // The determinant is 1 here, so only the check of tx finds the NaN.
  EXPECT_FALSE(Matrix::translation(std::numeric_limits<double>::quiet_NaN(), 0).fInvertible());
  EXPECT_EQ(Matrix::scaling(0, 1).inverse().apply(Point{5, 5}), Point());
}

}  // namespace base
