/*
 * Plays lists of pictures, and makes such lists by stepping through an animation and drawing the
 * person at each step. A flipbook keeps a fractional position counted from 1, moves it on the
 * platform's frame event and hands pictures out through `shown`, which a captured clip connects to
 * its person. capture() must come first; update() then takes a step per call until it finds the
 * end, stores the unclipped frames and fires `complete`.
 */
#include "avatar/animation/Animation3DBitmap.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "platform/clock/Clock.h"
#include "platform/movie/Node.h"

namespace avatar {

BitmapFrame BitmapFrame::copyClip(const Rect& rect) const {
  BitmapFrame copy = *this;
  const Rect& whole = image.bounds;
  Rect part = whole.intersection(rect);
  if (part.fEmpty()) {
    copy.image.picture = platform::Picture(1, 1);  // an empty picture would bring the parts back
  } else {
    double scale = image.picture.width() / whole.width;
    // The bounds and the picture's pixels differ in scale. For bounds 100 wide from x -50 and a
    // picture of 200 pixels, a part that begins at -30 is cropped from pixel (-30 + 50) * 2, which
    // is 40.
    copy.image = {image.picture.cropped(Matrix::scaling(scale, scale).apply(part.moved(-whole.x, -whole.y))), part};
  }
  return copy;
}

Ref<BitmapFlipbook> BitmapFlipbook::buildFromFlipbook(platform::Clip& source) {
  Ref<BitmapFlipbook> flipbook = make<BitmapFlipbook>();
  PersonPicture image;
  for (int frame = 1; frame <= source.totalFrames(); ++frame) {
    source.gotoAndStop(frame);
    image.bounds = source.bounds();
    // A frame that looks like the one before keeps the earlier picture, though its bounds are its
    // own.
    if (platform::Picture picture = drawNode(source, image.bounds); picture != image.picture) image.picture = picture;
    flipbook->addFrame({image});
  }
  return flipbook;
}

void BitmapFlipbook::onDispose() {
  halt();
  m_rgframe.clear();
}

void BitmapFlipbook::removeFrameAt(int frame) {
  if (frameAt(frame)) m_rgframe.erase(m_rgframe.begin() + frame - 1);
}

void BitmapFlipbook::setStop(int frame, bool fStop) {
  if (frameAt(frame)) frameAt(frame)->stop = fStop;
}

void BitmapFlipbook::clearAllStops() {
  for (BitmapFrame& frame : m_rgframe) frame.stop = false;
}

void BitmapFlipbook::gotoAndStop(int frame) {
  show(frame);
  halt();
}

void BitmapFlipbook::gotoAndPlay(int frame) {
  show(frame);
  play();
}

void BitmapFlipbook::gotoAndPlay(std::string_view stLabel) {
  auto found = labels.find(stLabel);
  // An unknown label plays from frame 1.
  gotoAndPlay(found == labels.end() ? 1 : found->second);
}

void BitmapFlipbook::play() {
  // The flag keeps the listener from being added twice, however often play() is called.
  if (!std::exchange(m_fPlaying, true)) platform::frameEvent().add({this, &BitmapFlipbook::onEnterFrame});
}

void BitmapFlipbook::halt() {
  if (std::exchange(m_fPlaying, false)) platform::frameEvent().remove({this, &BitmapFlipbook::onEnterFrame});
}

void BitmapFlipbook::show(double position) {
  if (m_rgframe.empty()) return;
  m_position = std::clamp<double>(position, 1, totalFrames());
  shown.fire(frameAt(currentFrame())->image);
}

void BitmapFlipbook::onEnterFrame() {
  constexpr double kDisplayRate = 60;
  if (m_rgframe.empty()) return halt();
  int frameBefore = currentFrame();
  // A rate of 24 moves the position by 0.4 at each event; a rate of 0 moves it by a whole frame.
  m_position += m_frameRate ? m_frameRate / kDisplayRate : 1;
  // Wrapping only at totalFrames() + 1 gives the last frame its full time.
  if (m_position >= totalFrames() + 1) m_position = 1;
  // This is a copy, because the listeners and the callback below may change the list of frames.
  BitmapFrame frame = *frameAt(currentFrame());
  if (currentFrame() != frameBefore) shown.fire(frame.image);
  // Halting comes before the listeners are told, so one of them can call play() without being
  // undone.
  if (totalFrames() <= 1 || frame.stop) halt();
  if (totalFrames() > 1 && frame.stop) reached.fire("stop");
  if (!frame.event.empty()) reached.fire(frame.event);
  if (frame.callback) frame.callback();
}

Animation3DBitmap::Animation3DBitmap(AnimatedPerson& person, Animation3D* animation)
    : m_person(person), m_animation(animation) {
  name = animation->name;
  shown.add({&person, &AnimatedPerson::showPicture});
}

bool Animation3DBitmap::capture(double scale, const std::optional<Rect>& rectClip) {
  Output::trace(this, "capture ", m_animation->toString(), " ", scale);
  m_scale = scale;
  m_rectClip = rectClip;
  // A clip with positional data is stepped by its time, at 30 steps a second. Otherwise the
  // person's animating part runs by itself and is watched frame by frame, and the first update is
  // skipped.
  if (m_animation->hasPositionalData()) {
    m_frameRate = 30;
    m_frameLast = m_animation->getLastFrame();
    return true;
  }
  m_partAnimating = m_person.getAnimatingPart();
  if (!m_partAnimating) {
    Output::trace(this, "Eror: animation target not found ", m_animation->toString(), " ", m_person.toString());
    return false;
  }
  m_frameRate = 24;
  m_frameLast = m_partAnimating->totalFrames();
  m_partAnimating->setFrame(-1);
  m_fSkip = true;
  return true;
}

bool Animation3DBitmap::update(int32_t curtime) {
  if (captureCompleted()) {
    Output::trace(this, "Capture is complete, why is this being called? ", m_animation->toString());
    return true;
  }
  if (std::exchange(m_fSkip, false)) return false;
  if (!m_partAnimating) {
    // Blended poses aren't captured; the steps begin when the transition is over.
    if (m_animation->isTransitioning()) return false;
    // The clip follows the capture's clock, however long a picture takes.
    m_animation->setStartTime(curtime - m_cstep * 1000 / m_frameRate);
    // With the start time moved back, step 3 at 30 steps a second is posed as exactly 100 ms into
    // the clip.
    m_animation->update(curtime);
    m_person.renderPerson(true);
  }
  int frame = m_partAnimating ? m_partAnimating->currentFrame() : m_animation->getCurrentFrame();
  if (!m_partAnimating || frame > m_framePrevious) addFrame({m_person.drawPicture(m_scale)});
  // A part is over once its frame number no longer grows after frame 1, a clip only when its
  // number falls.
  bool fWrapped = m_partAnimating ? frame <= m_framePrevious && m_framePrevious > 1 : frame < m_framePrevious;
  ++m_cstep;
  m_framePrevious = frame;
  // A clip that stands still never reaches its last frame, and would be captured until the memory is full.
  bool fStill = !m_partAnimating && (m_animation->isHolding() || !m_animation->isAnimating());
  if (!fWrapped && !fStill && frame < m_frameLast) return false;

  Output::trace(this, "capture DONE: ", m_animation->toString());
  m_view = m_person.getView().view();
  if (m_partAnimating && totalFrames() > 1 && totalFrames() < m_frameLast) m_rgframe.pop_back();
  // Kept whole, so that clip() can later cut a different or larger area without a new capture.
  m_rgframeUnclipped = m_rgframe;
  clip(m_rectClip);
  complete.fire();
  return true;
}

void Animation3DBitmap::clip(const std::optional<Rect>& rect) {
  m_rectClip = rect;
  // Only the images are replaced, so stops, events and callbacks set on the frames survive. The
  // two lists may differ in length if frames were added or removed since the capture.
  for (std::size_t index = 0; index < std::min(m_rgframeUnclipped.size(), m_rgframe.size()); ++index) {
    const BitmapFrame& whole = m_rgframeUnclipped[index];
    m_rgframe[index].image = rect ? whole.copyClip(*rect).image : whole.image;
  }
}

}  // namespace avatar
