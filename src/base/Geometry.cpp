/*
 * Computes overlaps and unions of rectangles, and combines, applies and inverts affine matrices.
 */
#include "base/Geometry.h"

#include <algorithm>
#include <cmath>

namespace base {

Rect Rect::intersection(const Rect& other) const {
  double left = std::max(x, other.x), top = std::max(y, other.y);
  // Rectangles that lie apart get a negative size here: x from 0 to 10 and from 20 to 21 gives 10
  // - 20 = -10, which fEmpty() catches.
  Rect both{left, top, std::min(right(), other.right()) - left, std::min(bottom(), other.bottom()) - top};
  return both.fEmpty() ? Rect() : both;
}

Rect Rect::united(const Rect& other) const {
  if (fEmpty()) return other;
  if (other.fEmpty()) return *this;
  double left = std::min(x, other.x), top = std::min(y, other.y);
  return {left, top, std::max(right(), other.right()) - left, std::max(bottom(), other.bottom()) - top};
}

Matrix Matrix::rotation(double radAngle) {
  double sine = std::sin(radAngle), cosine = std::cos(radAngle);
  return {cosine, sine, -sine, cosine, 0, 0};
}

Rect Matrix::apply(const Rect& rect) const {
  Point origin = apply(Point{rect.x, rect.y});
  // The transformed edges span the result, and their negative parts move its corner: with a = d =
  // 0, b = 1, c = -1, {0, 0, 2, 4} becomes {-4, 0, 4, 2}.
  double xWidth = a * rect.width, xHeight = c * rect.height;
  double yWidth = b * rect.width, yHeight = d * rect.height;
  return {origin.x + std::min(xWidth, 0.) + std::min(xHeight, 0.),
          origin.y + std::min(yWidth, 0.) + std::min(yHeight, 0.), std::fabs(xWidth) + std::fabs(xHeight),
          std::fabs(yWidth) + std::fabs(yHeight)};
}

Matrix Matrix::then(const Matrix& next) const {
  Point origin = next.apply(Point{tx, ty});
  return {next.a * a + next.c * b,
          next.b * a + next.d * b,
          next.a * c + next.c * d,
          next.b * c + next.d * d,
          origin.x,
          origin.y};
}

bool Matrix::fInvertible() const {
  double size = determinant();
  // A determinant such as 1e-310 isn't zero, but its reciprocal overflows to infinity.
  return std::isfinite(size) && size != 0 && std::isfinite(tx) && std::isfinite(ty) && std::isfinite(1 / size);
}

Matrix Matrix::inverse() const {
  if (!fInvertible()) return {0, 0, 0, 0, 0, 0};
  double size = determinant();
  // The last two values are the translation, negated and taken through the inverted linear part.
  return {d / size, -b / size, -c / size, a / size, (c * ty - d * tx) / size, (b * tx - a * ty) / size};
}

}  // namespace base
