#pragma once

#include "base/Geometry.h"

namespace gamekit {

// The middle of a card, and its rotation in radians.
struct Spot {
  Point at;
  double rotation = 0, scale = 1;
};

// The places of a hand's cards around a middle: in a row, or in a fan if they are rotated.
struct Spread {
  Point middle;
  // The distance from one card to the next. It shrinks when the first and the last card would be further apart than
  // `widthMost`.
  double dx = 0, widthMost = 1e9;
  double drotation = 0;
  double scale = 1;

  Spot spot(int index, int count) const;
};

}  // namespace gamekit
