#pragma once

#include "base/Geometry.h"

namespace gamekit {

// Where a card's middle lies, and by how many radians it is turned.
struct Spot {
  Point at;
  double rotation = 0, scale = 1;
};

// How the cards of a hand lie side by side, around a middle: in a row, or in a fan if they are turned.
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
