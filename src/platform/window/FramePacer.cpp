#include "platform/window/FramePacer.h"

#include <chrono>
#include <thread>

namespace platform {

namespace frame_pacer_cpp {
// A screen that is a hair faster than the beat sets it: waiting that little would only make us miss the screen's turn.
constexpr double kSlack = 0.00025;
}  // namespace frame_pacer_cpp

double FramePacer::secondsToWait(double now) {
  double wait = m_next - now;
  if (wait > frame_pacer_cpp::kSlack) {
    m_next += m_secondsFrame;
    return wait;
  }
  // A frame that is late by less than a frame keeps to the beat; after a longer pause the beat starts anew.
  bool fKeepBeat = wait < 0 && wait > -m_secondsFrame;
  m_next = (fKeepBeat ? m_next : now) + m_secondsFrame;
  return 0;
}

void FramePacer::wait() {
  if (m_secondsFrame == 0) return;
  // The machine's time, not the client's: a test that holds the client's clock must not hang here.
  using Steady = std::chrono::steady_clock;
  double now = std::chrono::duration<double>(Steady::now().time_since_epoch()).count();
  double wait = secondsToWait(now);
  if (wait > 0) std::this_thread::sleep_for(std::chrono::duration<double>(wait));
}

}  // namespace platform
