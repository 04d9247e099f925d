#pragma once

#include "base/Namespaces.h"

namespace base {

struct Point {
  double x = 0, y = 0;

  friend Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
  friend Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
  friend Point operator*(Point a, double factor) { return {a.x * factor, a.y * factor}; }
  friend bool operator==(const Point&, const Point&) = default;
};

// An axis-aligned rectangle; y grows downwards. One without width or height is empty, but has a position.
struct Rect {
  double x = 0, y = 0, width = 0, height = 0;

  double right() const { return x + width; }
  double bottom() const { return y + height; }
  Point center() const { return {x + width / 2, y + height / 2}; }
  bool fEmpty() const { return !(width > 0 && height > 0); }
  // The left and top edges belong to the rectangle, but not the right and bottom ones.
  bool contains(Point point) const { return point.x >= x && point.y >= y && point.x < right() && point.y < bottom(); }
  // The common part of both; if they don't overlap, an empty rectangle at the origin.
  Rect intersection(const Rect& other) const;
  // The smallest rectangle that contains both. Empty ones are ignored.
  Rect united(const Rect& other) const;
  Rect grown(double dx, double dy) const { return {x - dx, y - dy, width + 2 * dx, height + 2 * dy}; }
  Rect moved(double dx, double dy) const { return {x + dx, y + dy, width, height}; }

  friend bool operator==(const Rect&, const Rect&) = default;
};

// A 2D affine transformation: x' = a x + c y + tx, y' = b x + d y + ty. Angles are radians, clockwise on the screen.
struct Matrix {
  double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

  static Matrix translation(double x, double y) { return {1, 0, 0, 1, x, y}; }
  static Matrix scaling(double x, double y) { return {x, 0, 0, y, 0, 0}; }
  static Matrix rotation(double radAngle);

  Point apply(Point point) const { return {a * point.x + c * point.y + tx, b * point.x + d * point.y + ty}; }
  // The bounds of the transformed rectangle.
  Rect apply(const Rect& rect) const;
  // Applies this matrix first, and then `next`: local to stage is `child.then(parent)`.
  Matrix then(const Matrix& next) const;

  double determinant() const { return a * d - b * c; }
  // False if the matrix maps everything onto a line, or contains infinite numbers or NaN.
  bool fInvertible() const;
  // If the matrix isn't invertible, the result maps everything to the origin.
  Matrix inverse() const;

  friend bool operator==(const Matrix&, const Matrix&) = default;
};

}  // namespace base
