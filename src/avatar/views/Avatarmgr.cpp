/*
 * Takes an avatar from a user id to a dressed person on the stage. `init` asks for the player, the
 * player's record starts the stored picture and, unless only that is wanted, the request for
 * clothes; the clothes make the person builder, and `onBuilt` shows the finished person.
 * `m_pending` holds the step that is being waited for, so that `unload` can stop the chain. The
 * functions for moving, dressing and looks pass on to the person or its managers, which exist only
 * from the first clothes message. Captures run in an Avatarcap of their own and report back
 * through the avatar.
 */
#include "avatar/views/Avatarmgr.h"

#include <algorithm>
#include <numbers>

#include "avatar/animation/AnimationManager.h"
#include "avatar/person/Person.h"
#include "avatar/person/PersonBuilder.h"
#include "avatar/static_images/SpritePlayerBody.h"
#include "avatar/views/SpritePersonGpu.h"
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "display/display3d/Camera3D.h"
#include "platform/glaze/Painter.h"
#include "server/server_objects/item_interface/CacheClothing.h"
#include "server/server_objects/item_interface/CacheDefItem.h"
#include "server/server_objects/item_interface/SreqItems.h"
#include "server/server_objects/outfit_interface/Outfit.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace avatar {

Avatarmgr::Avatarmgr(Autocleaner* autocleanerParent, double scale) : SpriteView(autocleanerParent) {
  setScale(scale);
}

Avatarmgr::~Avatarmgr() = default;

void Avatarmgr::onDispose() {
  // Requests and children go first, while the sprite is still able to remove a child.
  unload();
  BroadcastBase::onDispose();
  fAvatarBuilt_(false);
  SpriteView::onDispose();
}

// From a player to a person

void Avatarmgr::init(bool fStaticImage, Player* player) {
  // Without a player the user id of the former call is kept, which restarts the same avatar. On a
  // first call it is still 0, and that ends in the error.
  if (player) m_userid = player->userid();
  if (!m_userid) return Output::error(this, "No player provided! Who are we talking about?");
  unload();
  m_caskAgain = 0;
  m_fStaticImage = fStaticImage;
  fAvatarBuilt_(false);
  askForPlayer();
}

void Avatarmgr::askForPlayer() {
  m_pending = Pcache::getPlayerFull(this, m_userid, {this, &Avatarmgr::onPlayer});
}

// Tries again by itself if an answer is missing, since a room has no place for a button that does.
void Avatarmgr::askAgain(void (Avatarmgr::*ask)()) {
  // One counter serves both the player and the clothes, and only `init` resets it. So a start has
  // three more tries in all: the counts 0, 1 and 2 pass, 3 doesn't. The delay sits in `m_pending`
  // too, so `unload` also ends a wait between two tries.
  constexpr int32_t kCaskAgainMost = 3, kDtickBetween = 1000;
  if (m_caskAgain++ < kCaskAgainMost) m_pending = Delayer::call(kDtickBetween, {this, ask});
}

void Avatarmgr::unload() {
  cancelAndClear(m_pending);
  cancelAndClear(m_tryOnPending);
  dropPicture();
  // The mirror is made from the builder's person, so it goes before the builder does.
  removeChild(m_mirror, true);
  // A null mirror tells `showPicture`, `anchor` and `yTopOfHead` that no person is shown.
  m_mirror = nullptr;
  disposeAndClear(m_animationManager);
  disposeAndClear(m_personbuilder);
  m_radAngle = 0;
}

void Avatarmgr::onPlayer(PlayerFull* player) {
  if (!player) return askAgain(&Avatarmgr::askForPlayer);
  // Set before the steps below, since the picture and the clothes request both read it.
  m_player = player;
  m_picture = make<SpritePlayerBody>(this, txman(), player->url(), player->versionImage(), -1, kHeightPicture, nullptr,
                                     true, 0, Done{this, &Avatarmgr::onPictureLoaded});
  if (!m_fStaticImage) askForClothes();
  onPictureMade();
}

void Avatarmgr::askForClothes() {
  // A failure passes `askForClothes` itself to `askAgain`, so only this step is repeated and the
  // player's record is kept.
  m_pending = SreqClothes(m_player).send(this, {this, &Avatarmgr::onClothes},
                                         {this, &Avatarmgr::askAgain, &Avatarmgr::askForClothes});
}

void Avatarmgr::onClothes(const SretvalClothes& sretval) {
  // An answer can arrive and still be a refusal. It counts as a missing one and uses up a try.
  fRefused(sretval.msgbody) ? askAgain(&Avatarmgr::askForClothes) : loadClothes(sretval.msgbody);
}

