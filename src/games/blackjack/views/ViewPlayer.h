#pragma once

#include "app/model_view/SpriteView.h"
#include "core/helpers/Delayer.h"
#include "games/blackjack/model/Rules.h"

namespace display {
class ParticleHelper;
}  // namespace display

namespace rooms {
class ViewAvatar;
}

namespace blackjack::second {

class MavHand;
class MavPlayer;
class ViewCard;
class ViewHand;
class ViewRoomBlackjack2;
class ViewTimer;

// A seat of the second table: its hands on an arc, its insurance, its time to bet, and its player. The view ends when
// the player leaves. The five seats of a solo table share one avatar, which only one of them shows.
class ViewPlayer : public SpriteView {
 public:
  ViewPlayer(ViewRoomBlackjack2* viewRoom, Point pointSeat, MavPlayer* mavPlayer, ViewAvatar* avatar,
             bool fShowAvatar = true);

  const Ref<MavPlayer> mavPlayer;
  const Ref<ViewAvatar> avatar;
  // The card that a split has taken from its hand, until the new hand shows it.
  Ref<ViewCard> viewcardPlayersSplit;

  // Plays an animation of the avatar. An empty name does nothing.
  void animate(const std::string& stAnimation);
  // Sends coins flying from the point to the player's coin counter, for `dtick`.
  void beamCoins(Point from, int32_t dtick);

 private:
  void onDispose() override;

  void addAvatar();
  void shiftPose();
  void onName();
  void onUserid();
  void onStatus();
  void onInsurance();
  void clearInsurance();

  void onHands(MvectorOf_RO<MavHand>* hands, const MvectorList<MavHand>& added, const MvectorList<MavHand>& removed,
               Kvecchange kvecchange);
  Point placeOfHand(int32_t ihand) const;
  void burst(Point at);

  ViewRoomBlackjack2* const m_viewRoom;  // its owner
  const Ref<Container> m_spriteHands = make<Container>();
  std::vector<Ref<ViewHand>> m_rgviewHand;
  Ref<LabelString> m_labelName;
  Ref<DisplayObject> m_imageInsuranceCoins;
  Ref<ViewTimer> m_viewTimer;
  Ref<Tweener> m_tweenerViewTimer;
  Ref<ParticleHelper> m_particles;
  Timer m_timerShiftPose{this}, m_timerBurst{this};
};

}  // namespace blackjack::second
