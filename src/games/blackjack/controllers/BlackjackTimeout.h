#pragma once

#include "core/helpers/Delayer.h"
#include "games/blackjack/model/Rules.h"

namespace blackjack::classic {

// The countdown of a turn, in ticks of 100 ms. It reports (0, 1) at its start and (1, 1) at its end. Between them the
// total that it reports is half of its length: so ticks and total meet, and the turn ends, at half time.
class BlackjackTimeout {
 public:
  using Update = Callback<void(int32_t tics, int32_t total)>;

  BlackjackTimeout(Autocleaner* owner, const Update& timeoutUpdateFunction)
      : m_timeoutUpdateFunction(timeoutUpdateFunction), m_timeoutTimer(owner) {}

  // Starts the countdown of a turn. With 0 seconds nothing is counted.
  void beginTimeout(int32_t seconds);
  void resetTimeout() { m_timeoutTimer.cancel(); }

 private:
  void awaitTick();
  void onTick();

  const Update m_timeoutUpdateFunction;
  Timer m_timeoutTimer;
  int32_t m_timeoutValue = 0, m_timeoutTics = 0;
  int32_t m_tickBegun = 0;
};

}  // namespace blackjack::classic
