/*
 * Owns a person's clips, sequences and captured pictures, and decides frame by frame which of them
 * plays. A request goes to `start`, which ends the running playback, prefers matching pictures,
 * then plays the live clip and, for a name with no clip, tries a sequence.
 * `updateCurrentAnimation` drives the rest: it advances a capture, takes the next entry from the
 * queue when the active clip is over, and updates `m_current`. `m_active`, `m_current` and
 * `m_bitmapShown` are plain pointers to objects that the containers own, so they must be cleared
 * or moved before an owner lets go.
 */
#include "avatar/animation/PersonAnimationLibrary.h"

#include "avatar/animation/Animation3DBitmap.h"
#include "avatar/animation/Animation3DSequence.h"
#include "avatar/person/AnimatedPerson.h"
#include "core/debugging/Output.h"

namespace avatar {

void PersonAnimationLibrary::destroy() {
  // Calls the person and stops the shown bitmap, so it must run while both still exist, before
  // `forget()` disposes the bitmaps.
  showParts();
  forget();
}

// Drops the clips without calling anything of the person, which may be gone.
void PersonAnimationLibrary::forget() {
  m_active = m_clipToCapture = nullptr;
  m_current = m_bitmapShown = nullptr;
  m_queue.clear();
  for (auto& [clip, bitmap] : std::exchange(m_mp_clip_bitmap, {})) bitmap->dispose();
  for (auto& sequence : std::exchange(m_rgsequence, {})) sequence->dispose();
  for (auto& [stKey, clip] : std::exchange(m_mp_stKey_clip, {})) clip->dispose();
}

// Clips are made anew, since each has the time and the body of one person. Only the files are shared.
void PersonAnimationLibrary::copyFrom(const PersonAnimationLibrary& other) {
  for (const auto& [stKey, clip] : other.m_mp_stKey_clip) {
    // The key is set again because it may differ from the clip's own name. A clip with two keys
    // comes by twice; the second time `addAnimation` finds the address and returns the first copy,
    // so both keys share one clip.
    m_mp_stKey_clip[stKey] = addAnimation(clip->getFilename(), clip->name, clip->isLoadComplete());
  }
  for (const auto& sequence : other.m_rgsequence) addAnimationSequence(sequence->url());
  m_defaultName = other.m_defaultName;
}

Animation3D* PersonAnimationLibrary::addAnimation(const std::string& url, const std::string& name, bool loadNow) {
  if (Animation3D* known = getAnimationByURL(url)) {
    if (name.empty()) return known;
    // A clip that loses its only name stays, since it may be playing.
    Ref<Animation3D> before = std::exchange(m_mp_stKey_clip[name], known);
    if (before && !getAnimationByURL(before->getFilename())) m_mp_stKey_clip[before->getFilename()] = before;
    return known;
  }
  Ref<Animation3D> clip = make<Animation3D>(url, loadNow);
  if (!name.empty()) clip->name = name;
  m_physique.bodyType = m_person.getBodyType();
  clip->setPhysique(m_physique);
  clip->onAnimationStarted.add({this, &PersonAnimationLibrary::onAnimationStarted});
  std::string stKey = clip->name;
  // A different file under a taken name doesn't replace the old clip: its key gets a number, from
  // 2 upward until one is free, while `clip->name` stays as it was.
  for (int number = 2; m_mp_stKey_clip.contains(stKey); ++number) stKey = text(clip->name, number);
  return m_mp_stKey_clip[stKey] = clip;
}

Animation3DSequence* PersonAnimationLibrary::addAnimationSequence(const std::string& url) {
  return m_rgsequence.emplace_back(make<Animation3DSequence>(url, m_person));
}

Animation3D* PersonAnimationLibrary::getAnimation(std::string_view nameOrURL) const {
  if (auto found = m_mp_stKey_clip.find(nameOrURL); found != m_mp_stKey_clip.end()) return found->second;
  for (const auto& [stKey, clip] : m_mp_stKey_clip) {
    if (clip->displayName() == nameOrURL) return clip;
  }
  return getAnimationByURL(nameOrURL);
}

Animation3D* PersonAnimationLibrary::getAnimationByURL(std::string_view url) const {
  for (const auto& [stKey, clip] : m_mp_stKey_clip) {
    if (clip->getFilename() == url) return clip;
  }
  return nullptr;
}

Animation3DSequence* PersonAnimationLibrary::getAnimationSequence(std::string_view name) const {
  for (Animation3DSequence* sequence : m_rgsequence) {
    if (!name.empty() && sequence->name == name) return sequence;
  }
  return nullptr;
}

void PersonAnimationLibrary::updateScale(double scaleOverall, double scaleWidth, const PartScales& scaleParts) {
  m_physique = {m_physique.bodyType, scaleParts, scaleOverall, scaleWidth};
  for (auto& [stKey, clip] : m_mp_stKey_clip) clip->setPhysique(m_physique);
}

void PersonAnimationLibrary::setBodyType(int32_t bodyType) {
  m_physique.bodyType = bodyType;
  for (auto& [stKey, clip] : m_mp_stKey_clip) clip->setPhysique(m_physique);
}

// Playing

bool PersonAnimationLibrary::setDefault(const std::string& animationName, bool loop, bool returnToDefault) {
  m_fReturnToDefault = returnToDefault;
  if (Animation3D* clip = getAnimation(animationName)) {
    clip->animationType = loop ? Animation3D::kLoop : Animation3D::kOnce;
  }
  if (animationName == m_defaultName) return m_current && m_current->name == m_defaultName;
  std::string nameBefore = std::exchange(m_defaultName, animationName);
  removeFromQueue(nameBefore);
  if (!m_current || m_current->name == nameBefore) return startDefault();
  removeFromQueue(m_defaultName);
  m_queue.push_back({m_defaultName, loop, false});
  return false;
}

bool PersonAnimationLibrary::start(std::string_view name, bool useBestAngle, int32_t transition, bool cacheAsBitmap) {
  Animation3D* clip = getAnimation(name);
  // With an unknown clip the first call still interrupts and returns false, and then the sequence
  // gets its turn. `transition` and the other options don't reach it; sequences start with
  // `kDefaultTransition`.
  return start(clip, useBestAngle, transition, cacheAsBitmap) || startSequence(name);
}

bool PersonAnimationLibrary::start(Animation3D* clip, bool useBestAngle, int32_t transition, bool cacheAsBitmap) {
  m_clipToCapture = nullptr;
  // A capture that is broken off is dropped. If it were kept, it would pass for the clip's
  // pictures in `hasBitmapAnimation`, which doesn't ask whether it is complete.
  if (Animation3DBitmap* bitmap = bitmapOf(m_active); bitmap && !bitmap->captureCompleted()) {
    Output::trace("PersonAnimationLibrary", "Capture did not complete ", m_active->toString());
    m_mp_clip_bitmap.erase(m_active);
  }
  if (clip != m_active) stop({}, true);
  if (!clip) return false;
  if (startBitmapAnimation(clip)) return true;
  if (cacheAsBitmap && clip == m_active) clip->stop(true);

  showParts();
  if (m_active && transition) m_active->update();
  PersonView& view = m_person.getView();
  view.allowSideViewOnly = clip->isSideViewOnly();
  m_fUseBestAngle = useBestAngle;
  // Set before `clip->start`, as is `m_active` by the exchange in its arguments: if the clip
  // reports its start at once, `onAnimationStarted` compares it with `m_current` and would stop it
  // as a latecomer.
  m_current = clip;
  clip->start(&view, std::exchange(m_active, clip), transition);
  if (cacheAsBitmap) {
    // Pictures count for one view only, so the person is first set to the angle of its view. The
    // capture itself waits in `updateCapture` until the clip is animating.
    view.setAngle(view.toAngle());
    m_clipToCapture = clip;
  }
  return true;
}

bool PersonAnimationLibrary::startSequence(std::string_view name) {
  Animation3DSequence* sequence = getAnimationSequence(name);
  if (!sequence) return false;
  showParts();
  m_current = sequence;
  sequence->start(m_person.getView().angle(), m_active, kDefaultTransition);
  m_active = sequence->getActiveAnimation();
  return true;
}

void PersonAnimationLibrary::onAnimationStarted(Animation3D* clip) {
  // The clip's file has come after another clip took its turn. Nothing would advance it, and the person would freeze.
  if (m_current != clip && dynamic_cast<Animation3D*>(m_current)) return clip->stop(true);
  m_active = clip;
  if (!m_current) m_current = clip;
  if (m_fUseBestAngle && !std::isnan(clip->getBestAngle()))
    m_person.getView().rotateTo(clip->getBestAngle(), TWOPI, true);
}

bool PersonAnimationLibrary::stop(std::string_view name, bool interrupt) {
  Playback* playback = name.empty() ? m_current : getAnimation(name);
  if (!playback) playback = getAnimationSequence(name);
  if (!playback) return false;
  // `m_current` is cleared before the playback stops, since whoever hears of the end may start the next one.
  if (name.empty() && interrupt) m_current = dynamic_cast<Animation3DSequence*>(playback) ? m_active : nullptr;
  playback->stop(interrupt);
  return true;
}

void PersonAnimationLibrary::stopAll(bool interrupt) {
  for (Animation3DSequence* sequence : m_rgsequence) sequence->stop(interrupt);
  for (auto& [stKey, clip] : m_mp_stKey_clip) clip->stop(interrupt);
  // The queue is left as it is. With `m_active` null the next `updateCurrentAnimation` takes the
  // playback for finished and starts what waits there, or the default if `m_fReturnToDefault` is
  // set.
  m_current = m_active = nullptr;
}

Animation3D* PersonAnimationLibrary::updateCurrentAnimation(int32_t curtime, bool force) {
  updateCapture(curtime);
  bool fFinished =
      fShowsBitmap() ? m_bitmapShown->currentFrame() == m_bitmapShown->totalFrames() : !m_active || m_active->isOver();
  if (fFinished) startNextAnimationInQueue();
  // Null means that the skeleton needs no new pose: nothing plays, pictures are showing, or the
  // playback stands still and `force` is off.
  if (!m_current || fShowsBitmap() || !(force || m_current->isAnimating())) return nullptr;
  m_current->update(curtime);
  return m_active;
}

// The queue

bool PersonAnimationLibrary::queueAnimation(const std::string& name, bool loop, bool cacheAsBitmap) {
  if (!canQueueAnimation() || !(getAnimation(name) || getAnimationSequence(name))) return false;
  m_queue.push_back({name, loop, cacheAsBitmap});
  return true;
}

bool PersonAnimationLibrary::startNextAnimationInQueue() {
  if (m_queue.empty()) {
    Animation3D* clip = m_fReturnToDefault ? defaultAnimation() : nullptr;
    return clip && clip != m_active && (!m_active || m_active->animationType != Animation3D::kLoop) && startDefault();
  }
  // Taken out before `start`, which may reach listeners that change the queue.
  Waiting next = std::move(m_queue.front());
  m_queue.pop_front();
  Animation3D* clip = getAnimation(next.name);
  if (clip) clip->animationType = next.loop ? Animation3D::kLoop : Animation3D::kOnce;
  return start(next.name, true, clip == m_active ? 0 : kDefaultTransition, next.cacheAsBitmap);
}

void PersonAnimationLibrary::removeFromQueue(std::string_view name) {
  std::erase_if(m_queue, [name](const Waiting& waiting) { return waiting.name == name; });
}

// Clips as pictures

bool PersonAnimationLibrary::fShowsBitmap() const {
  return m_bitmapShown && m_current == m_bitmapShown;
}

Animation3DBitmap* PersonAnimationLibrary::bitmapOf(const Animation3D* clip) const {
  auto found = m_mp_clip_bitmap.find(clip);
  return found == m_mp_clip_bitmap.end() ? nullptr : found->second.get();
}

bool PersonAnimationLibrary::hasBitmapAnimation(const Animation3D* clip) const {
  Animation3DBitmap* bitmap = bitmapOf(clip);
  return bitmap && bitmap->view() == m_person.getView().view();
}

bool PersonAnimationLibrary::captureBitmapAnimation(Animation3D* clip, double scale) {
  if (!m_person.isAllPartsLoaded()) return false;
  Ref<Animation3DBitmap> bitmap = make<Animation3DBitmap>(m_person, clip);
  if (!bitmap->capture((scale ? scale : AnimatedPerson::bitmapAnimationScale) * m_person.scale(), m_rectClip))
    return false;
  // The map holds the old pictures, so if they are on show they must come down before the next
  // line replaces them. For a clip without pictures both sides may be null, and `showParts()` then
  // returns at once.
  if (bitmapOf(clip) == m_bitmapShown) showParts();
  m_mp_clip_bitmap[clip] = bitmap;
  return true;
}

bool PersonAnimationLibrary::startBitmapAnimation(Animation3D* clip) {
  if (!hasBitmapAnimation(clip)) return false;
  showParts();
  m_current = m_bitmapShown = bitmapOf(clip);
  m_active = clip;
  if (m_person.hasEmbeddedSound()) {
    // The live clip runs along for its sound. `m_current` is already the bitmap, so
    // `onAnimationStarted` lets the clip through.
    clip->start(&m_person.getView());
    m_person.renderPerson(true);
  }
  m_bitmapShown->clearAllStops();
  m_bitmapShown->setLoop(clip->animationType == Animation3D::kLoop);
  m_bitmapShown->gotoAndPlay(1);
  return true;
}

void PersonAnimationLibrary::showParts() {
  if (!m_bitmapShown) return;
  // Hands the turn back to the live clip while `fShowsBitmap()` can still tell. The next line
  // clears the pointer before it stops the bitmap, so a nested call returns at once.
  if (fShowsBitmap()) m_current = m_active;
  std::exchange(m_bitmapShown, nullptr)->stop(true);
  m_person.showPicture({});
}

void PersonAnimationLibrary::updateCapture(int32_t curtime) {
  // Waits until the clip is animating. The exchange clears the request whether or not the capture
  // succeeds, so a failed one isn't tried again in each frame.
  if (m_clipToCapture && m_clipToCapture->isAnimating())
    captureBitmapAnimation(std::exchange(m_clipToCapture, nullptr));
  Animation3DBitmap* bitmap = bitmapOf(m_active);
  if (!bitmap || bitmap == m_current) return;
  if (!bitmap->captureCompleted()) {
    bitmap->update(curtime);
  } else if (m_current && m_queue.empty() && m_active->animationType == Animation3D::kLoop &&
             startBitmapAnimation(m_active)) {
    // `startBitmapAnimation` began at frame 1. This carries on where the live clip stands, say at
    // 17, so the loop doesn't jump.
    bitmap->gotoAndPlay(m_active->getCurrentFrame());
  }
}

void PersonAnimationLibrary::removeBitmapAnimations() {
  showParts();
  m_mp_clip_bitmap.clear();
}

void PersonAnimationLibrary::clip(const std::optional<Rect>& rect) {
  // Kept for later captures too; the loop below handles those already made.
  m_rectClip = rect;
  for (auto& [clip, bitmap] : m_mp_clip_bitmap) bitmap->clip(rect);
}

}  // namespace avatar
