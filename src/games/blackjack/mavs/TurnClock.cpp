/*
 * Counts a turn down with one timer that is set anew on each tick until the time is up, reporting
 * the share left and then the end through two callbacks.
 */
#include "games/blackjack/mavs/TurnClock.h"

#include <algorithm>

#include "platform/clock/Clock.h"

namespace blackjack::second {

namespace turnClock_cpp {
constexpr int32_t kMillisAnimationBuffer = 2000, kMillisAheadOfServer = 2000, kMillisUpdateView = 500;
}

void TurnClock::reset(double seconds) {
  // A stopped clock only reports a full share.
  m_timer.fPending() ? start(seconds) : m_functionLeft(1);
}

void TurnClock::start(double seconds) {
  using namespace turnClock_cpp;
  m_tickStarted = platform::tick();
  // Of 15 seconds, 11000 ms are counted, beginning 2 seconds after the start.
  m_millisTimeout = int32_t(seconds * 1000) - kMillisAnimationBuffer - kMillisAheadOfServer;
  m_timer.start(1, {this, &TurnClock::onTick});
  m_functionLeft(1);
}

void TurnClock::onTick() {
  using namespace turnClock_cpp;
  int32_t millisCounted = platform::tick() - m_tickStarted - kMillisAnimationBuffer;
  if (millisCounted < 0) {
    m_timer.start(-millisCounted, {this, &TurnClock::onTick});
    return m_functionLeft(0.999);
  }
  int32_t millisRemaining = m_millisTimeout - millisCounted;
  // This also catches a timeout of 4 seconds or less, so the division below has a divisor above 0.
  if (millisRemaining <= 0) {
    m_functionLeft(0);
    return m_functionOver();
  }
  m_timer.start(std::min(millisRemaining, kMillisUpdateView), {this, &TurnClock::onTick});
  double pct = double(millisRemaining) / m_millisTimeout;
  // A share of 0.4 is reported as 0.3, and one of 0.05 as -0.05.
  m_functionLeft(pct < 0.5 ? pct - 0.1 : pct);
}

}  // namespace blackjack::second
