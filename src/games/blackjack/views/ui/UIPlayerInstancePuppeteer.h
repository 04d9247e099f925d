#pragma once

#include "games/blackjack/model/BlackjackState.h"
#include "games/blackjack/views/ui/UICardStackPuppeteer.h"

namespace blackjack::classic {

class BlackjackCore;
class PlayerInterface;

// Drives what one seat shows: its player's name and time, his bet with its flying chips, his cards and his result.
class UIPlayerInstancePuppeteer : public SubscriberBase {
 public:
  UIPlayerInstancePuppeteer(BlackjackCore* core, PlayerInterface* puppet, DealQueue* queue);

  const Ref<PlayerInterface> puppet;
  const Ref<UICardStackPuppeteer> cardStack;

  // Shows a player as he is in this state. Without a player the seat is empty.
  virtual void setData(BlackjackState* state, const Player* player);
  virtual void setResult(const BlackjackResultItem& result);
  void hideTimeout();

 protected:
  virtual void onTimeLeft(double share);
  virtual void onWinningsLanded() {}

  BlackjackCore* const m_core;  // its owner
  Ref<BlackjackState> m_currentState;
  // The seat's player in the state that is shown.
  const Player* m_player = nullptr;

 private:
  void onTimerUpdate(double percent, int32_t seat);
  void throwStake();
  void throwWinnings();
  void onStakeLanded();

  int32_t m_previousTotalBet = 0;
};

}  // namespace blackjack::classic
