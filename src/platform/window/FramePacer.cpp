#include "platform/window/FramePacer.h"

#include <chrono>
#include <thread>

#include "platform/background/Background.h"

namespace platform {

namespace framePacer_cpp {
// If the screen is only slightly faster than the limit, its rate is used: a short wait would make us miss its refresh.
constexpr double kSlack = 0.00025;
}  // namespace framePacer_cpp

double FramePacer::secondsToWait(double now) {
  double wait = m_next - now;
  if (wait > framePacer_cpp::kSlack) {
    m_next += m_secondsFrame;
    return wait;
  }
  // A frame that is less than one frame late keeps the beat; after a longer pause, a new beat begins.
  bool fKeepBeat = wait < 0 && wait > -m_secondsFrame;
  m_next = (fKeepBeat ? m_next : now) + m_secondsFrame;
  return 0;
}

void FramePacer::wait() {
  // Real time, and not the client's clock: if a test has stopped that, the loop must still end.
  auto now = [] { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); };
  double start = now();
  double end = start + secondsToWait(start);
  double rest = end - start;
  do {
    handOverFinished(int(rest * 1000));
    rest = end - now();
  } while (rest >= 0.001);
  if (rest > 0) std::this_thread::sleep_for(std::chrono::duration<double>(rest));
}

}  // namespace platform
