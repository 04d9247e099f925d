/*
 * Builds outlines as a flat list of steps, measures them, and replays them into a cairo context.
 * Shapes and arcs go through `moveTo`, `lineTo` and `curveTo` to `add`, which refuses unusable
 * coordinates. Curves are stored as cubic ones in three consecutive steps of the same kind, so
 * `bounds` and `trace` must both skip two more steps after reading one. The first step kept is a
 * move, and this gives each line and curve a point to start from.
 */
#include <cairo.h>
#include <algorithm>
#include <cmath>

#include "platform/picture/Canvas.h"

namespace platform {

namespace path_cpp {

// The distance of a quarter circle's control points along its tangents, for radius 1.
constexpr double kArcControl = 0.5522847498307936;

// The four weights add up to 1; t = 0 gives `from` and t = 1 gives `to`.
double atCurve(double from, double control1, double control2, double to, double t) {
  double rest = 1 - t;
  return rest * rest * rest * from + 3 * rest * rest * t * control1 + 3 * rest * t * t * control2 + t * t * t * to;
}

// Starts inverted, so the first value sets both ends. As long as `low` is above `high`, nothing
// has been added.
struct Range {
  double low = 1e300, high = -1e300;

  void add(double value) {
    low = std::min(low, value);
    high = std::max(high, value);
  }
  // Extends the bounds by a curve, whose extremes are its ends or the points where its derivative is 0.
  void addCurve(double from, double control1, double control2, double to) {
    add(from);
    add(to);
    // The derivative divided by 3, as a * t * t + b * t + c. For heights 0, 20/3, 20/3, 0 this
    // gives a = 0, b = -40/3 and c = 20/3, so the extreme is at t = 0.5, with height 5.
    double a = -from + 3 * control1 - 3 * control2 + to, b = 2 * (from - 2 * control1 + control2), c = control1 - from;
    double roots[2];
    int croot = 0;
    // Dividing by an `a` near 0 would fail, so the equation is then solved as a linear one.
    if (std::fabs(a) < 1e-12) {
      if (b != 0) roots[croot++] = -c / b;
    } else if (double inside = b * b - 4 * a * c; inside >= 0) {
      roots[croot++] = (-b + std::sqrt(inside)) / (2 * a);
      roots[croot++] = (-b - std::sqrt(inside)) / (2 * a);
    }
    for (int i = 0; i < croot; ++i) {
      // Roots outside this range belong to the curve's continuation, which isn't drawn.
      if (roots[i] > 0 && roots[i] < 1) add(atCurve(from, control1, control2, to, roots[i]));
    }
  }
};

}  // namespace path_cpp

Path::Path(const Rect& rect) {
  moveTo({rect.x, rect.y}).lineTo({rect.right(), rect.y}).lineTo({rect.right(), rect.bottom()});
  lineTo({rect.x, rect.bottom()}).close();
}

Path Path::roundedRect(const Rect& rect, double radius) {
  // Limits the radius to half the shorter side, so that corners can't overlap: 100 by 20 with a
  // radius of 50 gets 10, and its ends become half circles.
  radius = std::min({radius, std::fabs(rect.width) / 2, std::fabs(rect.height) / 2});
  // Also true for a radius of NaN.
  if (!(radius > 0)) return Path(rect);
  Path path;
  // Begins with the top right corner. The straight sides come from the line that `arc` draws to
  // its beginning, and `close` adds the last one.
  path.arc({rect.right() - radius, rect.y + radius}, radius, -M_PI / 2, 0);
  path.arc({rect.right() - radius, rect.bottom() - radius}, radius, 0, M_PI / 2);
  path.arc({rect.x + radius, rect.bottom() - radius}, radius, M_PI / 2, M_PI);
  path.arc({rect.x + radius, rect.y + radius}, radius, M_PI, M_PI * 3 / 2);
  return path.close();
}

// Four curves, one for each quarter, starting at the right and going down first. They meet at the
// extremes of the ellipse, so its bounds are those of `rect`.
Path Path::ellipse(const Rect& rect) {
  double x = rect.width / 2 * path_cpp::kArcControl, y = rect.height / 2 * path_cpp::kArcControl;
  auto [centerX, centerY] = rect.center();
  Path path;
  path.moveTo({rect.right(), centerY});
  path.curveTo({rect.right(), centerY + y}, {centerX + x, rect.bottom()}, {centerX, rect.bottom()});
  path.curveTo({centerX - x, rect.bottom()}, {rect.x, centerY + y}, {rect.x, centerY});
  path.curveTo({rect.x, centerY - y}, {centerX - x, rect.y}, {centerX, rect.y});
  path.curveTo({centerX + x, rect.y}, {rect.right(), centerY - y}, {rect.right(), centerY});
  return path.close();
}

Path& Path::moveTo(Point point) {
  return add(Kind::Move, point);
}

// The first point becomes a move, which lets `arc` begin a path without a special case.
Path& Path::lineTo(Point point) {
  return add(m_steps.empty() ? Kind::Move : Kind::Line, point);
}

Path& Path::curveTo(Point control, Point end) {
  // Turns a quadratic curve into the same cubic one: both control points lie two thirds of the way
  // from their end to the single control point.
  return curveTo(m_last + (control - m_last) * (2. / 3), end + (control - end) * (2. / 3), end);
}

Path& Path::curveTo(Point control1, Point control2, Point end) {
  // A curve without a beginning starts at its own first control point.
  if (m_steps.empty()) moveTo(control1);
  return add(Kind::Curve, control1, control2, end);
}

Path& Path::arc(Point center, double radius, double radFrom, double radTo) {
  if (!std::isfinite(radFrom) || !std::isfinite(radTo)) return *this;
  // More than a full turn would only retrace the circle.
  double radSweep = std::clamp(radTo - radFrom, -2 * M_PI, 2 * M_PI);
  // At most a quarter turn for each curve, as longer ones would leave the circle visibly. The
  // small subtraction keeps a rounding error from adding a part: a sweep of pi gives 2, not 3.
  int cpart = std::max(1, int(std::ceil(std::fabs(radSweep) / (M_PI / 2) - 1e-9)));
  // The length of the tangents. For a quarter turn the factor is about 0.5523, the same as
  // `kArcControl`; for a negative sweep it is negative, which turns the tangents round.
  double radStep = radSweep / cpart, reach = 4. / 3 * std::tan(radStep / 4) * radius;
  auto onCircle = [&](double rad) { return center + Point{std::cos(rad), std::sin(rad)} * radius; };
  auto along = [&](double rad) { return Point{-std::sin(rad), std::cos(rad)} * reach; };
  lineTo(onCircle(radFrom));
  for (int i = 0; i < cpart; ++i) {
    double rad = radFrom + i * radStep, radNext = rad + radStep;
    curveTo(onCircle(rad) + along(rad), onCircle(radNext) - along(radNext), onCircle(radNext));
  }
  return *this;
}

Path& Path::close() {
  if (!m_steps.empty()) m_steps.push_back({Kind::Close, 0, 0});
  return *this;
}

Path& Path::add(Kind kind, Point point1, Point point2, Point point3) {
  // Drops the whole step, never a part of a curve, if a coordinate is NaN, infinite or too large.
  // The limit of 1e30 also fits into a float. Points that the kind doesn't use are 0 and pass.
  for (double value : {point1.x, point1.y, point2.x, point2.y, point3.x, point3.y})
    if (!(std::abs(value) < 1e30)) return *this;
  auto push = [&](Point point) { m_steps.push_back({kind, float(point.x), float(point.y)}); };
  push(point1);
  if (kind == Kind::Curve) push(point2), push(point3);
  m_last = kind == Kind::Curve ? point3 : point1;
  return *this;
}

// Transforms the points first and then looks for extremes, so the bounds fit tightly even under a
// rotation, where transforming a finished box would make them too large.
Rect Path::bounds(const Matrix& matrix) const {
  path_cpp::Range x, y;
  Point last;
  for (auto step = m_steps.begin(); step != m_steps.end(); ++step) {
    // Its coordinates are placeholders, and would pull the bounds to the origin.
    if (step->kind == Kind::Close) continue;
    Point point = matrix.apply(step->point());
    if (step->kind == Kind::Curve) {
      Point control2 = matrix.apply(step[1].point()), end = matrix.apply(step[2].point());
      step += 2;
      x.addCurve(last.x, point.x, control2.x, end.x);
      y.addCurve(last.y, point.y, control2.y, end.y);
      last = end;
    } else {
      x.add(point.x);
      y.add(point.y);
      last = point;
    }
  }
  // A path without points has empty bounds.
  if (x.low > x.high) return {};
  return {x.low, y.low, x.high - x.low, y.high - y.low};
}

// Replaces cairo's current path. The points go through the transformation set at this moment.
void Path::trace(cairo_t* cairo) const {
  cairo_new_path(cairo);
  for (auto step = m_steps.begin(); step != m_steps.end(); ++step) {
    switch (step->kind) {
      case Kind::Move:
        cairo_move_to(cairo, step->x, step->y);
        break;
      case Kind::Line:
        cairo_line_to(cairo, step->x, step->y);
        break;
      case Kind::Curve:
        cairo_curve_to(cairo, step->x, step->y, step[1].x, step[1].y, step[2].x, step[2].y);
        step += 2;
        break;
      case Kind::Close:
        cairo_close_path(cairo);
        break;
    }
  }
}

}  // namespace platform
