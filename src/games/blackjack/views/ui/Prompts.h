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

// The prompts that interrupt play at the classic table. Each is made when first needed, in the layer that is given, and
// from then on only shown and hidden.
namespace blackjack::classic {

class BlackjackCore;

// Asks a player who hasn't bet in time whether he is still there.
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
  // Called when the player stays at the table.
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
