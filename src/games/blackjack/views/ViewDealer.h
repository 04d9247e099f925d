#pragma once

#include "app/model_view/SpriteView.h"
#include "games/blackjack/model/Rules.h"

namespace blackjack::second {

class MavGameState;
class ViewHand;
class ViewRoomBlackjack2;

// The second table's dealer and his hand. He deals every card, points at the seat whose turn it is, and reacts to the
// end of each hand.
class ViewDealer : public SpriteView {
 public:
  ViewDealer(ViewRoomBlackjack2* viewRoom, MavGameState* mavGameState);

  void dealCard();

 private:
  void onHand();
  void onCardDealt();
  void point();

  ViewRoomBlackjack2* const m_viewRoom;  // its owner
  const Ref<MavGameState> m_mavGameState;
  Ref<SpriteArmature> m_spriteArmature;
  Ref<ViewHand> m_viewHand;
  int32_t m_iseatCurrent = -1;  // the seat he points at, or -1
  int32_t m_cDealing = 0;
  Ref<Cancellable> m_cancellableAnimation;
};

}  // namespace blackjack::second