bool Avatarmgr::showPicture() {
  // A picture that is ready only after the person has been built is not shown any more.
  if (!m_picture || m_mirror) return false;
  addChildAt(m_picture, 0);
  anchor();
  triggers().fire(trig_complete);
  return true;
}

void Avatarmgr::dropPicture() {
  takeAway(m_picture);
}

void Avatarmgr::loadClothes(const MessageBody& msgbody) {
  if (!m_player || m_fStaticImage || fDisposed()) return;
  // Only the first message makes the builder, camera and animation manager. Later ones load into
  // the same person, which keeps its listeners and animations.
  if (!m_personbuilder) {
    auto camera = make<Camera3D>();
    camera->setFocalPoint(focalPoint());
    camera->setFocalLength(5000);
    camera->setPosition({0, -8500, 0});
    m_personbuilder = mkPersonBuilder();
    // Connected before `load` below, so that a build that ends at once is noticed too.
    m_personbuilder->complete.add({this, &Avatarmgr::onBuilt});
    person()->setCamera(camera);
    person()->reshaped.add({this, &Avatarmgr::anchor});
    // From here on the person can walk or turn, although only its picture may be on the screen.
    m_animationManager = mkAnimationManager();
  }
  try {
    m_personbuilder->load(msgbody);
  } catch (const Error& error) {
    // The builder stays after an unreadable message, and a later one can still be loaded into it.
    Output::warn(this, "can't read the clothes of ", m_userid, ": ", error.what());
  }
}

void Avatarmgr::onBuilt() {
  // This runs once per builder. Otherwise a later completion would add a second mirror.
  m_personbuilder->complete.remove({this, &Avatarmgr::onBuilt});
  m_animationManager->addStaticAnimation();
  // The person may have started to walk, or sat down, while only its picture was shown.
  if (!person()->animations().active()) person()->startAnimation("static");
  // The picture isn't dropped here but in `draw`, once the mirror is prepared. `anchor` must
  // follow, because it places the mirror only when `m_mirror` is set.
  addChildAt(m_mirror = make<SpritePersonGpu>(person()), 0);
  anchor();
  fAvatarBuilt_(true);
  triggers().fire(trig_complete);
}

void Avatarmgr::draw(glaze::Painter& painter) {
  // While both exist, the picture stays until the mirror reports that it is ready for the matrix
  // with which it will be drawn. The picture then goes before the drawing below, so the change
  // leaves no empty frame.
  if (m_mirror && m_picture && m_mirror->prepare(m_mirror->matrix().then(painter.state().matrix))) dropPicture();
  SpriteView::draw(painter);
}

void Avatarmgr::krefpt(KrefptAvatar krefpt) {
  m_krefpt = krefpt;
  anchor();
}

void Avatarmgr::anchor() {
  // The picture's y is its upper edge: -600 puts the feet on the origin, 0 the head. The person is
  // shifted by its base point. With a base point of (300, 700) and a height of 640 it goes to
  // (-300, -700) for the feet, and to (-300, -60) for the head. Height and base point change with
  // the shape, hence the call on `reshaped`.
  bool fHangs = m_krefpt == KrefptAvatar::Head;
  if (m_picture) m_picture->setY(fHangs ? 0 : -kHeightPicture);
  if (m_mirror) m_mirror->setPosition(-person()->basePoint().x, (fHangs ? yTopOfHead() : 0) - person()->basePoint().y);
}

double Avatarmgr::yTopOfHead() const {
  // Goes by what is shown: the picture's height counts until the mirror exists, even if there is a
  // person already.
  return m_mirror ? person()->getHeight() : kHeightPicture;
}

Person* Avatarmgr::person() const {
  return m_personbuilder ? m_personbuilder->getPerson() : nullptr;
}

ClothingManager* Avatarmgr::clothingManager() const {
  return m_personbuilder ? m_personbuilder->getClothingManager() : nullptr;
}

// Moving

void Avatarmgr::rotateTo(double radAngle, bool fForce) {
  // Compares with the angle last asked for, not the present one, so repeating a request during a
  // turn doesn't start it anew.
  if (!m_animationManager || radAngle == m_radAngle) return;
  fForce ? m_animationManager->rotatePersonTo(radAngle) : m_animationManager->rotateTo(radAngle);
  m_radAngle = radAngle;
}

