#pragma once

#include "avatar/views/Avatarmgr.h"

// The bitmap renderer. It draws nothing itself: every part is cut from its item's atlas, and so it has no masks,
// tattoos, patterns, effects, vehicles or items that move by themselves. Everything else it shares with the main
// renderer.
namespace avatar::bitmap {

// The avatar of the bitmap renderer, which only the avatar test bench shows. It stands in one of the six views or turns
// to the next, and its captures have the size at which it is shown.
class SpriteAvatarDynamic : public Avatarmgr {
 public:
  SpriteAvatarDynamic(Autocleaner* autocleanerParent, Player* player, double scale = 1, bool fStaticImage = false);

  // Whether the stored picture has been shown.
  PROPERTY(bool, fAvatarStaticReady)

  void rotateTo(double radAngle, bool fForce = false) override;

 protected:
  Ref<PersonBuilder> mkPersonBuilder() override;
  Ref<AnimationManager> mkAnimationManager() override;
  Ref<avatar::Avatarcap> mkAvatarcap(bool fSendToServer, double radAngle) override;
  Point focalPoint() const override { return {}; }
  void onPictureLoaded() override;
};

}  // namespace avatar::bitmap
