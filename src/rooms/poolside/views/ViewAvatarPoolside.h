#pragma once

#include "rooms/social_rooms/views/ViewAvatarInRoom.h"

namespace rooms {

class Kdive;
class ViewRoomClubBase;

// An avatar that can wade and dive.
class ViewAvatarPoolside : public ViewAvatarInRoom {
 public:
  ViewAvatarPoolside(ViewRoomClubBase* viewRoom, MavPlayerSocial* mav);

  // It stands in the water, and sinks in; or it has come out.
  void cutOffAtWaist(bool fCut);
  // Walks to the board, jumps and comes up in the pool, and is not ready meanwhile.
  void dive(const Kdive* kdive);

  // In the water they end at its surface, where nameplate and bubble then are.
  Rect boundsThrough(const Matrix& matrix) const override;

 private:
  void onOutOfWater();
  void climb();
  void walkToEdge();
  void jump();
  void splash();
  void emerge();
  void showOnGround(bool fShow);

  const Weak<ViewRoomClubBase> m_viewRoom;
  const Kdive* m_kdive = nullptr;
  Ref<SpriteArmature> m_splash;

  // While there is a ripple, all else is inside the content, and that inside the clip.
  bool m_fCut = false;
  Ref<SpriteArmature> m_ripple;
  Ref<Container> m_clip, m_content;
  Ref<services::TweenerGroup> m_sinking;
};

}  // namespace rooms