void Avatarmgr::turn(int ceighth) {
  // Counts from the angle last asked for, so quick presses add up even during a turn. From 0, two
  // calls with 1 lead to -π/2.
  rotateTo(m_radAngle - ceighth * std::numbers::pi / 4, true);
}

double Avatarmgr::angle() const {
  return person() ? person()->getView().angle() : 0;
}

bool Avatarmgr::fRotating() const {
  return m_animationManager && m_animationManager->fRotating();
}

void Avatarmgr::setAngle(double radAngle) {
  // `m_radAngle` changes only if there is a person, and then together with the camera, so that
  // `rotateTo` compares with the right angle.
  if (person()) person()->setCameraAngle(m_radAngle = radAngle);
}

void Avatarmgr::setView(int view) {
  setAngle(PersonPartView::getAngleForView(view));
}

void Avatarmgr::startAnimation(const std::string& stAnimation, bool fLoop, bool fQueue) {
  // The manager takes the queue flag before the loop flag, the reverse of the order here.
  if (m_animationManager) m_animationManager->startAnimation(stAnimation, fQueue, NAN, fLoop);
}

void Avatarmgr::startWalkAnimation() {
  if (m_animationManager) m_animationManager->startWalkAnimation();
}

void Avatarmgr::stopWalkAnimation() {
  if (m_animationManager) m_animationManager->stopWalkAnimation(false);
}

void Avatarmgr::stopAndSitAnimation() {
  if (m_animationManager) m_animationManager->stopWalkAnimation(true);
}

// Dressing

void Avatarmgr::tryOnDefItem(DefItemShop* def) {
  // Any new article, single or set, makes the answer for an earlier set void.
  cancelAndClear(m_tryOnPending);
  if (!person()) return;
  if (!def->fClothingSetBox()) {
    return clothingManager()->wear(def->urlRoot(), def->dbvalueLocation,
                                   {.replaceWithUnderwearUntilLoads = false, .isTryingOn = true, .id = def->itemid});
  }
  // The flag travels with the request. Cancelling it marks the answer as outdated, and
  // `onDefsOfSet` then drops it.
  m_tryOnPending = make<CancellableFlag>();
  CacheDefItem::getDefsFull(this, def->rgitemidClothingSetBox(), {this, &Avatarmgr::onDefsOfSet, m_tryOnPending});
}

// The old outfit is taken off only now: if another set is chosen meanwhile, or no answer comes, it stays on.
void Avatarmgr::onDefsOfSet(CancellableFlag* tryOn, const std::vector<Ref<DefItemShop>>& rgdef) {
  // `none_of` is also true for an empty list. One definition that has come is enough to go on, and
  // the missing ones are skipped below.
  if (tryOn->fCancelled() || !person() || std::ranges::none_of(rgdef, &Ref<DefItemShop>::get)) return;
  // Must live until the end of the function, so that neither the removal nor the new pieces count
  // as changes in the clothing cache.
  CacheClothing::Preview preview;
  clothingManager()->removeOutfit(true, true);
  for (DefItemShop* def : rgdef)
    if (def) tryOnDefItem(def);
}

void Avatarmgr::removeDefItem(DefItemShop* def) {
  if (person()) clothingManager()->remove(def->urlRoot());
}

void Avatarmgr::endTryOn() {
  // Without this, a set that arrives late would dress the person again after the trying on has
  // ended.
  cancelAndClear(m_tryOnPending);
  CacheClothing::Preview preview;
  if (person()) clothingManager()->wearClothesFromServer();
}

void Avatarmgr::wearItem(Item* item) {
  // Only a carried item can be put on, so a worn one is left alone and the cache hears nothing.
  if (!person() || item->kitemstatus() != Kitemstatus::Carried) return;
  clothingManager()->wear(item->def->urlRoot(), item->def->dbvalueLocation,
                          {.id = item->def->itemid, .rank = item->rank});
  CacheClothing::instance()->notifyWearItem(item);
}

void Avatarmgr::takeOffItem(Item* item) {
  if (!person() || item->kitemstatus() != Kitemstatus::Worn) return;
  clothingManager()->remove(item->def->urlRoot());
  CacheClothing::instance()->notifyCarryItem(item);
}

void Avatarmgr::toggleWearItem(Item* item) {
  item->kitemstatus() == Kitemstatus::Worn ? takeOffItem(item) : wearItem(item);
}

