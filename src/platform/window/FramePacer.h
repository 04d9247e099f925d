#pragma once

#include "base/Namespaces.h"

namespace platform {

// Spaces the frames so that there are at most so many a second. Frames follow a fixed beat, so that a late one is made
// up for by the next and the rate holds also where the screen's own rate is no multiple of it.
class FramePacer {
 public:
  void setMostFramesPerSecond(double frames) { m_secondsFrame = frames > 0 ? 1 / frames : 0; }
  // How long to wait at `now` (seconds) before the next frame begins, which is then taken as begun.
  double secondsToWait(double now);
  // Waits that long, and hands over what other threads have finished, at least once: each answer that comes meanwhile
  // lets the next request go out.
  void wait();

 private:
  double m_secondsFrame = 0;
  double m_next = 0;
};

}  // namespace platform
