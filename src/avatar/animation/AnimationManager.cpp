/*
 * Decides which clip a person plays while walking, standing or sitting, and when the person may
 * turn. Explicit requests, clips that worn items call for and built-in defaults compete for each
 * choice; the `chosen` methods settle the order. `m_state` is changed through `setState` and tells
 * later calls whether to act at once, to queue or to remember a wish. Ending a walk leads through
 * `stopWalkAnimation` to either the idle clip or the seat, and loaded or removed items have the
 * choices made anew and applied to the current state. NAN stands for "no angle" or "no offset"
 * throughout.
 */
#include "avatar/animation/AnimationManager.h"

#include <algorithm>

#include "avatar/animation/PersonAnimationLibrary.h"
#include "avatar/animation/WalkAnimation.h"
#include "avatar/person/AnimatedPerson.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperNumber.h"
#include "core/helpers/PRandom.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "services/game_context/URLs.h"

namespace avatar {

namespace animationManager_cpp {

constexpr std::string_view kFolder = "i/avatars/animation/";
constexpr double kQuickTurn = 2 * TWOPI;

std::string urlOfClip(bool fFemale, std::string_view name) {
  return text(URLs::urlImage(), kFolder, fFemale ? "female/" : "male/", name);
}

// Card tables name clips by a relative path, or with a double slash. This gives each file one address.
std::string normalized(const std::string& url) {
  std::size_t at = url.find(kFolder);
  // For example "../i/avatars/animation/male/sit" becomes the image address followed by
  // "i/avatars/animation/male/sit". Other addresses are returned as they are.
  if (at == url.npos || !(url.starts_with("../") || url.starts_with(URLs::urlImage() + "/"))) return url;
  return URLs::urlImage() + url.substr(at);
}

void setWalkRate(Animation3D& clip) {
  constexpr double kWalkFrameRate = 40;
  clip.setFrameRate(kWalkFrameRate);
  clip.setMinFrameRate(kWalkFrameRate);
}

// Lets NAN through, so that "no angle" isn't turned into a view.
double snapped(double angle) {
  return std::isnan(angle) ? angle : PersonPartView::getClosestViewAngle(angle);
}

std::string firstOf(const std::string& first, const std::string& second, const char* last) {
  return !first.empty() ? first : !second.empty() ? second : last;
}

}  // namespace animationManager_cpp

AnimationManager::AnimationManager(AnimatedPerson* person, bool fFlipbookItems)
    : m_person(person), m_fFlipbookItems(fFlipbookItems) {
  // This puts the static pose in `AnimLibrary` before the name "static" is first used below.
  addStaticAnimation();
  person->animations().setDefault("static");
  person->itemLoaded.add({this, &AnimationManager::onItemLoaded});
  person->itemRemoved.add({this, &AnimationManager::onItemRemoved});
  loadDefaultAnimations();
}

void AnimationManager::onDispose() {
  // The person may be gone before its manager, hence the test. Going to the idle state also
  // cancels a sit that is still waiting for a turn to end.
  if (m_person) {
    m_person->itemLoaded.remove({this, &AnimationManager::onItemLoaded});
    m_person->itemRemoved.remove({this, &AnimationManager::onItemRemoved});
  }
  setState(kStateIdle);
  setWalk(nullptr);
}

void AnimationManager::reset() {
  m_lastAngleRequested = m_holdAngle = m_idle.angle = NAN;
  m_idle.keep = kIdleKeepUntilWalk;
  setWalk(nullptr);
  m_person->setOffset(0);
  m_person->animations().clearQueue();
  m_person->animations().setDefault("static");
  m_person->startAnimation("static");
  m_walkAnimation = m_sitAnimation = m_idle.name = m_walkOfItems = m_sitOfItems = m_idleOfItems = "";
  setState(kStateIdle);
}

// Leaving a state cancels a pending sit: a person who gets up while still turning to the seat must not sit down
// afterwards.
void AnimationManager::setState(State state) {
  m_state = state;
  if (m_delayerSit) m_delayerSit->cancel();
}

// The manager owns the walk and disposes of the old one before it takes the new one. Null leaves
// the person with single walk clips.
void AnimationManager::setWalk(Ref<WalkAnimation> walk) {
  if (m_walk) m_walk->dispose();
  m_walk = std::move(walk);
}

bool AnimationManager::isFemale() const {
  return m_person->isFemale();
}

bool AnimationManager::isLoaded() const {
  return m_person->isAllPartsLoaded() && m_person->fVisible();
}

// Which clips there are

void AnimationManager::addStaticAnimation() {
  for (int model : {kModelFemale, kModelMale}) {
    std::string url = animationManager_cpp::urlOfClip(model == kModelFemale, "static");
    // The library is shared by all persons, so the pose of each sex is made just once.
    if (!AnimLibrary::get(url)) AnimLibrary::add(url, make<AnimDefinition>(model));
  }
  // Adding the clip by its name replaces the pose that was taken while the sex was unknown.
  if (m_person->getBodyType() != kUnknown) m_person->addAnimation(addBuiltIn("static")->getFilename(), "static");
}

void AnimationManager::loadDefaultAnimations() {
  for (std::string_view name : {"static", "walk_001", "sit"}) addBuiltIn(name);
  for (std::string_view name : defaultIdles(isFemale())) addBuiltIn(name);
}

Animation3D* AnimationManager::addBuiltIn(std::string_view name) {
  return m_person->addAnimation(animationManager_cpp::urlOfClip(isFemale(), name));
}

Animation3D* AnimationManager::addAnimation(const std::string& url, bool prependPathOffset, const std::string& name,
                                            int32_t level, bool loadNow) {
  Animation3D* clip = m_person->addAnimation(
      animationManager_cpp::normalized(prependPathOffset ? URLs::urlImage() + url : url), name, loadNow);
  clip->level = level;
  return clip;
}

void AnimationManager::addAnimationSequence(const std::string& url, bool prependPathOffset) {
  m_person->animations().addAnimationSequence(prependPathOffset ? URLs::urlImage() + url : url);
}

std::string AnimationManager::nameOfAdded(const std::string& url) {
  Animation3D* clip = m_person->animations().getAnimation(url);
  return (clip ? clip : addAnimation(url, true))->name;
}

void AnimationManager::readAnimationsFromMessage(const MessageBody& msg, bool loadNow) {
  for (const MessageBody& item : msg.getChildren(Tag::kDBItems)) {
    if (!item.fHasField(Tag::kDBItemURL)) {
      Output::warn(this, "An animation without an address is left out");
      continue;
    }
    std::string url = item.getString(Tag::kDBItemURL);
    // "/male/wave" becomes "/female/wave". An address that already says "/female" doesn't contain
    // "/male" and is left alone.
    if (std::size_t at = url.find("/male"); isFemale() && at != url.npos) url.insert(at + 1, "fe");
    addAnimation(url, true, item.getString(Tag::kDBName, ""), item.getInteger(Tag::kDBLevel, 0), loadNow);
  }
}

// Which clips are chosen

std::string AnimationManager::getClothingSpecificAnimation(AnimationKind kind) {
  if (kind == AnimationKind::Walk) m_hasFlipbookWalk = false;
  Animation3D* active = m_person->animations().active();
  std::string_view candidate, result;
  int priorityBest = -1001;
  for (const std::string& url : m_person->getWornItems()) {
    const ItemAnimations* row = ItemAnimations::find(url, isFemale());
    if (!row || (row->walk == ItemAnimations::kFlipbook && !m_fFlipbookItems)) continue;
    std::string_view name = row->name(kind, active ? active->name : "");
    if (name.empty()) continue;
    if (name != ItemAnimations::kFlipbook) {
      candidate = name;
    } else {
      m_hasFlipbookWalk = true;
      // An item that moves by itself names no clip. It takes over the candidate of the items
      // before it, or "static" if there is none: after an item with "walk_hold_002", a flipbook
      // item of higher priority still yields "walk_hold_002".
      if (candidate.empty()) candidate = "static";
    }
    if (row->priority(kind) > priorityBest) {
      priorityBest = row->priority(kind);
      result = candidate;
    }
  }
  // `kIdle` is no clip but a sign that the idle clip serves for walking, which
  // `startWalkAnimation` resolves. Other names are added here, so that the clip can be found by
  // name later.
  if (!result.empty() && result != ItemAnimations::kIdle) addBuiltIn(result);
  return std::string(result);
}

void AnimationManager::updateClothingSpecificAnimations() {
  m_walkOfItems = getClothingSpecificAnimation(AnimationKind::Walk);
  std::string idleBefore = std::exchange(m_idleOfItems, getClothingSpecificAnimation(AnimationKind::Idle));
  m_sitOfItems = getClothingSpecificAnimation(AnimationKind::Sit);
  std::string in = getClothingSpecificAnimation(AnimationKind::WalkIn);
  std::string out = getClothingSpecificAnimation(AnimationKind::WalkOut);
  // A walk with its own beginning or end is made only if no walk was set explicitly, since that
  // one would take precedence.
  bool fComposite = m_walkAnimation.empty() && !(in.empty() && out.empty());
  // This disposes of a walk even while it is in use, so the state has to be applied again below.
  setWalk(fComposite ? make<WalkAnimation>(m_walkOfItems, in, out) : nullptr);
  if (m_hasFlipbookWalk) m_person->enableItemAnimationAll(false);

  if (isWalking()) {
    startWalkAnimation();
  } else if (isSitting()) {
    // The items may have changed `m_hasFlipbookWalk`, and with it the height of the seat.
    m_person->setOffset(seatOffset());
    m_person->startAnimation(chosenSit());
    m_person->update();
  } else if (m_state == kStateStoppingWalk) {
    // The clip whose end would have been reported has just been replaced, so the stop is asked for again.
    stopWalkAnimation(m_fSitOnceStopped);
  } else if (m_idleOfItems != idleBefore) {
    m_person->animations().setDefault(chosenIdle());
  }
}

void AnimationManager::onItemLoaded(const std::string& url) {
  if (m_person->isWearingItem(url) && isLoaded()) updateClothingSpecificAnimations();
  // Unlike `isLoaded`, this doesn't ask whether the person is visible. The flag allows `rotateTo`
  // to turn a standing person.
  if (m_person->isAllPartsLoaded()) m_initialLoadComplete = true;
}

void AnimationManager::onItemRemoved(const std::string&) {
  if (isLoaded()) updateClothingSpecificAnimations();
  // All parts may be loaded now, if the removed item was the last one to wait for, and failed.
  if (m_person->isAllPartsLoaded()) m_initialLoadComplete = true;
}

std::string AnimationManager::chosenWalk() const {
  return animationManager_cpp::firstOf(m_walkAnimation, m_walkOfItems, "walk_001");
}

std::string AnimationManager::chosenSit() const {
  return animationManager_cpp::firstOf(m_sitAnimation, m_sitOfItems, "sit");
}

std::string AnimationManager::chosenIdle() const {
  std::span<const std::string_view> idles = defaultIdles(isFemale());
  // An idle that was set explicitly wins over the items, unless it is one of the default idles:
  // then an item's idle replaces it, so that what is held in the hand still looks right.
  if (!m_idle.name.empty() && (m_idleOfItems.empty() || !std::ranges::count(idles, m_idle.name))) return m_idle.name;
  // Without any wish, each call draws a default anew, so two calls may give different names.
  return m_idleOfItems.empty() ? std::string(idles[std::size_t(idles.size() * randomFraction())]) : m_idleOfItems;
}

// Walking, standing and sitting

void AnimationManager::startWalkAnimation(int32_t duration) {
  std::string name = chosenWalk();
  if (name == ItemAnimations::kIdle) name = getClothingSpecificAnimation(AnimationKind::Idle);
  if (name.empty()) name = "static";
  // This must come before the state changes, as `isSitting` would no longer be true afterwards.
  if (isSitting()) m_person->hideCar(false);
  if (!std::isnan(m_idle.offset)) m_person->setOffset(0, 100);
  if (m_hasFlipbookWalk) m_person->enableItemAnimationAll(true);
  Animation3D* clip = m_person->animations().getAnimation(name);
  bool fPlays = clip && clip == m_person->animations().active() && clip->isAnimating();
  if (m_walk) {
    m_walk->start(m_person, duration);
  } else if (clip && !(fPlays && clip->animationType == Animation3D::kLoop)) {
    m_person->startAnimation(name, false, true);
    if (!fPlays) animationManager_cpp::setWalkRate(*clip);  // a driver keeps the clip in which he stood
  }
  setState(kStateWalking);
  m_lastAngleRequested = NAN;
}

// May run twice for one stop. If a composite walk is still active, it is asked to end and calls
// this method back; the second time the walk is inactive and the rest is done. Until then the
// state is `kStateStoppingWalk`, and `m_fSitOnceStopped` keeps the wish in case the walk is
// replaced meanwhile.
void AnimationManager::stopWalkAnimation(bool fSit) {
  setState(kStateStoppingWalk);
  m_fSitOnceStopped = fSit;
  if (m_hasFlipbookWalk) m_person->enableItemAnimationAll(false);
  if (m_walk && !m_walk->isInactive()) return m_walk->stop({this, &AnimationManager::stopWalkAnimation, fSit});
  m_person->animations().stop({}, true);

  // An idle set during a walk has `kIdleKeepUntilNextWalk`: the end of this walk uses it and
  // lowers it to `kIdleKeepUntilWalk`, and the end of the next walk drops it. An idle whose clip
  // isn't found is dropped at once. The angle that is held outlives the idle.
  if (m_idle.keep == kIdleKeepUntilWalk || !m_person->animations().getAnimation(m_idle.name)) {
    m_idle = {.angle = m_holdAngle};
  } else {
    m_holdAngle = m_idle.angle;
    if (m_idle.keep == kIdleKeepUntilNextWalk) m_idle.keep = kIdleKeepUntilWalk;
  }
  if (fSit || m_idle.name == "sit") {
    startSit();
  } else {
    startIdleAnimation();
    // The angle of the idle goes before one that was requested during the walk and had to wait.
    double angle = std::isnan(m_idle.angle) ? m_lastAngleRequested : m_idle.angle;
    if (!std::isnan(angle)) m_person->rotateTo(angle, animationManager_cpp::kQuickTurn);
  }
  m_lastAngleRequested = NAN;
}

void AnimationManager::setIdleAnimation(const std::string& anim, double angle, int32_t duration, bool loop,
                                        double offset, bool canStart) {
  m_lastAngleRequested = animationManager_cpp::snapped(angle);
  // Of the duration only the sign counts: above 0 the idle outlasts later walks, otherwise it
  // lasts until the next one.
  m_idle = {anim, m_lastAngleRequested, offset, loop, duration > 0 ? kIdleKeepForever : kIdleKeepUntilNextWalk};
  if (!canStart || isWalking()) return;
  startIdleAnimation();
  // The idle is in use already, so the end of the next walk is to drop it. While the person walks,
  // this is left to `stopWalkAnimation`.
  if (m_idle.keep == kIdleKeepUntilNextWalk) m_idle.keep = kIdleKeepUntilWalk;
}

void AnimationManager::startIdleAnimation() {
  if (m_hasFlipbookWalk) m_person->enableItemAnimationAll(false);
  m_stIdleAnimation = chosenIdle();
  PersonAnimationLibrary& animations = m_person->animations();
  Animation3D* clip = animations.getAnimation(m_stIdleAnimation);
  // With neither a clip nor a sequence of that name, the wish is forgotten, so that the next
  // choice falls back to the items or the defaults.
  if (!clip && !animations.getAnimationSequence(m_stIdleAnimation)) {
    m_idle.name.clear();
    m_idle.keep = kIdleKeepUntilWalk;
    return;
  }
  // A sequence has no clip that could become the default, so it is started directly, as is a clip
  // that `setDefault` doesn't accept.
  if (!clip || !animations.setDefault(clip->name, m_idle.loop))
    m_person->startAnimation(m_stIdleAnimation, true, m_idle.loop);
  setState(kStateIdle);
}

// Turns the person to the seat's angle while it stands, and then sits it down.
void AnimationManager::startSit() {
  m_person->animations().clearQueue();
  setState(kStateSitting);
  m_person->hideCar(true);
  m_sitAngle = m_idle.angle;
  // Without an angle the person sits down at once, facing as before.
  if (!std::isnan(m_sitAngle)) {
    std::string name = m_idleOfItems.empty() ? "static" : m_idleOfItems;
    m_person->startAnimation(name);
    m_person->animations().setDefault(name);
    m_person->rotateTo(m_sitAngle, animationManager_cpp::kQuickTurn);
    m_holdAngle = m_sitAngle;
  }
  sit();
}

// Tries again every 100 ms while the person still turns. `setState` cancels the waiting call, and
// the person may be gone when it comes.
void AnimationManager::sit() {
  if (!m_person) return;
  if (fRotating()) {
    m_delayerSit = Delayer::call(100, {this, &AnimationManager::sit});
    return;
  }
  m_person->animations().clearQueue();
  m_person->startAnimation(chosenSit());
  m_person->animations().setDefault(chosenSit());
  // A number in place of NAN tells `startWalkAnimation` that the person was lifted and has to be
  // lowered again.
  if (std::isnan(m_idle.offset)) m_idle.offset = 0;
  m_person->setOffset(seatOffset(), 200);
  if (!std::isnan(m_sitAngle)) m_person->rotateTo(m_sitAngle, 0);
}

// Lifts costumes that move by themselves onto the seat, since they have no legs to bend.
int32_t AnimationManager::seatOffset() const {
  // An offset of 40 gives 40 for ordinary clothes and 300 for such a costume.
  return HelperNumber::toInteger(std::isnan(m_idle.offset) ? 0 : m_idle.offset) + (m_hasFlipbookWalk ? 260 : 0);
}

// Plays a clip by name or address, where "sit" and "walk" stand for the current choices. During a
// walk only a command (`cmd`) interrupts; other clips are queued if `okayToQueue` allows it, or
// else refused with false.
bool AnimationManager::startAnimation(const std::string& anim, bool okayToQueue, double angle, bool loop, bool cmd) {
  std::string name = anim == "sit"    ? chosenSit()
                     : anim == "walk" ? chosenWalk()
                                      : animationManager_cpp::normalized(anim);
  Animation3D* clip = m_person->animations().getAnimation(name);
  if (!clip && !name.empty() && name.starts_with(URLs::urlImage())) clip = addAnimation(name);
  bool fAccepted = false;
  if (!name.empty() && (cmd || !isWalking())) {
    // A riding clip replaces the walk immediately, even if the caller would let it queue, because
    // the person is already moving.
    bool fRide = isWalking() && clip && clip->getFilename().find("loco_", 1) != std::string::npos;
    fAccepted = m_person->startAnimation(name, okayToQueue && !fRide, loop);
    if (clip && anim == "walk") animationManager_cpp::setWalkRate(*clip);
  } else if (okayToQueue) {
    fAccepted = m_person->queueAnimation(name, loop);
  }
  if (!std::isnan(angle) && angle != m_holdAngle) {
    rotateTo(angle);
  } else if (!canRotate()) {
    // Without a new angle, a person whose direction is held is turned back to it.
    rotateTo(m_holdAngle, true);
  }
  return fAccepted;
}

bool AnimationManager::isWalkLeftRightOnly() const {
  return (m_walk && m_walk->isLeftRightOnly()) || chosenWalk() == "loco_scooter_idle";
}

// Turning

bool AnimationManager::fMayTurnWalking() const {
  return m_walk && m_walk->canRotate();
}

// With `lock` the nearest view angle is held from now on; without it an earlier hold is released.
// A turn that isn't possible yet, in a walk that doesn't allow it or before the first load is
// complete, is kept in `m_lastAngleRequested` for the end of a walk. NAN turns nothing.
void AnimationManager::rotateTo(double angle, bool lock, double rate) {
  m_holdAngle = lock ? animationManager_cpp::snapped(angle) : NAN;
  if (!(isWalking() ? fMayTurnWalking() : m_initialLoadComplete)) {
    m_lastAngleRequested = angle;
  } else if (!std::isnan(angle)) {
    m_lastAngleRequested = NAN;
    m_person->rotateTo(angle, rate);
  }
}

// Turns at once, whatever the state, and leaves the held and the remembered angle untouched.
void AnimationManager::rotatePersonTo(double angle, double rate) {
  m_person->rotateTo(angle, rate);
}

void AnimationManager::faceTowards(double x, double y) {
  if (!canRotate() || (isWalking() && !fMayTurnWalking())) return;
  // The direction is taken from a point above the person's position, as y grows downwards. At
  // (300, 400) with a height of 80 this is (300, 300), so a target at (400, 300) gives atan2(100,
  // 0), a quarter turn, and one straight below gives 0, the front view.
  Point aim = m_person->getStagePosition() - Point{0, 1.25 * m_person->getHeight()};
  rotateTo(PersonPartView::getClosestViewAngle(std::atan2(x - aim.x, y - aim.y)));
}

bool AnimationManager::fRotating() const {
  return m_person->getView().isRotating();
}

}  // namespace avatar
