#include "games/blackjack/controllers/BlackjackTimeout.h"

#include <algorithm>

#include "platform/clock/Clock.h"

namespace blackjack::classic {

namespace blackjackTimeout_cpp {
constexpr int32_t kTicsPerSecond = 10, kDtickTic = 1000 / kTicsPerSecond;
}

void BlackjackTimeout::beginTimeout(int32_t seconds) {
  resetTimeout();
  m_timeoutValue = seconds;
  m_timeoutTics = 0;
  m_tickBegun = platform::tick();
  if (seconds != 0) awaitTick();
  m_timeoutUpdateFunction(0, 1);
}

// Waits for the next tick by the clock, so that the delays of late frames don't add up.
void BlackjackTimeout::awaitTick() {
  int32_t dtick = (m_timeoutTics + 1) * blackjackTimeout_cpp::kDtickTic - (platform::tick() - m_tickBegun);
  m_timeoutTimer.start(std::max(dtick, 1), {this, &BlackjackTimeout::onTick});
}

void BlackjackTimeout::onTick() {
  int32_t ticsFull = m_timeoutValue * blackjackTimeout_cpp::kTicsPerSecond;
  if (++m_timeoutTics >= ticsFull) return m_timeoutUpdateFunction(1, 1);
  awaitTick();
  m_timeoutUpdateFunction(m_timeoutTics, ticsFull / 2);
}

}  // namespace blackjack::classic
