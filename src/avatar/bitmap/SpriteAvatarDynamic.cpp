/*
 * Fits the avatar manager out with the bitmap renderer's person, animations and picture taker by
 * overriding the factory methods of `Avatarmgr`. A capture poses the person in its `static` clip,
 * draws the body and the head, sends both and finishes one frame later. A person without head
 * bounds gets no pictures, but the capture still finishes.
 */
#include "avatar/bitmap/SpriteAvatarDynamic.h"

#include <algorithm>

#include "avatar/animation/AnimationManager.h"
#include "avatar/bitmap/Person.h"
#include "avatar/person/PersonBuilder.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/player_interface/Player.h"

namespace avatar::bitmap {

namespace spriteAvatarDynamic_cpp {

// Takes two pictures: the body from the front, cut to its bounds, and a small one of the head.
class Avatarcap : public avatar::Avatarcap {
 public:
  Avatarcap(Autocleaner* autocleaner, avatar::Person* person, double scale, bool fSendToServer)
      : avatar::Avatarcap(autocleaner, person, fSendToServer), m_scale(scale) {}

 protected:
  int32_t dtickPoll() const override { return 250; }

  void capture() override {
    pose("static", 0);
    AvatarPictures pictures;
    if (std::optional<Rect> head = m_person->getHeadBounds()) {
      auto drawWhole = [&](const Rect& area, double scale) {
        return draw(area, scale, area.width * scale, area.height * scale);
      };
      pictures.body = drawWhole(m_person->bounds(), m_scale);
      // The tighter side decides, so the head keeps its proportions: ratios of 2 in width and 1.5
      // in height give 1.5, halved to 0.75 times `m_scale`.
      pictures.head = drawWhole(*head, m_scale * std::min(kWidthHead / head->width, kHeightHead / head->height) / 2);
      send("body.png", pictures.body, true, true);
      send("head.png", pictures.head, true, false);
    }
    Delayer::nextFrame({this, &Avatarcap::finish, pictures});
  }

 private:
  const double m_scale;
};

}  // namespace spriteAvatarDynamic_cpp

SpriteAvatarDynamic::SpriteAvatarDynamic(Autocleaner* autocleanerParent, Player* player, double scale,
                                         bool fStaticImage)
    : Avatarmgr(autocleanerParent, scale) {
  // Called here rather than left to the base constructor, where virtual calls wouldn't yet reach
  // the overrides of this class.
  init(fStaticImage, player);
}

void SpriteAvatarDynamic::rotateTo(double radAngle, bool fForce) {
  Avatarmgr::rotateTo(PersonPartView::getClosestViewAngle(radAngle), fForce);
}

Ref<PersonBuilder> SpriteAvatarDynamic::mkPersonBuilder() {
  return make<PersonBuilder>(player(), make<Person>(int32_t(player()->dbvalueBodytype()), player()->userid()),
                             ClothingManager::Renderer::Bitmap);
}

Ref<AnimationManager> SpriteAvatarDynamic::mkAnimationManager() {
  return make<AnimationManager>(person(), false);
}

// The angle is ignored, and the pictures take the avatar's own scale.
Ref<avatar::Avatarcap> SpriteAvatarDynamic::mkAvatarcap(bool fSendToServer, double) {
  return make<spriteAvatarDynamic_cpp::Avatarcap>(this, person(), scaleY(), fSendToServer);
}

void SpriteAvatarDynamic::onPictureLoaded() {
  if (showPicture()) fAvatarStaticReady_(true);
}

}  // namespace avatar::bitmap
