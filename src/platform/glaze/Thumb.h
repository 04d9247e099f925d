#pragma once

#include "base/Geometry.h"

namespace glaze {

class Stage;

// Where a finger may press something: around its picture, if that is smaller than a fingertip.
Rect reachOfFinger(const Rect& rcPicture, const Stage& stage);
// What a finger means that comes down there: a small control beside it, if it is on none, or on a large one around
// that.
Point aimOfFinger(Stage& stage, Point at);

}  // namespace glaze
