/*
 * Runs a list of tweens as a unit: passes start, stop, reversal and pause on to them and completes
 * when the last one has stopped. The tweens report back through `notifyStop` and `notifyDispose`,
 * which take them off the list; the loops that end all tweens rely on this to finish. From the
 * start the group holds itself in `m_running`, so every way to its end has to release that
 * reference.
 */
#include "services/tweening/TweenerGroup.h"

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"

namespace services {

namespace tweenerGroup_cpp {

int32_t cgroup = 0, cgroupMost = 0;

// Checks only when the number of undisposed groups reaches a new maximum: the 100th is reported,
// and then nothing more until there are 101.
void count() {
  if (++cgroup <= cgroupMost) return;
  cgroupMost = cgroup;
  Assert::check(cgroup < 100,
                "Do we really need more than 100 active tweener groups?  This is suspicious.  Verify and increase cap "
                "as necessary.");
}

}  // namespace tweenerGroup_cpp

Ref<TweenerGroup> TweenerGroup::mk(Autocleaner* autocleaner, int32_t dtickDurationDefault,
                                   const Easing& functionEasingDefault) {
  return Ref<TweenerGroup>::adopt(new TweenerGroup(autocleaner, dtickDurationDefault, functionEasingDefault));
}

TweenerGroup::TweenerGroup(Autocleaner* autocleaner, int32_t dtickDurationDefault, const Easing& functionEasingDefault)
    : CancellableForAutoclean(autocleaner),
      m_dtickDurationDefault(dtickDurationDefault),
      m_functionEasingDefault(functionEasingDefault) {
  tweenerGroup_cpp::count();
}

// Disposing a tween takes it off the list, which ends the loop; the temporary `Ref` keeps it alive
// meanwhile. `m_running` goes last, as it may be the last reference to this group.
void TweenerGroup::onDispose() {
  --tweenerGroup_cpp::cgroup;
  while (!m_rgtweenerInGroup.empty()) Ref<Tweener>(m_rgtweenerInGroup.front())->dispose();
  m_functionComplete = nullptr;
  CancellableForAutoclean::onDispose();
  m_running = nullptr;
}

// Only a negative duration falls back to the default; 0 stays 0. The list's reference keeps the
// returned pointer valid.
Tweener* TweenerGroup::add(Object* objectTarget, int32_t dtickDuration, const Easing& functionEasing) {
  Assert::check(dtickDuration >= 0 || m_dtickDurationDefault >= 0,
                "Neither dtickDuration or dtickDurationDefault has been specified");
  Ref<Tweener> tweener =
      Tweener::mk(autocleanOwner(), objectTarget, dtickDuration >= 0 ? dtickDuration : m_dtickDurationDefault,
                  functionEasing ? functionEasing : m_functionEasingDefault);
  addTweener(tweener);
  return tweener;
}

TweenerGroup* TweenerGroup::addTweener(Tweener* tweener) {
  Assert::check(!m_fStarted, "You cannot add more tweeners once start(...) has been called");
  Assert::check(!tweener->fStarted(), "You cannot add a tweener that is already started");
  Assert::check(!tweener->m_tweenerGroupOwner, "You cannot add a Tweener to more than one TweenerGroup.");
  if (tweener->m_tweenerGroupOwner || tweener->fDisposed() || fDisposed()) return this;
  tweener->m_tweenerGroupOwner = this;
  m_rgtweenerInGroup.push_back(tweener);
  return this;
}

TweenerGroup* TweenerGroup::setComplete(const Callback<void(TweenerGroup*)>& functionComplete) {
  Assert::check(!m_functionComplete, "functionComplete has already been set and should only be set one time.");
  m_functionComplete = functionComplete;
  return this;
}

TweenerGroup* TweenerGroup::setDelay(int32_t dtickStartDelay) {
  Assert::check(!m_fStarted, "Cannot set a start delay after we have already started.");
  m_dtickStartDelay = dtickStartDelay;
  return this;
}

void TweenerGroup::start(bool fAssignStartValueNow) {
  Assert::check(!m_fStarted, "Calling start(...) multiple times on a Tweener group is not supported.");
  m_fStarted = true;
  // An empty group has no tween to report back, so it is disposed a frame later, without its
  // completion callback.
  if (m_rgtweenerInGroup.empty()) {
    Delayer::nextFrame({this, &TweenerGroup::dispose});
    return;
  }
  m_running = this;
  // A copy, since setting a start value may call listeners that end tweens.
  for (const Ref<Tweener>& tweener : std::vector(m_rgtweenerInGroup)) {
    // The delays add up: 200 for the group and 300 for the tween make 500.
    tweener->m_dtickStartDelay += m_dtickStartDelay;
    tweener->startInternal(fAssignStartValueNow);
  }
}

void TweenerGroup::stop(bool fAssignEndValues) {
  if (fDisposed()) {
    Assert::check(!fAssignEndValues, "Cannot assign end values after we have been disposed of");
    return;
  }
  // The last tween's `notifyStop` disposes the group within the loop, whose condition still reads
  // the list afterwards. The `dispose` below serves a group that was already empty.
  Ref<TweenerGroup> alive = this;
  while (!m_rgtweenerInGroup.empty()) Ref<Tweener>(m_rgtweenerInGroup.front())->stop(fAssignEndValues);
  dispose();
}

void TweenerGroup::invert() {
  for (const Ref<Tweener>& tweener : m_rgtweenerInGroup) tweener->invert();
}

void TweenerGroup::reverse() {
  for (const Ref<Tweener>& tweener : m_rgtweenerInGroup) tweener->reverse();
}

// A tween that hasn't started throws here, so the group has to be started first.
void TweenerGroup::fPaused(bool fPaused) {
  for (const Ref<Tweener>& tweener : m_rgtweenerInGroup) tweener->fPaused(fPaused);
}

void TweenerGroup::notifyStop(Tweener* tweener) {
  std::erase(m_rgtweenerInGroup, tweener);
  if (!m_rgtweenerInGroup.empty() || fDisposed()) return;
  Ref<TweenerGroup> alive = this;
  // Comes before `dispose`, which clears the callback.
  Guard::run(this, "", [&] { m_functionComplete.callOnce(this); });
  dispose();
}

void TweenerGroup::notifyDispose(Tweener* tweener) {
  std::erase(m_rgtweenerInGroup, tweener);
  // Empties `m_running` before the group can be destroyed. The group is let go, but neither
  // completed nor disposed.
  if (m_rgtweenerInGroup.empty()) Ref<TweenerGroup> alive = std::move(m_running);
}

}  // namespace services
