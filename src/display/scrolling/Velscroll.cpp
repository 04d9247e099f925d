/*
 * Samples the position during a drag and, after the release, moves it on at a falling speed. One
 * frame listener serves both phases: onStartTouchScrolling adds it, and onFrame either samples or
 * moves, depending on the touch flag. It removes itself in the first frame that finds the movement
 * too slow or at the content's end.
 */
#include "display/scrolling/Velscroll.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/HelperEnterFrame.h"
#include "display/scrolling/Scroller.h"
#include "platform/clock/Clock.h"

namespace display {

namespace velscroll_cpp {

constexpr double kSlowest = 10;  // units per second

double milliseconds() {
  return platform::clock().seconds() * 1000;
}

}  // namespace velscroll_cpp

bool Velscroll::fVelocityScrolling() const {
  return std::fabs(m_velocityCurrent) > velscroll_cpp::kSlowest;
}

void Velscroll::onStartTouchScrolling() {
  m_velocityCurrent = 0;
  m_fTouchScrolling = true;
  m_csample = 0;
  addSample();
  // A new drag may begin while the last movement still listens; the flag keeps the listener from
  // being added twice.
  if (!m_fListening) HelperEnterFrame::addListener({this, &Velscroll::onFrame});
  m_fListening = true;
}

void Velscroll::onStopTouchScrolling() {
  m_msStopTouch = velscroll_cpp::milliseconds();
  m_velocityCurrent = m_velocityInitial = averageVelocity();
  if (m_csample < 3 || std::fabs(m_velocityCurrent) < velscroll_cpp::kSlowest) return stop();
  m_fTouchScrolling = false;
  m_uStart = m_scroller.uScroll();
}

void Velscroll::stop() {
  m_velocityCurrent = 0;
  m_fTouchScrolling = false;
  m_displacement.reset();
}

void Velscroll::unlisten() {
  if (m_fListening) HelperEnterFrame::removeListener({this, &Velscroll::onFrame});
  m_fListening = false;
}

void Velscroll::addSample() {
  // The samples form a ring: the seventh overwrites the first.
  m_rgsample[m_csample++ % kMostSamples] = {velscroll_cpp::milliseconds(), m_scroller.uScroll()};
}

double Velscroll::averageVelocity() const {
  if (m_csample < 2) return 0;
  const Sample& last = m_rgsample[(m_csample - 1) % kMostSamples];
  // Once the ring has wrapped, the slot to be written next holds the oldest sample. After 8
  // samples the last is in slot 1 and the oldest in slot 2.
  const Sample& first = m_rgsample[m_csample > kMostSamples ? m_csample % kMostSamples : 0];
  double dmilliseconds = last.milliseconds - first.milliseconds;
  return dmilliseconds > 0 ? (last.u - first.u) / dmilliseconds * 1000 : 0;
}

void Velscroll::onFrame() {
  // A listener to the position may let go of the scroller, and this object is part of it.
  Ref<Scroller> alive = &m_scroller;
  if (m_fTouchScrolling) return addSample();
  double now = velscroll_cpp::milliseconds();
  if (!m_displacement) m_displacement = {0, now};
  double u = m_scroller.uScroll();
  bool fAtEnd = m_velocityCurrent > 0 ? u >= m_scroller.uScrollMax() : u <= m_scroller.uScrollMin();
  if (!fVelocityScrolling() || fAtEnd) {
    stop();
    return unlisten();
  }
  // The position is computed from the release, not from the last frame, so that it hardly depends on the frame rate.
  m_displacement->du += (now - m_displacement->msLastChange) * m_velocityCurrent / 1000;
  m_displacement->msLastChange = now;
  // Each millisecond takes 1 unit a second: 2000 is down to 1800 after 200 ms. The cap lets the
  // speed reach 0 without turning round.
  double lost = std::min(now - m_msStopTouch, std::fabs(m_velocityInitial));
  m_velocityCurrent = m_velocityInitial - std::copysign(lost, m_velocityInitial);
  m_scroller.setScroll(m_uStart + m_displacement->du, Scroller::By::User);
}

}  // namespace display
