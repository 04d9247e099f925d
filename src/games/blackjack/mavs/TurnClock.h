#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "core/helpers/Delayer.h"
#include "games/blackjack/model/Rules.h"

namespace blackjack::second {

// The countdown of a seat's turn. It stands at nearly full while cards may still be moving, reports twice a second how
// much is left, and runs out two seconds before the server's own. In its second half it shows less time than there is.
class TurnClock : public SubscriberBase {
 public:
  TurnClock(Autocleaner* owner, const Callback<void(double pctLeft)>& functionLeft,
            const Callback<void()>& functionOver)
      : SubscriberBase(owner), m_functionLeft(functionLeft), m_functionOver(functionOver) {}

  // Sets the time that the server has told. A stopped clock isn't started by that.
  void reset(double seconds);
  void start(double seconds);
  void stop() { m_timer.cancel(); }

 private:
  void onTick();

  const Callback<void(double)> m_functionLeft;
  const Callback<void()> m_functionOver;
  Timer m_timer{this};
  int32_t m_tickStarted = 0, m_millisTimeout = 0;
};

}  // namespace blackjack::second
