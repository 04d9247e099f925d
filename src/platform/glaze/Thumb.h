#pragma once

#include "base/Geometry.h"

namespace glaze {

// Where a finger may press something: around its picture, if that is smaller than a fingertip.
Rect reachOfFinger(const Rect& rcPicture, double heightStage);

}  // namespace glaze
