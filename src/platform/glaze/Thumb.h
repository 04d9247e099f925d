#pragma once

#include "base/Geometry.h"

namespace glaze {

class Stage;

// Where a finger may press something: around its picture, if that is smaller than a fingertip.
Rect reachOfFinger(const Rect& rcPicture, double heightStage);
// What a finger means that comes down there: the nearest of the small controls beside it, if it is on none.
Point aimOfFinger(Stage& stage, Point at);

}  // namespace glaze
