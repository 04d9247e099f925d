/*
 * Moves number fields, and optionally a point along a curve, from start to end values over time. A
 * tween is made by mk(), given fields and options, and then started, which registers enterFrame()
 * as a frame listener. In each frame step() works out the progress from the clock, writes the
 * eased values and decides whether to turn, repeat or stop. Progress is a stored value plus the
 * time since settle(), so settle() has to run before pausing or reversing. Stopping ends in
 * disposal, and since callbacks may cause that too, the code checks for it between writes.
 */
#include "services/tweening/Tweener.h"

#include <algorithm>

#include "core/broadcasting/Broadcast.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperEnterFrame.h"
#include "platform/clock/Clock.h"
#include "services/tweening/TweenerGroup.h"

namespace services {

namespace tweener_cpp {

// A display object that is also observable, such as an avatar, inherits `HasNumbers` twice, and overrides it once for
// both.
HasNumbers* numbersOf(Object* object) {
  // dynamic_cast gives null when a base class is ambiguous, so the way through BroadcastBase picks
  // one of the two. A target that is neither gives null, and then number() finds no fields.
  auto* numbers = dynamic_cast<HasNumbers*>(object);
  return numbers ? numbers : dynamic_cast<BroadcastBase*>(object);
}

constexpr int32_t kMinute = 60000;
// The duration that easing functions are told, whatever the real one.
constexpr double kRun = 1000;

// The number of tweens, and the largest number so far.
int32_t ctweener = 0, ctweenerMost = 0;

// The check runs only when a new maximum is reached, so a count that falls and rises again below
// it does not trigger it. The constructor adds to the count and onDispose() subtracts.
void count() {
  if (++ctweener <= ctweenerMost) return;
  ctweenerMost = ctweener;
  Assert::check(ctweener < 500,
                "Do we really need more than 500 active tweens?  This is suspicious.  Verify and increase cap as "
                "necessary.");
}

}  // namespace tweener_cpp

Ref<Tweener> Tweener::mk(Autocleaner* autocleaner, Object* objectTarget, int32_t dtickDuration,
                         const Easing& functionEasing) {
  // 0 is a valid duration: pct() then gives 0, step() sees the end at once, and stop(true) writes
  // the end values after the last playback.
  if (dtickDuration < 0) throw Error("Invalid dtick");
  if (!objectTarget) throw Error("Invalid objectTweening");
  auto tweener = Ref<Tweener>::adopt(new Tweener(autocleaner, objectTarget, functionEasing));
  tweener->setDuration(dtickDuration);
  return tweener;
}

Tweener::Tweener(Autocleaner* autocleaner, Object* objectTarget, const Easing& functionEasing)
    : CancellableForAutoclean(autocleaner),
      m_numbers(tweener_cpp::numbersOf(objectTarget)),
      m_objectTarget(objectTarget),
      m_functionEasing(functionEasing) {
  tweener_cpp::count();
}

Tweener::~Tweener() = default;

void Tweener::onDispose() {
  --tweener_cpp::ctweener;
  if (m_fStarted) HelperEnterFrame::removeListener({this, &Tweener::enterFrame});
  m_functionStart = m_functionUpdate = m_functionComplete = nullptr;
  m_functionGetValue = nullptr;
  m_functionSetValue = nullptr;
  m_objectTarget = nullptr;
  m_numbers = nullptr;
  // The owner is cleared before the group is told, so a call back into this tween no longer finds
  // it.
  if (TweenerGroup* group = std::exchange(m_tweenerGroupOwner, nullptr)) group->notifyDispose(this);
  CancellableForAutoclean::onDispose();
  m_running = nullptr;
}

void Tweener::setDuration(int32_t dtickDuration) {
  // Extending a tween through adjustTimeRemaining() also passes this check, so the limit holds for
  // the new total duration.
  Assert::check(autocleanOwner() || dtickDuration <= tweener_cpp::kMinute,
                "You must use an autocleaner if you want a tween that is longer than a minute.");
  m_dtickDuration = dtickDuration;
}

// An empty field is no error yet: a tween can work through its get and set functions alone, so
// value() and startInternal() decide whether the field was needed.
NumberField Tweener::number(std::string_view fieldname) const {
  return m_numbers ? m_numbers->number(fieldname) : NumberField();
}

double Tweener::value(const NumberField& number, std::string_view fieldname) const {
  if (m_functionGetValue) return m_functionGetValue.callback()(fieldname);
  if (!number && !fDisposed()) throw Error("There is no number to tween of the name ", fieldname);
  return number.get();
}

// Reads the present value now and not when the tween starts, so changes during a delay are not
// picked up. A get function has to be set before this call to be used here.
Tweener* Tweener::tweenTo(std::string_view fieldname, double valueEnd) {
  NumberField number = this->number(fieldname);
  return add(fieldname, number, value(number, fieldname), valueEnd);
}

Tweener* Tweener::tweenFrom(std::string_view fieldname, double valueStart) {
  NumberField number = this->number(fieldname);
  return add(fieldname, number, valueStart, value(number, fieldname));
}

Tweener* Tweener::tweenFromTo(std::string_view fieldname, double valueStart, double valueEnd) {
  return add(fieldname, number(fieldname), valueStart, valueEnd);
}

Tweener* Tweener::add(std::string_view fieldname, const NumberField& number, double valueStart, double valueEnd) {
  Assert::check(std::find(m_rgfieldname.begin(), m_rgfieldname.end(), fieldname) == m_rgfieldname.end(),
                "This value has already been added to the tween.  Call update(...) instead.");
  // m_rgfield and m_rgfieldname run in parallel: the same index must mean the same field in both.
  // The setter may still be empty, which startInternal() checks.
  m_rgfield.push_back({number.set, valueStart, valueEnd});
  m_rgfieldname.emplace_back(fieldname);
  return this;
}

Tweener* Tweener::tweenCurveQuadratic(double xStart, double yStart, double xControl, double yControl, double xEnd,
                                      double yEnd) {
  return setPath({{xStart, yStart}, {xControl, yControl}, {xEnd, yEnd}});
}

Tweener* Tweener::tweenCurveCubic(double xStart, double yStart, double xControl0, double yControl0, double xControl1,
                                  double yControl1, double xEnd, double yEnd) {
  return setPath({{xStart, yStart}, {xControl0, yControl0}, {xControl1, yControl1}, {xEnd, yEnd}});
}

Tweener* Tweener::setPath(std::vector<Point> rgpoint) {
  // Replaces an earlier path, so a tween follows one curve at a time.
  m_path.reset(new Path{number("x").set, number("y").set, std::move(rgpoint)});
  return this;
}

Tweener* Tweener::setFunctionGetValue(const Callback<double(std::string_view)>& functionGetValue) {
  m_functionGetValue = functionGetValue;
  return this;
}

Tweener* Tweener::setFunctionSetValue(const Callback<void(std::string_view, double)>& functionSetValue) {
  m_functionSetValue = functionSetValue;
  return this;
}

Tweener* Tweener::setDelay(int32_t dtickStartDelay) {
  Assert::check(!m_fStarted, "This operation is not available after we have already started.");
  // A negative delay is stored here and rejected when the tween starts.
  m_dtickStartDelay = dtickStartDelay;
  return this;
}

Tweener* Tweener::setPingPong(bool fPingPong) {
  m_fPingPong = fPingPong;
  return this;
}

Tweener* Tweener::setCountPlayback(int32_t countPlayback) {
  // Without an autocleaner, 0 is refused because step() repeats for as long as the count is below
  // 1.
  Assert::check(autocleanOwner() || (countPlayback >= 1 && countPlayback <= 99),
                "Sorry but you must use the autocleaner if you want to loop for safety purposes.");
  m_countPlayback = countPlayback;
  return this;
}

Tweener* Tweener::setStart(const Told& functionStart) {
  Assert::check(!m_fStarted, "Our tween has already started, too late to set the start function.");
  Assert::check(!m_functionStart, "functionStart has already been set and should only be set one time.");
  m_functionStart = functionStart;
  return this;
}

Tweener* Tweener::setComplete(const Told& functionComplete) {
  Assert::check(!m_functionComplete, "functionComplete has already been set and should only be set one time.");
  m_functionComplete = functionComplete;
  return this;
}

Tweener* Tweener::setUpdate(const Told& functionUpdate) {
  m_functionUpdate = functionUpdate;
  return this;
}

Tweener* Tweener::invert() {
  Assert::check(!m_fStarted,
                "invert() is meant to be used during construction yet it was called after we already started which is "
                "a coding error.  If you intend to reverse the direction of a playing tween, call reverse().");
  // Swaps the stored values once, unlike reversing, which leaves them alone and runs the time
  // backwards.
  for (Field& field : m_rgfield) std::swap(field.valueStart, field.valueEnd);
  return this;
}

Tweener* Tweener::start(bool fAssignStartValueNow) {
  Assert::check(!m_tweenerGroupOwner,
                "You should not start tweens directly that are part of a TweenerGroup.  Call TweenerGroup.start "
                "instead.");
  startInternal(fAssignStartValueNow);
  return this;
}

void Tweener::startInternal(bool fAssignStartValueNow) {
  if (fDisposed()) return;
  if (m_dtickStartDelay < 0) throw Error("Invalid dtickStartDelay");
  Assert::check(!m_fStarted, "This operation is not available after we have already started.");
  // Checking all fields before the listener is added means that a failed start leaves nothing
  // registered.
  for (std::size_t i = 0; i < m_rgfield.size(); ++i) {
    if (!m_rgfield[i].set && !m_functionSetValue)
      throw Error("There is no number to tween of the name ", m_rgfieldname[i]);
  }
  HelperEnterFrame::addListener({this, &Tweener::enterFrame});
  m_running = this;
  m_fPaused = false;
  m_fStarted = true;
  settle();
  // A delay is negative progress: 200 ms starts at -200, and step() waits until it reaches 0. This
  // must follow settle(), which stores a progress of its own.
  m_dtickDone = -m_dtickStartDelay;
  // Shows the start values during the delay as well, instead of leaving the target as it is until
  // the first step.
  if (fAssignStartValueNow) assign(false);
}

void Tweener::stop(bool fAssignEndValues) {
  if (fDisposed()) {
    Assert::check(!fAssignEndValues, "Cannot call stop with fAssignEndValues == true after we have been disposed of.");
    return;
  }
  // Holds a reference until the method returns, since the callbacks below could release the last
  // other one.
  Ref<Tweener> alive = this;
  if (fAssignEndValues) {
    // A reversed tween ends at its start values.
    assign(!m_fReverse);
    m_functionUpdate.callback()(this);
  }
  Guard::run(this, "", [&] { m_functionComplete.callOnce(this); });
  // Clearing the owner first makes the group hear of a stop only; otherwise dispose() would report
  // to it a second time through onDispose().
  if (TweenerGroup* group = std::exchange(m_tweenerGroupOwner, nullptr)) group->notifyStop(this);
  dispose();
}

Tweener* Tweener::updateValue(std::string_view fieldname, double valueEnd, int32_t dtickAdjust) {
  auto found = std::find(m_rgfieldname.begin(), m_rgfieldname.end(), fieldname);
  if (found == m_rgfieldname.end()) {
    throw Error("Invalid fieldname, you must add this first using one of the add methods");
  }
  m_rgfield[std::size_t(found - m_rgfieldname.begin())].valueEnd = valueEnd;
  adjustTimeRemaining(dtickAdjust);
  return this;
}

// Keeps the share that is done, not the time. With 400 of 1000 ms done and 500 added, the duration
// is 1500 and the progress 600. During a delay the progress is negative and stays as it is.
void Tweener::adjustTimeRemaining(int32_t dtickAdjust) {
  // Has to be read before the duration changes, as the share refers to the old one.
  double pctDone = pct();
  settle();
  setDuration(std::max(0, m_dtickDuration + dtickAdjust));
  if (m_dtickDone > 0 && m_dtickDuration > 0) m_dtickDone = pctDone * m_dtickDuration;
}

double Tweener::pct(double dtickDone) const {
  // Clamping covers the delay, when progress is negative, and a late frame that passes the end. A
  // duration of 0 gives 0 instead of a division by zero.
  return m_dtickDuration > 0 ? std::clamp(dtickDone / m_dtickDuration, 0., 1.) : 0;
}

void Tweener::fPaused(bool fPaused) {
  if (fPaused == m_fPaused) return;
  if (!m_fStarted) throw Error("It does not make sense to pause before we have started");
  // On resuming, this renews the time stamp while the tween still counts as paused, so the pause
  // adds nothing. A tween paused at 300 ms continues from 300.
  settle();
  m_fPaused = fPaused;
}

void Tweener::fReverse(bool fReverse) {
  if (fReverse == m_fReverse) return;
  if (!m_fStarted) throw Error("It does not make sense to Reverse before we have started");
  // Time up to now must still count in the old direction, so it is stored before the flag changes.
  settle();
  m_fReverse = fReverse;
}

double Tweener::dtickDone() const {
  if (!m_fStarted || m_fPaused || m_cframeSettled == HelperEnterFrame::cframe()) return m_dtickDone;
  // The unsigned subtraction survives a wrap of the tick counter: from 2147483647 to -2147483648
  // it gives 1.
  int32_t dtick = int32_t(uint32_t(HelperEnterFrame::tick()) - uint32_t(m_tickSettled));
  // Before the tween has begun, time runs forwards even if it is reversed, so that a delay can
  // still run out.
  return m_dtickDone + (m_fReverse && m_fBegun ? -dtick : dtick);
}

// Stores the present progress. To be called before every change of speed or direction.
void Tweener::settle() {
  // Must come first, because dtickDone() depends on the two stamps that are renewed below.
  m_dtickDone = dtickDone();
  m_tickSettled = platform::tick();
  m_cframeSettled = HelperEnterFrame::cframe();
}

void Tweener::enterFrame() {
  if (!m_fPaused) Guard::run(this, "", [&] { step(); });
}

// Every callback from here may end the tween, after which nothing more happens to it.
void Tweener::step() {
  if (!m_fBegun) {
    if (dtickDone() < 0) return;
    if (m_fReverse) {
      // The tween was reversed during the delay, so it is finished already.
      settle();
      // With a progress of 0 the test for a reversed end below succeeds in this same step.
      m_dtickDone = 0;
    }
    m_fBegun = true;
    m_functionStart.callOnce(this);
  }
  // Read after the start callback, which may pause or reverse the tween, and kept so that the
  // write and the end test use the same progress.
  double dtickDone = this->dtickDone();
  write(pct(dtickDone));
  if (fDisposed()) return;
  if (m_fReverse ? dtickDone <= 0 : dtickDone >= m_dtickDuration) {
    // With ping-pong, one playback is the way there and back. Turning at the far end does not
    // count, so a count of 2 gives four passes.
    bool fTurns = m_fPingPong && !m_fReverse;
    if (!fTurns) {
      // stop(true) writes the final values and calls the update function itself, so the call at
      // the end must be skipped.
      if (m_countPlayback == 1) return stop(true);
      if (m_countPlayback > 1) setCountPlayback(m_countPlayback - 1);
    }
    if (m_fPingPong) {
      reverse();
    } else {
      settle();
      // A repeat starts exactly at its beginning; time by which the last frame passed the end is
      // dropped.
      m_dtickDone = m_fReverse ? m_dtickDuration : 0;
    }
  }
  m_functionUpdate.callback()(this);
}

void Tweener::write(double pct) {
  double t = pct * tweener_cpp::kRun;
  // A plain function gives the same share for all fields. One with a state must be called for each field.
  bool fPlain = !m_functionEasing.receiver();
  double share = fPlain ? eased(pct) : 0;
  for (std::size_t i = 0; i < m_rgfield.size() && !fDisposed(); ++i) {
    const Field& field = m_rgfield[i];
    double change = field.valueEnd - field.valueStart;
    // With a start of 100, an end of 60 and a share of 0.25, the value is 100 - 40 * 0.25 = 90.
    write(i, fPlain ? field.valueStart + change * share
                    : m_functionEasing(t, field.valueStart, change, tweener_cpp::kRun));
  }
  writePath(pct);
}

double Tweener::eased(double pct) const {
  // Without an easing function the movement is linear.
  return m_functionEasing ? m_functionEasing(pct * tweener_cpp::kRun, 0, 1, tweener_cpp::kRun) : pct;
}

void Tweener::write(std::size_t ifield, double value) {
  // A set function takes precedence over the field's own setter and is told the name of the field.
  if (m_functionSetValue) {
    m_functionSetValue.callback()(m_rgfieldname[ifield], value);
  } else {
    m_rgfield[ifield].set(value);
  }
}

void Tweener::writePath(double pct) {
  if (!m_path || fDisposed()) return;
  double u = eased(pct);
  // De Casteljau's algorithm: each point moves towards the next, until a single one is left.
  Point rgpoint[4];
  std::size_t cpoint = m_path->rgpoint.size();
  // Works on a copy, because the steps below overwrite the points and the path is needed again in
  // the next frame. Four places are enough for the cubic curve, the longest that is set here.
  std::copy(m_path->rgpoint.begin(), m_path->rgpoint.end(), rgpoint);
  for (; cpoint > 1; --cpoint) {
    // For x values 0, 10, 0 and u = 0.5, the first round leaves 5 and 5, the second 5.
    for (std::size_t i = 0; i + 1 < cpoint; ++i) rgpoint[i] = rgpoint[i] + (rgpoint[i + 1] - rgpoint[i]) * u;
  }
  m_path->setX(rgpoint[0].x);
  m_path->setY(rgpoint[0].y);
}

// Writes the stored values directly, so rounding in an easing function cannot leave a field
// slightly off its end.
void Tweener::assign(bool fEnd) {
  for (std::size_t i = 0; i < m_rgfield.size() && !fDisposed(); ++i) {
    write(i, fEnd ? m_rgfield[i].valueEnd : m_rgfield[i].valueStart);
  }
  // The flag becomes 0 or 1, the share for the first or the last point, and still passes through
  // the easing.
  writePath(fEnd);
}

}  // namespace services