void Avatarmgr::wearOutfit(Autocleaner* autocleaner, Outfit* outfit, const Done& functionComplete) {
  auto onItems = [](Avatarmgr* avatar, Autocleaner* autocleaner, const Done& functionComplete,
                    const std::vector<Ref<Item>>& rgitem, bool fLoaded) {
    // If the items can't be loaded, the clothes stay as they are, and the caller is still called
    // back.
    fLoaded ? avatar->wearOutfitItems(autocleaner, rgitem, true, functionComplete) : functionComplete();
  };
  outfit->getItems(autocleaner, {this, onItems, autocleaner, functionComplete});
}

void Avatarmgr::wearOutfitItems(Autocleaner* autocleaner, const std::vector<Ref<Item>>& rgitem, bool fRemoveHair,
                                const Done& functionComplete) {
  auto onWorn = [](Avatarmgr* avatar, const std::vector<Ref<Item>>& rgitem, bool fRemoveHair,
                   const Done& functionComplete, MvectorItem_RO*, MvectorItem_RO* rgitemClothesOnly) {
    // Collected first, because `takeOffItem` tells the cache, whose list is being read here.
    std::vector<Ref<Item>> rgitemWorn;
    for (Item* item : *rgitemClothesOnly)
      if (fRemoveHair || item->def->kitemtype != Kitemtype::Hair) rgitemWorn.push_back(item);
    // Taking off must come first. An item in both lists is then carried again when `wearItem`
    // checks it; the other way round it would be skipped and then taken off.
    for (Item* item : rgitemWorn) avatar->takeOffItem(item);
    for (Item* item : rgitem) avatar->wearItem(item);
    functionComplete();
  };
  CacheClothing::instance()->getItemsWorn(autocleaner, Pcache::playerMe(), false,
                                          {this, onWorn, rgitem, fRemoveHair, functionComplete});
}

std::vector<int32_t> Avatarmgr::rgitemidForOutfitPurchase() const {
  return person() ? clothingManager()->rgitemidForOutfitPurchase() : std::vector<int32_t>();
}

std::vector<int32_t> Avatarmgr::rgitemidWearing() const {
  return person() ? clothingManager()->rgitemidWearing() : std::vector<int32_t>();
}

// Looks

int32_t Avatarmgr::getColor(Kavatarcolor kavatarcolor) const {
  return person() ? person()->getColor(kavatarcolor) : PersonColors::kNone;
}

void Avatarmgr::setColor(Kavatarcolor kavatarcolor, int32_t color) {
  if (person()) person()->setColor(kavatarcolor, color);
}

double Avatarmgr::getMetric(Kavatarmetric kavatarmetric) const {
  // Without a person the neutral value is returned: 0 for the two offsets, 1 for the scales.
  bool fOffset = kavatarmetric == Kavatarmetric::EyeSpacing || kavatarmetric == Kavatarmetric::EyePosition;
  return person() ? person()->getMetric(kavatarmetric) : fOffset ? 0 : 1;
}

void Avatarmgr::setMetric(Kavatarmetric kavatarmetric, double value) {
  if (person()) person()->setMetric(kavatarmetric, value);
}

// Pictures

void Avatarmgr::captureBitmap(Autocleaner* autocleaner, double radAngle, const Avatarcap::Complete& functionCallback) {
  // The capture belongs to the avatar, the callback to the caller's owner. If that owner ends
  // first, the capture goes on but nobody is called.
  auto callback = make<CancellableCallback<const AvatarPictures&>>(autocleaner, functionCallback);
  capture(false, radAngle, {callback.get(), &CancellableCallback<const AvatarPictures&>::doCallback});
}

void Avatarmgr::updateServerImages(Autocleaner* autocleaner, const Done& functionCallback) {
  auto callback = make<CancellableCallback<>>(autocleaner, functionCallback);
  capture(true, NAN, {callback.get(), &CancellableCallback<>::doCallback});
}

void Avatarmgr::capture(bool fSendToServer, double radAngle, const Avatarcap::Complete& functionComplete) {
  auto onCaptured = [](Avatarmgr* avatar, const KeptCallback<void(const AvatarPictures&)>& complete,
                       const AvatarPictures& pictures) {
    // The capture has turned the person. With the old angle kept, `rotateTo` would ignore a
    // request for it, though the person now faces another way.
    avatar->m_radAngle = avatar->angle();
    complete.callback()(pictures);
  };
  KeptCallback<void(const AvatarPictures&)> complete = functionComplete;
  // Empty pictures come a frame later and not within the call, so callers see the same order with
  // or without a person.
  if (!person()) return void(Delayer::nextFrame({this, onCaptured, complete, AvatarPictures()}));
  mkAvatarcap(fSendToServer, radAngle)->captureBitmap({this, onCaptured, complete});
}

}  // namespace avatar
