#include "platform/window/FramePacer.h"

#include <chrono>
#include <thread>

#include "platform/background/Background.h"

namespace platform {

namespace framePacer_cpp {
// A screen that is a hair faster than the beat sets it: waiting that little would only make us miss the screen's turn.
constexpr double kSlack = 0.00025;
}  // namespace framePacer_cpp

double FramePacer::secondsToWait(double now) {
  double wait = m_next - now;
  if (wait > framePacer_cpp::kSlack) {
    m_next += m_secondsFrame;
    return wait;
  }
  // A frame that is late by less than a frame keeps to the beat; after a longer pause the beat starts anew.
  bool fKeepBeat = wait < 0 && wait > -m_secondsFrame;
  m_next = (fKeepBeat ? m_next : now) + m_secondsFrame;
  return 0;
}

void FramePacer::wait() {
  // The machine's time, not the client's: a test that holds the client's clock must not hang here.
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
