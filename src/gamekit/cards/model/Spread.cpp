#include "gamekit/cards/model/Spread.h"

#include <algorithm>
#include <cmath>

namespace gamekit {

Spot Spread::spot(int index, int count) const {
  double closer = count > 1 && dx > 0 ? std::min(1., widthMost / (dx * (count - 1))) : 1;
  double steps = (index - (count - 1) / 2.) * closer, rotation = steps * drotation;
  if (drotation == 0) return {{middle.x + steps * dx, middle.y}, 0, scale};
  double radius = dx / drotation;
  return {{middle.x + radius * std::sin(rotation), middle.y + radius * (1 - std::cos(rotation))}, rotation, scale};
}

}  // namespace gamekit
