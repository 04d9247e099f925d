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
struct SretvalClothes;
}  // namespace server

namespace avatar {

class AnimationManager;
class ClothingManager;
class Person;
class PersonBuilder;
class SpritePersonGpu;
class SpritePlayerBody;

// The point of the avatar that lies on its origin: the one between its feet, or the top of its head.
enum class KrefptAvatar { Feet, Head };

// A player's avatar on the screen, with functions to move, dress and change it. It is the base class for both
// renderers. It shows the player's stored picture until the person has been built. It is about 600 high. Angles are in
// radians, and 0 faces the viewer.
//
// There is no person until the player's clothes have come. Functions that need one do nothing before.
class Avatarmgr : public SpriteView, public BroadcastBase {
 public:
  using Done = Callback<void()>;

  // Whether the person is shown. The main renderer also sets it for a stored picture that stays.
  PROPERTY(bool, fAvatarBuilt)
  // Fires when the stored picture has been placed, and when the person has replaced it.
  const Trig trig_complete = trigNext();

  // Starts over, with the same player unless another is given.
  void init(bool fStaticImage, Player* player = nullptr);
  // Null until the player's record has come.
  PlayerFull* player() const { return m_player; }
  // Whether only the stored picture is shown.
  bool fStaticImage() const { return m_fStaticImage; }
  KrefptAvatar krefpt() const { return m_krefpt; }
  void krefpt(KrefptAvatar krefpt);
  // The height of the top of the head above the feet.
  double yTopOfHead() const;

  // The four below are null until the clothes have come.
  PersonBuilder* personbuilder() const { return m_personbuilder; }
  Person* person() const;
  ClothingManager* clothingManager() const;
  AnimationManager* animationManager() const { return m_animationManager; }
  // Dresses the person by a clothes message.
  void loadClothes(const MessageBody& msgbody);

  // Moving. A turn that isn't forced waits for the end of a walk.
  virtual void rotateTo(double radAngle, bool fForce = false);
  // `radAngle` is the angle that was last asked for, `angle` the present one.
  double radAngle() const { return m_radAngle; }
  // Turns by eighths of a full turn, positive towards the left of the screen. For a pair of arrow buttons.
  void turn(int ceighth);
  double angle() const;
  bool fRotating() const;
  // Turn the avatar at once, without animation.
  void setAngle(double radAngle);
  void setView(int view);
  void startAnimation(const std::string& stAnimation, bool fLoop = false, bool fQueue = false);
  void startWalkAnimation();
  void stopWalkAnimation();
  void stopAndSitAnimation();

  // Tries on an article of a shop. A set replaces the whole outfit. In the clothing cache the player still wears what
  // he owns.
  void tryOnDefItem(DefItemShop* def);
  void removeDefItem(DefItemShop* def);
  // Ends trying on: the person wears again what it wore before.
  void endTryOn();
  // The functions below put on and take off items that the signed-in player owns, and update the clothing cache.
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

  // Takes pictures of the person. This and `updateServerImages` call back on a later frame, unless the owner or the
  // avatar has ended. Without a person there are no pictures.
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

  // The functions below differ between the renderers.
  virtual Ref<PersonBuilder> mkPersonBuilder() = 0;
  virtual Ref<AnimationManager> mkAnimationManager() = 0;
  virtual Ref<Avatarcap> mkAvatarcap(bool fSendToServer, double radAngle) = 0;
  // The point of the screen on which the person's camera is centred.
  virtual Point focalPoint() const = 0;
  // Called when the stored picture has been requested, and when it has come or failed.
  virtual void onPictureMade() {}
  virtual void onPictureLoaded() {}
  // Shows the stored picture, unless the person is there already.
  bool showPicture();

 private:
  void unload();
  void dropPicture();
  void askForPlayer();
  void onPlayer(PlayerFull* player);
  void askForClothes();
  void onClothes(const SretvalClothes& sretval);
  void askAgain(void (Avatarmgr::*ask)());
  void onBuilt();
  void onDefsOfSet(CancellableFlag* tryOn, const std::vector<Ref<DefItemShop>>& rgdef);
  void anchor();
  void capture(bool fSendToServer, double radAngle, const Avatarcap::Complete& functionComplete);

  int32_t m_userid = 0;
  Ref<PlayerFull> m_player;
  bool m_fStaticImage = false;
  KrefptAvatar m_krefpt = KrefptAvatar::Feet;
  double m_radAngle = 0;
  // The request for which the start waits, and the one for the pieces of a set that is being tried on.
  Ref<Cancellable> m_pending;
  int32_t m_caskAgain = 0;
  Ref<CancellableFlag> m_tryOnPending;
  Ref<SpritePlayerBody> m_picture;
  Ref<PersonBuilder> m_personbuilder;
  Ref<AnimationManager> m_animationManager;
  Ref<SpritePersonGpu> m_mirror;
};

}  // namespace avatar
