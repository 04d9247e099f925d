#pragma once

#include <string>

#include "base/Namespaces.h"

namespace display {

// A place in a room: `a` across, growing to the right; `b` the depth, growing away from the viewer; `c` the height.
struct Position {
  double a = 0, b = 0, c = 0;

  double magnitude() const;
  double distanceTo(const Position& other) const { return (*this - other).magnitude(); }
  // Whether the distance is less than `delta`.
  bool isNearTo(const Position& other, double delta) const;
  // The unit vector in the same direction. The origin stays as it is.
  Position normalized() const;
  // "a:1 b:2.5 c:-3"
  std::string toString() const;

  Position& operator+=(const Position& by) { return *this = *this + by; }
  friend Position operator+(const Position& p, const Position& q) { return {p.a + q.a, p.b + q.b, p.c + q.c}; }
  friend Position operator-(const Position& p, const Position& q) { return {p.a - q.a, p.b - q.b, p.c - q.c}; }
  friend bool operator==(const Position&, const Position&) = default;

  static double dot(const Position& p, const Position& q) { return p.a * q.a + p.b * q.b + p.c * q.c; }
  // The cross product q × p, in this order since the room's axes are left-handed.
  static Position cross(const Position& p, const Position& q) {
    return {q.b * p.c - q.c * p.b, q.c * p.a - q.a * p.c, q.a * p.b - q.b * p.a};
  }
};

}  // namespace display
