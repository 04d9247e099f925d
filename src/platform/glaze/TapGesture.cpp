/*
 * Counts taps from the touches that reach the target, and fires once the required number is
 * complete. One time stamp serves two purposes: after a press it times the press, and after a
 * release the pause before the next.
 */
#include "platform/glaze/TapGesture.h"

#include <cmath>

#include "platform/clock/Clock.h"
#include "platform/glaze/Stage.h"

namespace glaze {

namespace tapGesture_cpp {

constexpr double kSecondsDownMost = 1.5, kSecondsBetweenMost = 0.4;
// As fractions of the stage's height: how far the finger may move during a tap, and how far apart two taps may be.
constexpr double kSlip = 0.02, kApart = 0.05;

}  // namespace tapGesture_cpp

TapGesture::TapGesture(DisplayObject* target, int ctapRequired) : m_target(target), m_ctapRequired(ctapRequired) {
  target->onTouch({this, &TapGesture::onPointer});
}

DisplayObject* TapGesture::target() const {
  return m_target;
}

void TapGesture::setEnabled(bool fEnabled) {
  // Setting the same value again doesn't disturb a tap in progress.
  if (std::exchange(m_fEnabled, fEnabled) == fEnabled) return;
  m_fDown = false;
  m_ctap = 0;
}

void TapGesture::onPointer(TouchEvent& event) {
  using namespace tapGesture_cpp;
  const Stage* stage = event.currentTarget()->stage();
  if (!m_fEnabled || fDisposed() || !stage) return;
  double seconds = platform::clock().seconds();
  auto fNear = [&](const Touch* touch, double part) {
    return std::hypot(touch->at.x - m_ptBegan.x, touch->at.y - m_ptBegan.y) <= part * stage->stageHeight();
  };

  if (const Touch* touch = event.getTouch(m_target, TouchPhase::Began)) {
    // Earlier taps count only if this press follows within 0.4 seconds and near the last one:
    // within 50 units on a stage 1000 high.
    if (m_fDown || seconds - m_secondsChanged > kSecondsBetweenMost || !fNear(touch, kApart)) m_ctap = 0;
    m_fDown = true;
    m_ptBegan = touch->at;
    m_secondsChanged = seconds;
  } else if (const Touch* touch = event.getTouch(m_target, TouchPhase::Moved); touch && !fNear(touch, kSlip)) {
    // Moving back doesn't help, as only a new press sets this again.
    m_fDown = false;
  } else if (const Touch* touch = event.getTouch(m_target, TouchPhase::Ended)) {
    bool fTap = std::exchange(m_fDown, false) && fNear(touch, kSlip) && seconds - m_secondsChanged <= kSecondsDownMost;
    m_secondsChanged = seconds;
    m_ctap = fTap ? m_ctap + 1 : 0;
    if (m_ctap < m_ctapRequired) return;
    // Cleared before the listeners run, so three quick taps make one double tap, not two.
    m_ctap = 0;
    recognized.fire(this);
  }
}

}  // namespace glaze
