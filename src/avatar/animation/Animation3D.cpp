/*
 * Turns an animation file into the positions of body parts over time. Loading looks for the
 * address in AnimLibrary first and fetches only if it isn't there, so clips with the same address
 * share one definition and edits to it reach all of them. start() sets the clock, update() turns
 * the clock into a fractional frame through advance(), and render() places a part from the pose
 * sampled at that frame. An update must come between a start and the first render, because the
 * time is -1 until then.
 */
#include "avatar/animation/Animation3D.h"

#include <algorithm>

#include "avatar/person/AnimatedPerson.h"
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "display/display3d/Camera3D.h"
#include "platform/clock/Clock.h"
#include "platform/formats/Xml.h"
#include "platform/network/HttpClient.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Version.h"

namespace avatar {

Animation3D::Animation3D(std::string filename, bool loadNow) : m_filename(std::move(filename)) {
  name = m_displayName = nameFromFilename(m_filename);
  if (loadNow) load();
}

// The clip ends silently here: onAnimationStopped isn't fired, and the listeners are dropped. The
// view is a plain pointer that the clip doesn't own, so it is forgotten.
void Animation3D::onDispose() {
  if (m_loader) m_loader->cancel();
  m_loader = nullptr;
  m_view = nullptr;
  m_fAnimating = false;
  for (auto* event : {&onAnimationLoadComplete, &onAnimationStarted, &onAnimationStopped}) event->clear();
}

// Takes pieces off the end, cutting at "/" or ".". "a/walk/animation.bin" loses "bin", then
// "animation", and gives "walk"; "a/walk.xml" gives "walk". An address without one of the two
// extensions gives its last piece at once.
std::string Animation3D::nameFromFilename(std::string_view filename) {
  auto takeLast = [&filename] {
    std::size_t cut = filename.find_last_of("/.");
    std::string piece(filename.substr(cut + 1));
    filename = filename.substr(0, cut == filename.npos ? 0 : cut);
    return piece;
  };
  if (!filename.ends_with(".bin") && !filename.ends_with(".xml")) return takeLast();
  takeLast();
  std::string stFile = takeLast();
  return lowerCase(stFile) == "animation" ? takeLast() : stFile;
}

std::string Animation3D::toString() const {
  return text("Animation3D ", name, " frame:", m_time, " ", m_fAnimating);
}

// Loading

bool Animation3D::load(bool useVersion) {
  // A pending request blocks a second one. Once a request has failed, m_loader is empty again, so
  // a later call can retry.
  if (m_loader || m_definition || fDisposed()) return false;
  if (m_filename.find("null") != m_filename.npos) throw Error("invalid url ", m_filename);
  if (applyShared()) return true;
  bool fXml = m_filename.ends_with(".xml");
  std::string url = fXml || m_filename.ends_with(".bin") ? m_filename : m_filename + "/animation.bin";
  // Only the binary file is asked for first; onAnswer() turns to the XML file if that request
  // fails.
  fetch(useVersion && !Kruntime::fStandAlone() ? url + "?v=" + Version::serverMain() : url, !fXml);
  return false;
}

void Animation3D::fetch(const std::string& url, bool fBytes) {
  m_loader = platform::http().send({.url = url, .cbyteLimit = 16 << 20}, {this, &Animation3D::onAnswer, fBytes});
}

void Animation3D::onAnswer(bool fBytes, platform::HttpAnswer& answer) {
  // Cleared before anything else, so that the fallback request can take its place and a failed
  // clip can be loaded again.
  m_loader = nullptr;
  if (!answer.fSuccess()) {
    if (!fBytes) return Output::trace(this, "error loading ", m_filename, " ", answer.status, " ", answer.stError);
    // "x/walk.bin" falls back to "x/walk.xml", and the folder "x/walk" to "x/walk/animation.xml".
    // Passing false for fBytes makes this the last attempt.
    bool fFile = m_filename.ends_with(".bin");
    return fetch(fFile ? m_filename.substr(0, m_filename.size() - 4) + ".xml" : m_filename + "/animation.xml", false);
  }
  // When a room fills, all its avatars ask for the same file at once, and the first answer serves them all.
  if (!AnimLibrary::get(m_filename)) {
    // The test is for "female" because that word also contains "male".
    int model = m_filename.find("female") != m_filename.npos ? kModelFemale : kModelMale;
    bool fSit = name.find("sit") != name.npos;
    try {
      AnimLibrary::add(m_filename, fBytes ? AnimDefinition::fromBytes(answer.body, model, fSit)
                                          : AnimDefinition::fromXml(platform::Xml::parse(answer.body), model, fSit));
    } catch (const Error& error) {
      return Output::trace(this, "Could not parse file ", m_filename, ": ", error.what());
    }
  }
  // Listeners of onAnimationLoadComplete run before the waiting start, so they can still set the
  // animation type, for instance.
  applyShared();
  if (m_fStartWhenLoaded) start();
}

void Animation3D::loadBytes(std::string_view bytes, int model) {
  if (!AnimLibrary::get(m_filename)) AnimLibrary::add(m_filename, AnimDefinition::fromBytes(bytes, model));
  applyShared();
}

void Animation3D::loadBytes(const platform::Xml& xml, int model) {
  if (!AnimLibrary::get(m_filename)) AnimLibrary::add(m_filename, AnimDefinition::fromXml(xml, model));
  applyShared();
}

bool Animation3D::applyShared() {
  AnimDefinition* definition = AnimLibrary::get(m_filename);
  if (!definition) return false;
  m_definition = definition;
  if (!definition->displayName.empty()) m_displayName = definition->displayName;
  // A type that the owner has set wins over the one in the file.
  if (animationType < 0) animationType = definition->animationType;
  m_frameRate = definition->getFrameRate();
  m_holdTime = definition->getHoldTime();
  m_holdFrame = definition->holdFrame;
  m_fPoseValid = false;
  onAnimationLoadComplete.fire(this);
  return true;
}

// Playing

bool Animation3D::start(const PersonView* view, Animation3D* from, int32_t transitionTime) {
  if (view) m_view = view;
  // load() returns true if the library already had the file, and the start then goes on at once.
  // Otherwise onAnswer() calls start() without arguments: the view is remembered, but the blend
  // from another clip is not.
  m_fStartWhenLoaded = !m_definition && !load();
  if (m_fStartWhenLoaded) return false;
  if (m_fAnimating) {
    // A loop of one frame that is started again is held without end, so its parts needn't be posed
    // at each update.
    if (getNumFrames() == 1 && animationType == kLoop) {
      m_holdTime = -1;
      m_holdFrame = getFirstFrame();
    }
    // A clip that has reached its end begins again, while one in the middle keeps its time.
    if (isLastFrame()) {
      m_time = getFirstFrame();
      m_startTime = platform::tick();
      m_fHolding = false;
    }
    if (transitionTime == 0) m_transition.reset();
  } else {
    // Blending starts from the pose that is seen, so that nothing jumps if the other clip was still blending itself.
    bool fBlend = from && from->isLoadComplete() && transitionTime > 0;
    m_transition =
        fBlend ? std::optional(Transition{from->pose(), from->m_definition->fHas, transitionTime}) : std::nullopt;
    // Marks that no frame has been reached yet; render() refuses to pose anything until an update
    // has replaced it.
    m_time = -1;
    m_startTime = platform::tick();
    m_fAnimating = true;
    m_fHolding = false;
    m_frameRate = m_definition->getFrameRate();
    m_holdTime = m_definition->getHoldTime();
    // A loop without a hold time doesn't hold at all. A timed hold, or a clip of type kOnceHold,
    // without a hold frame of its own holds at the last frame.
    m_holdFrame = animationType == kLoop && m_holdTime < 0 ? -1 : m_definition->holdFrame;
    if (m_holdFrame < 0 && (m_holdTime >= 0 || animationType == kOnceHold)) m_holdFrame = getLastFrame();
  }
  m_fStop = m_fPoseValid = false;
  onAnimationStarted.fire(this);
  return true;
}

void Animation3D::stop(bool doitnow) {
  m_fStop = true;
  // A held clip is ended at once, because a hold without end would never let advance() reach the
  // end of the pass. Otherwise the flag only keeps a loop from beginning another pass.
  if (doitnow || m_fHolding) complete();
}

void Animation3D::complete() {
  m_fAnimating = m_fHolding = false;
  onAnimationStopped.fire(this);
}

void Animation3D::gotoAndHold(int frame) {
  m_time = std::min(frame, getLastFrame());
  // With -1, update() computes an infinite end for the hold, so the clip stays at this frame. The
  // forced update is needed because render() doesn't place the parts of a held clip.
  m_holdTime = -1;
  m_fHolding = true;
  m_fStop = m_fPoseValid = false;
  forceUpdate();
  if (!std::exchange(m_fAnimating, true)) m_startTime = platform::tick();
}

bool Animation3D::update(int32_t curtime) {
  // A forced update lasts for a whole round of parts: the first part rendered turns Asked into
  // Served, the others still see it as forced, and the next update ends it.
  if (m_force == Force::Served) m_force = Force::None;
  if (!m_fAnimating) return false;
  // Listeners called by complete() may drop the last reference to this clip, and members are still
  // read after advance().
  Ref<Animation3D> kept = this;
  // The difference below is taken unsigned, so it survives the clock's wrap from the largest to
  // the smallest int32: a start at 2147483600 and a time of -2147483600 are 96 ms apart.
  if (!curtime) curtime = platform::tick();
  // The time of a frame may be a little older than a start that came during the frame.
  int32_t dtick = std::max(0, int32_t(uint32_t(curtime) - uint32_t(m_startTime)));
  m_fPoseValid = false;
  if (m_transition) {
    // During the blend the clip waits at its first frame in playing order, and the weight is the
    // share of the old pose: 50 ms into a blend of 200 ms it is 0.75. Afterwards the start time is
    // moved to now, so that the clip's own pass begins at zero.
    if (dtick < m_transition->dtick) {
      m_time = m_fReverse ? getLastFrame() : getFirstFrame();
      m_transition->weight = 1 - double(dtick) / m_transition->dtick;
      return true;
    }
    m_transition.reset();
    m_startTime = curtime;
    dtick = 0;
  }
  // Counts the frames up to and including the hold frame. With first frame 0, hold frame 9, 20
  // frames a second and a hold of 300 ms, ten frames take 500 ms and the hold ends at 800.
  int cframeBeforeHold = m_holdFrame < 0 ? getNumFrames() : m_holdFrame - getFirstFrame() + 1;
  double dtickHoldEnd = m_holdTime < 0 ? INFINITY : std::floor(m_holdTime + 1000 * cframeBeforeHold / m_frameRate);
  if (m_fHolding) {
    m_fHolding = dtick <= dtickHoldEnd;
  } else {
    advance(dtick, dtickHoldEnd);
  }
  if (m_time > getLastFrame()) {
    Output::trace(this, name, " invalid animation time ", m_time, "\n  valid range ", getFirstFrame(), " ",
                  getLastFrame(), "\n  type ", animationType, "\n  holding ", m_fHolding, "\n  curtime ", curtime,
                  "\n  endHoldTime ", m_startTime + dtickHoldEnd);
  }
  return true;
}

// Moves the clip to a time, in milliseconds since the pass began; a timed hold ends at `dtickHoldEnd`.
void Animation3D::advance(double dtick, double dtickHoldEnd) {
  const double first = getFirstFrame(), last = getLastFrame(), before = m_time < 0 ? -1 : std::floor(m_time);
  const bool fAfterHold = dtick > dtickHoldEnd;
  // The hold time is taken out again after a hold, so the clip goes on where it stood. With the
  // numbers above, 850 ms give (850 - 300) * 20 / 1000, which is frame 11.
  m_time = first + (fAfterHold ? dtick - m_holdTime : dtick) * m_frameRate / 1000;
  // Without the forced update the hold frame wouldn't be posed, since holding itself suppresses
  // posing. If an update comes so late that the hold is already over, the hold is skipped.
  if (!fAfterHold && m_holdFrame >= 0 && m_time > m_holdFrame) {
    m_time = m_holdFrame;
    m_fHolding = true;
    return forceUpdate();
  }
  if (animationType != kOnce && animationType != kLoop && animationType != kOnceHold) {
    return Output::trace(this, "Invalid animation type ", name);
  }
  const bool fTimedHold = animationType == kOnceHold && m_holdTime >= 0;
  if (fTimedHold && !fAfterHold) return;

  // A clip that was held at its last frame plays backwards afterwards.
  const bool fReturning = fTimedHold && m_holdFrame == last, fBackwards = m_fReverse != fReturning;
  // Counted from the end of the hold: if that was at 800 ms and the last frame is 9, then 900 ms
  // at 20 frames a second are 2 frames, and the clip shows frame 7.
  if (fReturning) m_time = (dtick - dtickHoldEnd) * m_frameRate / 1000;
  if (fBackwards) m_time = last - m_time;
  if (fBackwards ? m_time >= first : m_time <= last) return;

  // Each pass of a loop counts from its own start time. A variable frame rate and the hold time
  // are asked for anew, so passes may differ.
  if (animationType == kLoop && !m_fStop) {
    m_time = fBackwards ? last : first;
    m_startTime = platform::tick();
    if (m_definition && m_definition->isFrameRateVariable()) m_frameRate = m_definition->getFrameRate();
    if (m_definition && m_holdFrame >= 0) m_holdTime = m_definition->getHoldTime();
    return;
  }
  // If the previous update was at 8.7 and this one comes to 9.6 with last frame 9, the time is set
  // to 9 and the clip keeps playing, as `before` is 8. The next update finds 9 there and completes
  // it.
  m_time = fBackwards ? first : last;
  if (animationType == kOnceHold && !fTimedHold) return;
  // The last frame is shown once before the clip is over.
  if (before == m_time || (fTimedHold && !fReturning)) complete();
}

void Animation3D::setFrameRate(double rate) {
  m_frameRate = rate;
  if (m_definition) m_definition->frameRateMax = rate;
}

void Animation3D::setMinFrameRate(double rate) {
  if (m_definition) m_definition->frameRateMin = rate;
}

// Sampling

void Animation3D::setPhysique(const Physique& physique) {
  m_physique = physique;
  m_fPoseValid = false;
}

int32_t Animation3D::offset() const {
  if (!m_definition) return 0;
  if (!m_definition->fConstantOffset) return calcPelvisOffset(m_definition->model, m_physique.partScale);
  double scale = scaleOrOne(m_physique.scale);
  // A smaller body gets a larger offset, which is then reduced by up to a quarter: a file offset
  // of 80 at scale 0.5 gives 160, less 160 * 0.25 * 0.5, so 140.
  int32_t offset = HelperNumber::toInteger(m_definition->offset / scale);
  return scale < 1 ? HelperNumber::toInteger(offset - offset * 0.25 * (1 - scale)) : offset;
}

const Pose& Animation3D::pose() const {
  constexpr double kSmoothRate = 22;  // above this frame rate nothing is interpolated between frames
  // Whatever changes the time, the body or the joints must clear m_fPoseValid, or the previous
  // pose is returned.
  if (std::exchange(m_fPoseValid, true)) return m_pose;
  m_pose = m_definition->poses[m_definition->indexOf(getCurrentFrame())];
  // At time 4.25 the next frame has a share of 0.25. Only point and vector are interpolated; the
  // angle stays that of the present frame.
  if (double fraction = m_time - getCurrentFrame(); m_frameRate <= kSmoothRate && fraction > 0) {
    const Pose& next = m_definition->poses[m_definition->indexOf(getCurrentFrame() + 1)];
    for (int imarker = 0; imarker < kNumMarkers; ++imarker) {
      Joint& joint = m_pose.values[imarker];
      joint.point = linearInterpolate(next.values[imarker].point, joint.point, fraction);
      joint.vector = linearInterpolate(next.values[imarker].vector, joint.vector, fraction);
    }
  }
  // Fitting comes before blending, because the pose kept in the transition has already been
  // fitted.
  m_physique.fit(m_pose, double(offset()) - m_definition->offset);
  for (int imarker = 0; imarker < kNumMarkers; ++imarker) {
    Joint& joint = m_pose.values[imarker];
    // A marker that the file lacks is zeroed. Blending needs the marker in both clips, so one that
    // only the new clip has takes its new place at once. The base's point is blended regardless,
    // as render() poses the base even if the file lacks it.
    if (!m_definition->fHas.values[imarker]) joint = {};
    if (!m_transition) continue;
    const Joint& from = m_transition->from.values[imarker];
    if (m_transition->fHas.values[imarker] && m_definition->fHas.values[imarker]) {
      joint = linearInterpolate(from, joint, m_transition->weight);
    } else if (Marker(imarker) == Marker::Base) {
      joint.point = linearInterpolate(from.point, joint.point, m_transition->weight);
    }
  }
  return m_pose;
}

double Animation3D::getDepth(Marker marker) const {
  if (!m_definition || !m_definition->fHas[marker]) return NAN;
  return Projection(m_definition->model, m_physique, m_view ? m_view->angle() : 0).depth(pose()[marker].point);
}

double Animation3D::getHeight(Marker marker) const {
  return m_definition && m_definition->fHas[marker] ? pose()[marker].point.c : NAN;
}

// Posing

bool Animation3D::render(PosedPart& part, AnimatedPerson& person, bool force) {
  force = force || m_force != Force::None;
  if (!m_definition || m_time < 0 || !(m_fAnimating || force)) return false;
  // While a clip is held its parts keep their matrices, but renderFrame() still runs for them.
  bool fPosed = (!m_fHolding || force) && (m_definition->fHas[part.marker] || part.marker == Marker::Base);
  if (fPosed) place(part, person);
  renderFrame(part);
  return fPosed;
}

void Animation3D::place(PosedPart& part, AnimatedPerson& person) {
  const Marker marker = part.marker;
  Position base = marker == Marker::Base || m_definition->fConstantOffset ? person.getOffsetBasePosition()
                                                                          : person.getAdjustedBasePosition();
  if (marker == Marker::Base) base.c += person.getVehicleOffset();
  int mode = person.getAnimationMode();
  // In the driven modes a clip named "dive..." is posed as in the normal mode, with the base
  // lowered by 0.92 of the scaled pelvis height.
  if (mode != kModeNormal && name.starts_with("dive")) {
    mode = kModeNormal;
    base.c -= offset() * m_physique.scale * 0.92;
  }
  double angle = person.getView().angle();
  if (part.fDisableAngleInterpolation) angle = PersonPartView::getClosestViewAngle(angle);
  const Projection projection(m_definition->model, m_physique, angle);
  // The whole body is drawn at the depth of its base, so that one perspective serves all of it.
  auto inPerson = [&](const Position& point) {
    // Screen y grows downwards and the height c upwards, hence the minus.
    Point seen = projection.toScreen(point);
    return person.fromStage(person.getCamera()->getStageCoords(base + Position{seen.x, 0, -seen.y})).value_or(Point());
  };

  // A stationary part ignores the joints and stands upright at pelvis height. A mirrored body
  // flips its position too: with corner.x 10, the part's x of 3 lands at -13.
  if (part.fStationary) {
    part.setView(angle);
    Point corner = inPerson({0, 0, double(offset())}) - part.getPivot();
    double mirror = m_physique.scaleX < 0 ? -1 : 1;
    part.matrix = {mirror, 0, 0, 1, corner.x * mirror, corner.y};
    return;
  }
  Joint joint = pose()[marker];
  if (mode != kModeNormal) {
    // Measuring from the pelvis takes the clip's travel out of the body. Legs and shoes get a view
    // but keep their matrix, except in the clip "static", and the pelvis isn't rotated.
    joint.point = joint.point - pose()[Marker::Pelvis].point;
    if (mode == kModeFixedPelvis) joint.point.c += offset();
    if ((fLeg(marker) || fShoe(marker)) && name != "static") {
      part.setView(PersonPartView::getClosestViewAngle(angle));
      return;
    }
    if (marker == Marker::Pelvis) joint.vector = joint.angle = {};
  }
  int view = part.setView(projection.partAngle(marker, joint));
  double partScale = scaleOrOne(m_physique.partScale[part.skirtGap ? Marker::LegUpperLeft : marker]);
  Matrix shape = projection.shape(marker, joint, view, partScale, !part.fDisableForeshorten);
  // The pivot is carried through the shape first, so that after the move it lies exactly on the
  // joint.
  Point move = inPerson(joint.point) - shape.apply(part.getPivot());
  part.matrix = shape.then(Matrix::translation(move.x, move.y));
}

void Animation3D::renderFrame(PosedPart& part) {
  if (m_force == Force::Asked) m_force = Force::Served;
  if (part.animationMarker.empty() || !m_definition) return;
  auto found = m_definition->mp_stObject_frames.find(part.animationMarker);
  if (found != m_definition->mp_stObject_frames.end()) {
    const DrawnFrame& frame = found->second[m_definition->indexOf(getCurrentFrame())];
    // A label wins over a number, and the number 0 means that none is given. With neither, the
    // part's picture is reset at the first frame and otherwise stays as it is.
    if (!frame.label.empty()) return part.setFrame(frame.label);
    if (frame.number) return part.setFrame(frame.number);
  }
  if (m_time == getFirstFrame()) part.setFrame(0);
}

// Editing

Joint& Animation3D::jointToEdit(Marker marker) {
  if (!m_definition) throw Error(name, " can't be changed before it is loaded");
  // Clears only this clip's cached pose. Other clips that share the definition see the edit when
  // they next rebuild theirs.
  m_fPoseValid = false;
  return m_definition->poses[m_definition->indexOf(getCurrentFrame())][marker];
}

void Animation3D::insertFrame() {
  if (m_definition) m_definition->insertFrame(getCurrentFrame());
}

void Animation3D::removeFrame() {
  if (!m_definition) return;
  m_definition->removeFrame(getCurrentFrame());
  // Steps back so that the time stays in range when the last frame is removed, but not below the
  // first frame.
  m_time = std::max<double>(m_time - 1, getFirstFrame());
  m_fPoseValid = false;
}

}  // namespace avatar
