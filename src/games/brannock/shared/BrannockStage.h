#pragma once

#include <cstdint>

#include "base/Geometry.h"

namespace brannock {

// What the game lays itself out on: 2880 by 2160, but the real stage in the football product on anything but an iPad.
struct BrannockStage {
  static bool fMobileLayout();
  static int32_t stageWidth();
  static int32_t stageHeight();
  static base::Rect area() { return {0, 0, double(stageWidth()), double(stageHeight())}; }
};

}  // namespace brannock
