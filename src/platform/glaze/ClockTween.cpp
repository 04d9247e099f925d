/*
 * Moves named numbers of a display object from their present values to given ends as its clock
 * passes on time. The numbers are chosen first; advance() then reads their start values once the
 * delay is over, sets them at each step and calls the listeners. Listeners and setters may take
 * the tween off its clock in the middle of a step, so the finished flag is checked again after
 * they run.
 */
#include "platform/glaze/ClockTween.h"

#include "base/Error.h"

namespace glaze {

// Both halves meet at 0.5, since 4 * 0.5 * 0.5 * 0.5 = 0.5.
double ClockTween::easeInOut(double pct) {
  return pct < 0.5 ? 4 * pct * pct * pct : 1 - 4 * (1 - pct) * (1 - pct) * (1 - pct);
}

// Falls to the end and bounces three times, each a quarter as high as the last.
double ClockTween::bounceOut(double pct) {
  struct Bounce {
    double end, middle, top;
  };
  // `end` and `middle` are in elevenths of the time, and `top` is the value at the middle. The
  // second piece starts at 4/11 with 7.5625 * (2/11)² + 0.75 = 1, just where the first one ends.
  constexpr Bounce kBounces[] = {{4, 0, 0}, {8, 6, 0.75}, {10, 9, 0.9375}, {11, 10.5, 0.984375}};
  for (const Bounce& bounce : kBounces) {
    double away = pct - bounce.middle / 11;
    if (pct < bounce.end / 11) return 7.5625 * away * away + bounce.top;
  }
  return 1;
}

ClockTween::ClockTween(DisplayObject* target, double seconds, Easing easing)
    : m_target(target), m_secondsTotal(seconds), m_easing(easing) {}

void ClockTween::animate(std::string_view stField, double end) {
  NumberField number = m_target->number(stField);
  if (!number) throw Error("ClockTween: there is no number \"", stField, "\" to animate");
  m_rgfield.push_back({number, 0, end});
}

void ClockTween::moveTo(double x, double y) {
  animate("x", x);
  animate("y", y);
}

void ClockTween::scaleTo(double scale) {
  animate("scaleX", scale);
  animate("scaleY", scale);
}

void ClockTween::advance(double dsecond) {
  if (m_fFinished) return;
  // A listener may drop the last other reference to the tween.
  Ref<ClockTween> alive = this;
  m_seconds += dsecond;
  // Time beyond the delay counts: with 0.3 s of delay, a first step of 0.5 s starts the tween at
  // 0.2 s.
  if (m_seconds < 0) return;
  if (!m_fStarted) {
    m_fStarted = true;
    for (Field& field : m_rgfield) field.start = field.number.get();
    m_start.callOnce();
  }
  // At the end the exact end values are set, whatever the easing gives. This also avoids a
  // division by 0 for a tween of no length.
  bool fEnds = m_seconds >= m_secondsTotal;
  double pct = fEnds ? 1 : m_easing(m_seconds / m_secondsTotal);
  // Setting a number may take the tween off its clock, and so may the calls.
  for (std::size_t i = 0; i < m_rgfield.size() && !m_fFinished; ++i) {
    const Field& field = m_rgfield[i];
    field.number.set(fEnds ? field.end : field.start + (field.end - field.start) * pct);
  }
  // A copy is called, because takenOff() clears the member while the call may still be running.
  if (!m_fFinished) Callback<void()>(m_update.callback())();
  if (m_fFinished || !fEnds) return;
  // Set before the call, so that advancing the tween from there does nothing.
  m_fFinished = true;
  m_complete.callOnce();
}

void ClockTween::takenOff() {
  m_fFinished = true;
  m_start = m_update = m_complete = nullptr;
  m_next = nullptr;
}

}  // namespace glaze
