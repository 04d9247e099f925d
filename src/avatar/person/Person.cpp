/*
 * Joins worn items, camera, turning and clips into one posed person, and brings it up to date once
 * a frame. Most setters only store a value and ask for a redraw. `update` then rebuilds the set of
 * shown parts if that is due, advances offset, view and clip, and lets `renderPerson` pose and
 * sort the parts. Bounds, hit tests and pictures all walk the same shown parts with their
 * matrices, so they reflect the latest pose.
 */
#include "avatar/person/Person.h"

#include <algorithm>
#include <cmath>

#include "avatar/parts/SpecialParts.h"
#include "avatar/person/PersonEffect.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperEnterFrame.h"
#include "core/helpers/HelperNumber.h"
#include "core/helpers/HelperString.h"
#include "display/display3d/Camera3D.h"
#include "platform/clock/Clock.h"
#include "platform/picture/Canvas.h"

namespace avatar {

Person::Person(int32_t bodyType, int32_t userid) : Subscriptions(this), m_userid(userid), m_face(make<PersonFace>()) {
  setBodyType(bodyType);
  // This also works out the scale and requests the first redraw, by way of `setPosition` and
  // `onCameraChange`.
  setCamera(Camera3D::getCam());
  HelperEnterFrame::addListener({this, &Person::update});
}

Person::~Person() = default;

void Person::onDispose() {
  HelperEnterFrame::removeListener({this, &Person::update});
  unsubscribeAll();
  // The events are cleared before the items are removed, so no handler hears of removals from a
  // person that is being disposed of.
  for (auto* event : {&itemLoaded, &itemRemoved, &loadFailed}) event->clear();
  for (auto* event : {&loadComplete, &rendered, &reshaped}) event->clear();
  m_itemLoadCallback = nullptr;
  removeAllItems(false);
  m_animations.destroy();
  m_face->dispose();
  m_order.arrange({});
  m_rgpartShown.clear();
  m_rgeffectShown.clear();
  m_look = {};
}

void Person::copyFrom(const Person& other) {
  removeAllItems(false);
  m_userid = other.m_userid;
  m_attributes = other.m_attributes;
  m_look.colors = other.m_look.colors;
  m_overallScale = other.m_overallScale;
  m_widthScale = other.m_widthScale;
  // Stored without `setPosition`, because `setCamera` below applies it together with the new
  // camera.
  m_base = other.m_base;
  setBodyType(other.getBodyType());
  m_animations.copyFrom(other.m_animations);
  setCamera(other.m_camera);
  setEyeScale(m_attributes.eyeScale);
  setEyeOffset(m_attributes.eyeOffset);
  updateScale();
  updateLook();
  // The items come last, when body type, colours, scales and camera are already in place.
  for (const std::string& url : other.m_wornItems) addItem(url);
}

std::string Person::toString() const {
  return text("[Person ", m_userid, "id ", m_serial, "]");
}

// Where it stands

void Person::setCamera(Camera3D* camera) {
  // Without this, changes of the former camera would go on redrawing the person. There is no
  // camera yet when the constructor calls.
  if (m_camera)
    unsubscribeTrig(m_camera, m_camera->trig_cameraChanged, Callback<void()>{this, &Person::onCameraChange});
  m_camera = camera;
  subscribeTrig(camera, camera->trig_cameraChanged, {this, &Person::onCameraChange});
  setPosition(m_base);
}

void Person::setPosition(const Position& base) {
  m_base = base;
  m_offset.update(m_base, m_animationBase);
  onCameraChange();
}

void Person::setScreenPosition(Point screen, double depth) {
  setPosition(m_camera->get3DPosition(screen, depth));
}

void Person::onCameraChange() {
  m_scale = m_camera->getDistanceRatio(m_base.b);
  forceRedraw();
}

Point Person::getScreenPosition() const {
  return m_camera->getScreenCoords(m_base);
}

Point Person::getStagePosition() const {
  return m_camera->getStageCoords(m_base);
}

std::optional<Point> Person::fromStage(Point ptStage) const {
  // At a scale of 0.5 the point (30, 40) becomes (60, 80). A scale of zero or less has no answer,
  // which also keeps the division valid.
  return m_scale > 0 ? std::optional(ptStage * (1 / m_scale)) : std::nullopt;
}

// With a car that isn't hidden, the driver's pelvis, legs and shoes are covered and the clips use
// the fixed pelvis mode. With a hidden car, the parts of its item are covered and the driver's
// come back. Without a car nothing is covered.
void Person::hideCar(bool hide) {
  auto fCar = [](PersonPart* part) { return dynamic_cast<PersonPartCar*>(part) != nullptr; };
  auto car = std::ranges::find_if(m_rgpartShown, fCar);
  bool fDrives = car != m_rgpartShown.end() && !hide;
  for (PersonPart* part : m_rgpartShown) {
    // The car's item is told by its address, so its own parts are never covered as the driver's,
    // whatever their markers.
    bool fOfCar = car != m_rgpartShown.end() && part->getUrl() == (*car)->getUrl();
    part->fCovered = fOfCar ? hide : fDrives && PersonPartCar::fHides(part->marker);
  }
  m_animationMode = fDrives ? Animation3D::kModeFixedPelvisNoOffset : Animation3D::kModeNormal;
  updateShoeOffsetY();
}

// Turning

void Person::setView(int view) {
  m_view.setView(view);
  forceRedraw();
  // Poses the person at once, whereas `setCameraAngle` leaves that to the next frame.
  update();
}

void Person::setCameraAngle(double angle) {
  m_view.setAngle(angle);
  forceRedraw();
}

void Person::rotate(double angle, double rate, bool shortestPath) {
  forceRedraw();
  // Read after `forceRedraw`, which may itself have started the default clip. A turn needs a clip
  // that is animating and not shown as pictures, so otherwise the default one takes over.
  Playback* current = m_animations.current();
  if (!m_animations.active() || !current || m_animations.fShowsBitmap() || !current->isAnimating())
    m_animations.startDefault();
  if (!m_animations.active() || rate == 0) return m_view.setAngle(angle);
  m_view.rotateTo(angle, rate, shortestPath);
}

void Person::rotateTo(double angle, double rate) {
  // A turn that is under way may just be passing the angle that is asked for, and must be stopped then.
  if (std::abs(angle - m_view.angle()) < 0.001) return m_view.isRotating() ? m_view.setAngle(angle) : void();
  // Adding a full turn makes a small negative difference positive, as `fmod` keeps the sign. From
  // 0.5 to 6 the difference is 5.5, more than half a turn, so the target becomes about -0.28 and
  // the person turns back by 0.78.
  if (std::fmod(angle - m_view.angle() + TWOPI, TWOPI) > kPi) angle -= TWOPI;
  rotate(angle, rate, true);
}

// Playing

Animation3D* Person::addAnimation(const std::string& url, const std::string& name, bool loadNow) {
  return m_animations.addAnimation(url, name, loadNow);
}

// Starts the clip at once if nothing is animating, or if the active clip may be interrupted and
// the caller didn't allow queueing. Otherwise the clip is queued if that is allowed, and refused
// if not. An interruptible clip therefore still leads to the queue when `isOkToQueue` is set.
bool Person::startAnimation(const std::string& name, bool isOkToQueue, bool loop, bool disableInterpolation,
                            bool cacheAsBitmap) {
  if (isHeadOnly()) return false;
  if (Animation3D* clip = m_animations.getAnimation(name)) {
    clip->animationType = loop ? Animation3D::kLoop : Animation3D::kOnce;
  } else if (!m_animations.getAnimationSequence(name)) {
    Output::trace(this, "animation not found ", name);
    return false;
  }
  Animation3D* active = m_animations.active();
  if (!active || !active->isAnimating() || (active->isInterruptible() && !isOkToQueue)) {
    int32_t transition = disableInterpolation ? 0 : PersonAnimationLibrary::kDefaultTransition;
    return m_animations.start(name, true, transition, cacheAsBitmap);
  }
  if (!isOkToQueue || !queueAnimation(name, loop, cacheAsBitmap)) return false;
  // Stopped only after the queueing has succeeded, so a failure leaves the active clip playing.
  m_animations.stop();
  return true;
}

bool Person::queueAnimation(const std::string& name, bool loop, bool cacheAsBitmap) {
  return !isHeadOnly() && m_animations.queueAnimation(name, loop, cacheAsBitmap);
}

// Sets the flag that the next `update` takes, and makes sure that a clip is there to do the
// posing. An active clip without positional data gives way to the default one, as does having no
// clip.
void Person::forceRedraw() {
  if (fDisposed()) return;
  m_fForceRender = true;
  // A clip that is still loading isn't replaced.
  Animation3D* active = m_animations.active();
  if (active && (active->hasPositionalData() || !active->isLoadComplete())) return active->forceUpdate();
  m_animations.startDefault();
}

void Person::update() {
  if (kPauseAllAnimation || m_fPaused || fDisposed()) return;
  // Comes first, so that parts which have just loaded are shown and posed in this same frame.
  buildGlaze();
  int32_t curtime = platform::tick();
  // Taken and cleared before the clip is updated, so a redraw requested during that work stays set
  // for the next frame.
  bool force = std::exchange(m_fForceRender, false);
  // `|=` evaluates its right side even when `force` is already true. With `||` the offset and the
  // view would stand still on forced frames.
  force |= m_offset.update(m_base, m_animationBase);
  force |= m_view.update(curtime);
  Animation3D* clip = m_animations.updateCurrentAnimation(curtime, force);
  // A forced frame poses the parts unless the animation is showing pictures; any other frame does
  // so only if the clip asks for it.
  if (force ? !m_animations.fShowsBitmap() : clip && clip->isRenderingNeeded()) renderPerson(force);
  bool fPlayedOn = m_face->blink(curtime);
  for (PersonPart* part : m_rgpartShown) fPlayedOn |= part->fPlayedOn();
  if (fPlayedOn) rendered.fire();
}

bool Person::renderPerson(bool forceRender) {
  Animation3D* clip = m_animations.active();
  if (!clip) return false;
  if (forceRender) clip->forceUpdate();
  bool fHideSkirtGap = clip->shouldHideSkirtGap(), fDepthChanged = false;
  for (PersonPartGroup* group : groups()) {
    bool fPosed = false, fLayerChanged = false;
    for (PersonPart* part : group->rgpart) {
      // The clip may change a part's layer while posing it, so the layer is compared before and
      // after, and the group is sorted only if one moved.
      int layer = part->getLayer();
      if (clip->render(*part, *this)) fPosed = part->fPosed = true;
      if (part->skirtGap) part->fVisible = !fHideSkirtGap;
      fLayerChanged |= part->getLayer() != layer;
    }
    if (fLayerChanged) group->sortParts();
    // NaN stands for no depth. It is kept out of the group because it differs from every number,
    // itself included, and would count as a change each time.
    double depth = fPosed ? clip->getDepth(group->marker) : NAN;
    if (!std::isnan(depth)) fDepthChanged |= std::exchange(group->depth, depth) != depth;
  }
  if (fDepthChanged || forceRender) m_order.sort(m_view.view());
  rendered.fire();
  return fDepthChanged;
}

// What it shows

void Person::buildGlaze() {
  // The flag stays set when this returns early, so each `update` tries again until all the worn
  // items have loaded.
  if (!m_fBuildDue || fAddingItems || fRemovingItems || !isAllWornItemsLoaded()) return;
  m_fBuildDue = false;
  // The old list is held to the end of the method. It is needed for the comparison, and keeps
  // dropped parts alive until their textures are cleared.
  auto rgpartBefore = std::exchange(m_rgpartShown, {});
  auto rgeffectBefore = std::exchange(m_rgeffectShown, {});
  for (const std::string& url : m_wornItems)
    for (PersonEffect* effect : find(url)->rgeffect) m_rgeffectShown.push_back(effect);

  PersonPart* head = getHeadPart();
  std::vector<PersonPart*> rgpartPosed{m_face};
  std::vector<Ref<PersonPart>> rgfeature;
  for (PersonPart* part : parts()) {
    if (!fNeeded(*part)) continue;
    m_rgpartShown.push_back(part);
    if (part->role() == PersonPart::Role::Feature) rgfeature.push_back(part);
    // Every needed part counts as shown, but the head and the features are handed to the face,
    // which is arranged in their place.
    if (part->role() == PersonPart::Role::Shown && part != head) rgpartPosed.push_back(part);
  }
  // If the same parts and effects come out in the same order, the arrangement and the textures are
  // kept.
  if (m_rgpartShown != rgpartBefore || m_rgeffectShown != rgeffectBefore) {
    m_face->setParts(head, std::move(rgfeature));
    m_order.arrange(rgpartPosed);
    for (PersonPart* part : rgpartBefore)
      if (!std::ranges::count(m_rgpartShown, part, &Ref<PersonPart>::get)) part->clearTextureMemory();
    updateLook();
    // Decides afresh which of the new parts a car covers. It updates the shoe offset too, so only
    // the other branch does that itself.
    hideCar(false);
  } else {
    updateShoeOffsetY();
  }

  m_fBuilt |= !m_wornItems.empty();
  m_animations.updateCurrentAnimation(platform::tick(), true);
  // Gives new parts a pose before `reshaped` fires, so its handlers can already measure them.
  renderPerson(true);
  reshaped.fire();
}

void Person::setVisible(bool fVisible) {
  m_fVisible = fVisible;
  forceRedraw();
  rendered.fire();
}

void Person::setDisplayMode(DisplayMode mode) {
  if (std::exchange(m_displayMode, mode) == mode) return;
  // `startAnimation` and `queueAnimation` refuse a head-only person, so the static clip is set
  // here directly. The queue is emptied first so that no earlier request follows it.
  if (isHeadOnly()) {
    m_animations.clearQueue();
    m_animations.setDefault("static");
    m_animations.start("static", false, 0);
  }
  m_fBuildDue = true;
  loadNextPart();
}

Rect Person::bounds() const {
  Rect bounds;
  forEachShownPart(
      [&](PersonPart& part, const Matrix& matrix) { bounds = bounds.united(matrix.apply(part.bounds())); });
  return bounds;
}

int32_t Person::getHeight() const {
  return HelperNumber::wrapToInt(bounds().height);
}

std::optional<Rect> Person::getHeadBounds() const {
  using Keys = std::vector<std::string_view>;
  // The keys are in order of preference. A man with a beard and a head gets the bounds of the
  // beard's parts alone, because the first key that matches a shown part ends the search.
  for (std::string_view stKey :
       isMale() ? Keys{"/beard", "/mall", "/shapeshifting", "/mhead"} : Keys{"/fall", "/shapeshifting", "/fhead"}) {
    std::optional<Rect> bounds;
    forEachShownPart([&](PersonPart& part, const Matrix& matrix) {
      if (HelperString::contains(part.getUrl(), stKey))
        bounds = bounds.value_or(Rect()).united(matrix.apply(part.headBounds()));
    });
    if (bounds) return bounds;
  }
  return {};
}

PersonPart* Person::getPartAtPoint(Point ptStage) const {
  std::optional<Point> point = fromStage(ptStage);
  PersonPart* topmost = nullptr;
  forEachShownPart([&](PersonPart& part, const Matrix& matrix) {
    // Later parts are drawn over earlier ones, so the last hit is the topmost. The test uses
    // bounding boxes, so a transparent corner counts as a hit, and parts without an address are
    // passed over.
    if (point && !part.getUrl().empty() && matrix.apply(part.bounds()).contains(*point)) topmost = &part;
  });
  return topmost;
}

void Person::draw(platform::Canvas& canvas) const {
  forEachShownPart([&](PersonPart& part, const Matrix& matrix) {
    // A matrix that flattens the part to a line or a point leaves nothing to draw.
    if (!matrix.fInvertible()) return;
    canvas.save();
    canvas.transform(matrix);
    canvas.clip(platform::Path(part.bounds().grown(4, 4)));
    part.draw(canvas, m_look);
    canvas.restore();
  });
}

PersonPicture Person::drawPicture(double pixelsPerUnit) {
  constexpr double kMostPixels = 4096;
  Rect area = bounds();
  double width = std::ceil(area.width * pixelsPerUnit), height = std::ceil(area.height * pixelsPerUnit);
  // Written as a negation so that NaN is refused as well. 300 by 800 units at 2 pixels per unit
  // gives 600 by 1600, but at 6 the height would be 4800 and the result is empty.
  if (!(width > 0 && height > 0 && width <= kMostPixels && height <= kMostPixels)) return {};
  platform::Canvas canvas{int(width), int(height)};
  canvas.transform(Matrix::translation(-area.x, -area.y).then(Matrix::scaling(pixelsPerUnit, pixelsPerUnit)));
  draw(canvas);
  // The size is worked back from the rounded pixels, so the picture isn't stretched when shown:
  // 100.3 units at 2 become 201 pixels, which cover 100.5 units.
  return {canvas.finish(), {area.x, area.y, width / pixelsPerUnit, height / pixelsPerUnit}};
}

void Person::showPicture(const PersonPicture& picture) {
  m_pictureShown = picture;
  rendered.fire();
}

}  // namespace avatar
