/*
 * Plays the effects that cover an avatar while its looks change or load. The first class shows one
 * clip, calls back after a lead time and then plays a second clip; either clip may be given
 * ready-made or as an address to load. The second class hides the person behind sparkles, with a
 * progress bar if wanted, and uncovers it once progress reaches 100 percent. Both watch the frame
 * event to see how far their clips are, and take themselves out of their parent at the end. The
 * sparkles are drawn in code.
 */
#include "avatar/animation/ChangeAnimation.h"

#include <algorithm>
#include <cmath>

#include "avatar/person/AnimatedPerson.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperNumber.h"
#include "core/helpers/PRandom.h"
#include "platform/clock/Clock.h"
#include "platform/movie/Drawing.h"
#include "platform/movie/Movie.h"
#include "services/loading/Qloadmgr.h"

namespace avatar {

using platform::Clip;

namespace changeAnimation_cpp {

bool fOnLastFrame(const Clip& clip) {
  // Frames are counted from 1, so the last one has the number of the total.
  return clip.currentFrame() == clip.totalFrames();
}

// Finds the clip that moves: a clip of one frame only holds it.
Clip* moving(Clip* clip) {
  Clip* inner = clip->totalFrames() == 1 && clip->cchild() ? clip->childAt(0)->asClip() : nullptr;
  return inner ? inner : clip;
}

}  // namespace changeAnimation_cpp

Ref<Clip> makeSparkles(double width, double height) {
  constexpr int kcframe = 24, kcsparkle = 22;
  Ref<Clip> clip = make<Clip>("sparkles", kcframe);
  for (int frame = 1; frame <= kcframe; ++frame) {
    auto drawing = std::make_shared<platform::Drawing>();
    // The same seed for each frame gives each sparkle the same place and phase throughout, so it
    // moves smoothly. The three random numbers per sparkle must be drawn in the same order every
    // time.
    PRandom random(7);
    for (int isparkle = 0; isparkle < kcsparkle; ++isparkle) {
      // Each sparkle runs through its life once in 24 frames, shifted by its phase. With phase 20
      // it is at age 0 in frame 4. Its radius is zero there, so its jump back to the start isn't
      // seen.
      double age = double((frame + random.nextIntRange(kcframe)) % kcframe) / kcframe;
      double radius = std::sin(age * kPi) * std::max(width, height) / 22;
      Point at{width * (0.1 + random.nextIntRange(80) / 100.),
               height * (0.2 + random.nextIntRange(75) / 100. - age * 0.15)};
      platform::Path star;
      star.moveTo(at + Point{0, -radius});
      // With the centre as control point, each side bends inwards, which makes a star with four
      // points.
      for (Point tip : {Point{1, 0}, Point{0, 1}, Point{-1, 0}, Point{0, -1}}) star.curveTo(at, at + tip * radius);
      drawing->fill(star, isparkle % 3 ? 0xFFD966 : 0xFFFFFF);
    }
    clip->addChildOnFrames(make<platform::Shape>(drawing).get(), frame, frame);
  }
  return clip;
}

ChangeAnimation::ChangeAnimation(double height, const Source& animation, const Source& animation2, int32_t leadTime)
    : m_height(height), m_leadTime(leadTime) {
  // A clip that is passed in is used as it is; only loaded ones are scaled to the height.
  if (const std::string* url = std::get_if<std::string>(&animation)) {
    Qloadmgr::addFile(*url, {this, &ChangeAnimation::onFirstLoaded}, {.kfiletype = Kfiletype::Binary});
  } else {
    m_first = std::get<Ref<Clip>>(animation);
    m_fLoaded = true;
  }
  setRevealAnimation(animation2);
}

void ChangeAnimation::onDispose() {
  // After this neither a frame, the delay nor the callback can reach the disposed object.
  platform::frameEvent().remove({this, &ChangeAnimation::onEnterFrame});
  if (m_delayer) m_delayer->cancel();
  m_functionReveal = nullptr;
}

void ChangeAnimation::setRevealAnimation(const Source& animation) {
  if (const std::string* url = std::get_if<std::string>(&animation)) {
    Qloadmgr::addFile(*url, {this, &ChangeAnimation::onRevealLoaded}, {.kfiletype = Kfiletype::Binary});
  } else {
    m_reveal = std::get<Ref<Clip>>(animation);
  }
}

Ref<Clip> ChangeAnimation::fitted(const std::string& bytes, double height) const {
  Ref<Clip> clip = bytes.empty() ? nullptr : platform::loadMovie(bytes, "a change effect");
  // A clip less than one unit high is returned unscaled, which also avoids a division by zero.
  if (!clip || clip->height() < 1) return clip;
  Point size{std::trunc(clip->width()), std::trunc(clip->height())};
  // A clip of 200 by 150 for a height of 600 gets scale 4 and position (-400, -480): centred, with
  // four fifths of it above the origin.
  double scale = height / size.y;
  clip->setScale(scale, scale);
  clip->setPosition({-size.x * scale / 2, -size.y * scale * 0.8});
  return clip;
}

void ChangeAnimation::onFirstLoaded(const std::string& bytes) {
  m_first = fitted(bytes, m_height);
  // This is set even if no clip came of it, so that the callback still runs after the lead time.
  m_fLoaded = true;
  if (m_fStarted && !fDisposed()) play();
}

void ChangeAnimation::onRevealLoaded(const std::string& bytes) {
  m_reveal = fitted(bytes, 1.33 * m_height);
}

void ChangeAnimation::start(const Callback<void()>& reveal) {
  m_functionReveal = reveal;
  m_fStarted = true;
  // Whichever comes later, the start or the loaded file, begins the effect.
  if (m_fLoaded) play();
}

void ChangeAnimation::play() {
  if (m_first) {
    addChild(m_first);
    changeAnimation_cpp::moving(m_first)->gotoAndPlay(1);
  }
  // A second start must not leave the earlier delay running, or the reveal would come too soon.
  if (m_delayer) m_delayer->cancel();
  m_delayer = Delayer::call(m_leadTime, {this, &ChangeAnimation::onLeadTime});
  platform::frameEvent().add({this, &ChangeAnimation::onEnterFrame});
}

void ChangeAnimation::onLeadTime() {
  if (m_functionReveal) m_functionReveal.callOnce();
  // Without a second clip, the effect is over when the first one ends.
  if (!m_reveal) return;
  addChild(m_reveal);
  m_reveal->gotoAndPlay(1);
}

void ChangeAnimation::onEnterFrame() {
  using namespace changeAnimation_cpp;
  bool fFirstOver = contains(m_first) && fOnLastFrame(*moving(m_first));
  bool fRevealOver = contains(m_reveal) && fOnLastFrame(*m_reveal);
  if (fFirstOver) removeChild(m_first);
  if (fRevealOver) removeChild(m_reveal);
  // If there is a second clip, its end decides, even when the first was over long before the lead
  // time ran out.
  if (fRevealOver || (fFirstOver && !m_reveal)) removeFromParent();
}

LoadAnimation::LoadAnimation(AnimatedPerson* person)
    : m_person(person), m_loading(makeSparkles(100, 40)), m_reveal(makeSparkles(40, 150)) {}

void LoadAnimation::start(bool showProgressBar, std::optional<Point> progressBarOffset) {
  if (m_person) m_scale = 2 * m_person->scale();
  playAt(m_loading, {-50, -36});
  if (showProgressBar) {
    m_percent = 0;
    if (!m_bar) m_bar = make<platform::Group>("bar");
    addChild(m_bar);
    drawBar();
    m_bar->setPosition(progressBarOffset.value_or(Point{-kBarWidth / 2, 20}));
    // The bar stays hidden until a progress below 100 is reported, so a load that is finished at
    // once doesn't flash it.
    m_bar->setVisible(false);
  }
  showPerson(false);
}

void LoadAnimation::playAt(Clip* clip, Point position) {
  clip->setScale(m_scale, m_scale);
  // The offset is scaled with the clip, so the clip keeps its place relative to the origin at any
  // size.
  clip->setPosition(position * m_scale);
  clip->gotoAndPlay(1);
  addChild(clip);
}

void LoadAnimation::showPerson(bool fVisible) {
  if (m_person) m_person->setVisible(fVisible);
}

void LoadAnimation::drawBar() {
  using platform::Path;
  auto drawing = std::make_shared<platform::Drawing>();
  drawing->fill(Path({0, 0, kBarWidth, kBarHeight}), 0x000000);
  drawing->fill(Path({1, 1, kBarWidth - 2, kBarHeight - 2}), 0xFFFFFF);
  // The filled part is a share of the inner width, half of it at 50 percent, and is capped at 100.
  drawing->fill(Path({1, 1, (kBarWidth - 2) * std::min(m_percent, 100) / 100, kBarHeight - 2}), 0xFF0FFF);
  m_bar->removeChildren();
  m_bar->addChild(make<platform::Shape>(drawing));
}

void LoadAnimation::setProgress(double progress) {
  int percent = HelperNumber::toInteger(100 * progress);
  if (m_bar && percent < 100) m_bar->setVisible(true);
  // Progress only goes forward: 0.4 after 0.5 changes nothing, and a second report of 100 doesn't
  // start the reveal again.
  if (percent <= m_percent) return;
  m_percent = percent;
  if (m_bar) drawBar();
  if (percent >= 100) reveal();
}

void LoadAnimation::reveal() {
  // Once stopped, the effect has no clip to reveal with, so late progress leaves the person as it
  // is.
  if (!m_reveal) return;
  showPerson(false);
  playAt(m_reveal, {-20, -148});
  platform::frameEvent().add({this, &LoadAnimation::onEnterFrame});
}

void LoadAnimation::stop() {
  // The frame handler uses the clip without a check, so it has to be removed before the clip is
  // dropped.
  platform::frameEvent().remove({this, &LoadAnimation::onEnterFrame});
  m_reveal = nullptr;
}

void LoadAnimation::onEnterFrame() {
  int frame = m_reveal->currentFrame();
  if (frame >= 2) removeChild(m_bar);
  if (frame >= 4) removeChild(m_loading);
  // The person appears at frame 12 of 24, in the middle of the sparkles, after the bar and the
  // loading clip have gone.
  showPerson(frame >= 12);
  if (frame < m_reveal->totalFrames()) return;
  // The clip must be taken out before stop() clears the reference to it. Leaving the parent comes
  // last, since the parent may hold the last reference to this object.
  removeChild(m_reveal);
  stop();
  removeFromParent();
}

}  // namespace avatar
