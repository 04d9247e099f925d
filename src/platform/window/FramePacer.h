#pragma once

#include "base/Namespaces.h"

namespace platform {

// Limits the frame rate. Frames follow a fixed beat, so that a late frame is made up for by the next one, and the rate
// is right even if the screen's isn't a multiple of it.
class FramePacer {
 public:
  void setMostFramesPerSecond(double frames) { m_secondsFrame = frames > 0 ? 1 / frames : 0; }
  // The time to wait at `now` (in seconds) before the next frame begins. The frame then counts as begun.
  double secondsToWait(double now);
  // Waits for the next frame. Meanwhile, it passes on results from other threads, at least once, so that each answer
  // can trigger the next request at once.
  void wait();

 private:
  double m_secondsFrame = 0;
  double m_next = 0;
};

}  // namespace platform
