#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "core/helpers/Delayer.h"
#include "games/blackjack/model/Rules.h"

namespace glaze {
class Container;
}

namespace display {
class Dialog;
}

// What interrupts play at the classic table. Each prompt is made when it is first needed, in the layer that is given,
// and then only shown and hidden.
namespace blackjack::classic {

class BlackjackCore;

// Asks a player who has let his time to bet pass whether he is still there.
class UITimeoutPuppeteer : public SubscriberBase {
 public:
  UITimeoutPuppeteer(BlackjackCore* core, glaze::Container* layer);

 private:
  void showTimeoutDialog();
  void onClickKeepPlaying();
  void onClickLeave();

  BlackjackCore* const m_core;  // its owner
  const Ref<glaze::Container> m_layer;
  Ref<Dialog> m_timeoutDialog;
};

// Gives a player who can't bet two minutes to get coins.
class UIOutOfChipsPuppeteer : public SubscriberBase {
 public:
  static constexpr int32_t kDtickLeave = 120'000;

  UIOutOfChipsPuppeteer(BlackjackCore* core, glaze::Container* layer);

  void showOutOfChips();
  // He stays at the table.
  void hideOutOfChips();

 private:
  void onClickGetCoins();
  void onClickBuyIn();
  void onClickLeaveGame(bool fWithSound);

  BlackjackCore* const m_core;  // its owner
  const Ref<glaze::Container> m_layer;
  Ref<Dialog> m_outOfCoinsBox, m_rejoinBox;
  Timer m_timerLeave{this};
};

}  // namespace blackjack::classic
