#pragma once

#include <vector>

#include "app/model_view/SpriteView.h"
#include "avatar/model/PersonAttributes.h"
#include "avatar/views/Avatarcap.h"
#include "core/broadcasting/Broadcast.h"

namespace server {
class DefItemShop;
class Item;
class MessageBody;
class Outfit;
class Player;
class PlayerFull;
}  // namespace server

namespace avatar {

class AnimationManager;
class ClothingManager;
class Person;
class PersonBuilder;
class SpritePersonGpu;
class SpritePlayerBody;

// What lies on an avatar's origin: the point between its feet, or the top of its head.
enum class KrefptAvatar { Feet, Head };

// A player's avatar on the screen, and the way to move, dress and change it, whichever renderer draws it. It shows the
// player's stored picture until the person has been built. It is about 600 high; angles are radians, and 0 faces the
// viewer.
//
// Until the player's clothes have come there is no person, and all that needs one does nothing.
class Avatarmgr : public SpriteView, public BroadcastBase {
 public:
  using Done = Callback<void()>;

  // The person is shown; in the main renderer also the picture of one that is never to be built.
  PROPERTY(bool, fAvatarBuilt)
  // The picture has been placed, or the person has taken its place.
  const Trig trig_complete = trigNext();

  // Begins anew, with the same player unless another is given.
  void init(bool fStaticImage, Player* player = nullptr);
  // None until the record has come.
  PlayerFull* player() const { return m_player; }
  // It shows the picture only.
  bool fStaticImage() const { return m_fStaticImage; }
  KrefptAvatar krefpt() const { return m_krefpt; }
  void krefpt(KrefptAvatar krefpt);
  // How far above its feet.
  double yTopOfHead() const;

  // None until the clothes have come.
  PersonBuilder* personbuilder() const { return m_personbuilder; }
  Person* person() const;
  ClothingManager* clothingManager() const;
  AnimationManager* animationManager() const { return m_animationManager; }
  // Has the person wear what a clothes message tells.
  void loadClothes(const MessageBody& msgbody);

  // Moving. A turn that isn't forced waits for the end of a walk.
  virtual void rotateTo(double radAngle, bool fForce = false);
  // The last that was asked for; and the one at which it stands now.
  double radAngle() const { return m_radAngle; }
  // For a pair of arrows: so many eighths of a turn, towards the left of the screen.
  void turn(int ceighth);
  double angle() const;
  bool fRotating() const;
  // These two jump.
  void setAngle(double radAngle);
  void setView(int view);
  void startAnimation(const std::string& stAnimation, bool fLoop = false, bool fQueue = false);
  void startWalkAnimation();
  void stopWalkAnimation();
  void stopAndSitAnimation();

  // Things of a shop. A set takes the place of the whole outfit. What the player owns stays worn, as the cache knows
  // it.
  void tryOnDefItem(DefItemShop* def);
  void removeDefItem(DefItemShop* def);
  // Back into the clothes that it was built with.
  void endTryOn();
  // Things of the signed-in player; the clothing cache is told.
  void wearItem(Item* item);
  void takeOffItem(Item* item);
  void toggleWearItem(Item* item);
  void wearOutfit(Autocleaner* autocleaner, Outfit* outfit, const Done& functionComplete = nullptr);
  void wearOutfitItems(Autocleaner* autocleaner, const std::vector<Ref<Item>>& rgitem, bool fRemoveHair,
                       const Done& functionComplete = nullptr);
  std::vector<int32_t> rgitemidForOutfitPurchase() const;
  std::vector<int32_t> rgitemidWearing() const;

  int32_t getColor(Kavatarcolor kavatarcolor) const;
  void setColor(Kavatarcolor kavatarcolor, int32_t color);
  double getMetric(Kavatarmetric kavatarmetric) const;
  void setMetric(Kavatarmetric kavatarmetric, double value);

  // Both call back later, unless the owner or the avatar has ended; without a person, with no pictures taken.
  void captureBitmap(Autocleaner* autocleaner, double radAngle, const Avatarcap::Complete& functionCallback);
  // Replaces the pictures that other players see of the signed-in player.
  void updateServerImages(Autocleaner* autocleaner, const Done& functionCallback = nullptr);

  NumberField number(std::string_view name) override { return SpriteView::number(name); }
  void draw(glaze::Painter& painter) override;

 protected:
  static constexpr double kHeightPicture = 600;

  Avatarmgr(Autocleaner* autocleanerParent, double scale);
  ~Avatarmgr() override;
  void onDispose() override;

  // What a renderer decides.
  virtual Ref<PersonBuilder> mkPersonBuilder() = 0;
  virtual Ref<AnimationManager> mkAnimationManager() = 0;
  virtual Ref<Avatarcap> mkAvatarcap(bool fSendToServer, double radAngle) = 0;
  // Where the person's camera has its axis.
  virtual Point focalPoint() const = 0;
  // The stored picture has been asked for; and it has come, or failed to.
  virtual void onPictureMade() {}
  virtual void onPictureLoaded() {}
  // Adds it, unless the person is there already.
  bool showPicture();

 private:
  void unload();
  void dropPicture();
  void onPlayer(PlayerFull* player);
  void onBuilt();
  void onDefsOfSet(CancellableFlag* tryOn, const std::vector<Ref<DefItemShop>>& rgdef);
  void anchor();
  void capture(bool fSendToServer, double radAngle, const Avatarcap::Complete& functionComplete);

  int32_t m_userid = 0;
  Ref<PlayerFull> m_player;
  bool m_fStaticImage = false;
  KrefptAvatar m_krefpt = KrefptAvatar::Feet;
  double m_radAngle = 0;
  // The answer that the start waits for, and the definitions of a set that is being tried on.
  Ref<Cancellable> m_pending;
  Ref<CancellableFlag> m_tryOnPending;
  Ref<SpritePlayerBody> m_picture;
  Ref<PersonBuilder> m_personbuilder;
  Ref<AnimationManager> m_animationManager;
  Ref<SpritePersonGpu> m_mirror;
};

}  // namespace avatar
