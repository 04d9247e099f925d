#pragma once

#include "base/Geometry.h"

namespace glaze {

// The area in which a finger may press an object: its picture, enlarged to the size of a fingertip if it is smaller.
Rect reachOfFinger(const Rect& rcPicture, double heightStage);

}  // namespace glaze
