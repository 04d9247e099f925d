#pragma once

#include "avatar/views/Avatarmgr.h"

namespace avatar {

// The avatar of the main renderer, which all screens show:
//
//   addChild(m_avatar = make<SpriteAvatarDynamic>(this, player));
//   m_avatar->setPosition(xFeet, yFeet);
//
// Avatarmgr.h lists what it can do.
class SpriteAvatarDynamic : public Avatarmgr {
 public:
  // With `fStaticImage` only the stored picture is shown, until `init(false)` is called.
  SpriteAvatarDynamic(Autocleaner* autocleanerParent, Player* player, double scale = 1, bool fStaticImage = false);

 protected:
  Ref<PersonBuilder> mkPersonBuilder() override;
  Ref<AnimationManager> mkAnimationManager() override;
  Ref<Avatarcap> mkAvatarcap(bool fSendToServer, double radAngle) override;
  Point focalPoint() const override { return {92, 435}; }
  void onPictureMade() override;
};

}  // namespace avatar
