/*
 * Supplies the PersonBuilder for the player, and the AnimationManager and Avatarcap for the
 * person, through overrides of Avatarmgr's hooks.
 */
#include "avatar/views/SpriteAvatarDynamic.h"

#include "avatar/animation/AnimationManager.h"
#include "avatar/person/Person.h"
#include "avatar/person/PersonBuilder.h"

namespace avatar {

SpriteAvatarDynamic::SpriteAvatarDynamic(Autocleaner* autocleanerParent, Player* player, double scale,
                                         bool fStaticImage)
    : Avatarmgr(autocleanerParent, scale) {
  // Virtual calls reach the overrides below only once Avatarmgr's own constructor has finished, as
  // it has here.
  init(fStaticImage, player);
}

Ref<PersonBuilder> SpriteAvatarDynamic::mkPersonBuilder() {
  return make<PersonBuilder>(player());
}

Ref<AnimationManager> SpriteAvatarDynamic::mkAnimationManager() {
  return make<AnimationManager>(person());
}

Ref<Avatarcap> SpriteAvatarDynamic::mkAvatarcap(bool fSendToServer, double radAngle) {
  return make<Avatarcap>(this, person(), fSendToServer, radAngle);
}

void SpriteAvatarDynamic::onPictureMade() {
  showPicture();
  // Without a static image, fAvatarBuilt_ is left as it was.
  if (fStaticImage()) fAvatarBuilt_(true);
}

}  // namespace avatar
