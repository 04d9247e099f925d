#pragma once

#include "rooms/social_rooms/views/ViewAvatarInRoom.h"

namespace rooms {

class Kdive;
class ViewRoomClubBase;

// An avatar that can wade and dive.
class ViewAvatarPoolside : public ViewAvatarInRoom {
 public:
  ViewAvatarPoolside(ViewRoomClubBase* viewRoom, MavPlayerSocial* mav);

  // Hides the lower half of the avatar while it stands in the water, or shows it again. Whoever was in the water before
  // he was first seen doesn't sink into it.
  void cutOffAtWaist(bool fCut);
  // Walks to the board, jumps, and comes up in the pool. The avatar isn't ready meanwhile.
  void dive(const Kdive* kdive);

  // In the water the bounds end at the surface, so that nameplate and bubble are placed there.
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

  // While the avatar is in the water, its pictures lie in `m_content`, which `m_clip` cuts off at the surface.
  bool m_fCut = false, m_fSeen = false;
  Ref<SpriteArmature> m_ripple;
  Ref<Container> m_clip, m_content;
  Ref<services::TweenerGroup> m_sinking;
};

}  // namespace rooms
