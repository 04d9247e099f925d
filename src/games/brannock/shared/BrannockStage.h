#pragma once

#include <cstdint>

#include "base/Geometry.h"

namespace brannock {

// The area in which the game lays itself out: 2880 by 2160. Only the football product, on anything but an iPad, uses
// the real size of the stage.
struct BrannockStage {
  static bool fMobileLayout();
  static int32_t stageWidth();
  static int32_t stageHeight();
  static base::Rect area() { return {0, 0, double(stageWidth()), double(stageHeight())}; }
};

}  // namespace brannock
