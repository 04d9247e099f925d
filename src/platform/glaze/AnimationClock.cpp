/*
 * Keeps a list of objects and moves them in turn, while any of them may change the list or dispose
 * the clock.
 */
#include "platform/glaze/AnimationClock.h"

#include "base/Uncaught.h"

namespace glaze {

int32_t AnimationClock::indexOf(const Animatable* animatable) const {
  for (int32_t i = 0; i < m_rganimatable.length(); ++i) {
    if (m_rganimatable[i].get() == animatable) return i;
  }
  return -1;
}

void AnimationClock::add(Animatable* animatable) {
  // A null object, a disposed clock and an object already in the list are all ignored.
  if (animatable && !fDisposed() && indexOf(animatable) < 0) m_rganimatable.push(animatable);
}

void AnimationClock::remove(const Animatable* animatable) {
  int32_t ianimatable = indexOf(animatable);
  if (ianimatable >= 0) m_rganimatable.removeAt(ianimatable);
}

void AnimationClock::onDispose() {
  while (!m_rganimatable.fEmpty()) m_rganimatable.pop();
}

void AnimationClock::advance(double dsecond) {
  // A moved object may drop the last other reference to this clock.
  Ref<AnimationClock> alive = this;
  VectorIterateModify<Ref<Animatable>>::Iterator walk(m_rganimatable);
  while (walk.fHasNext()) {
    Ref<Animatable> animatable = walk.nextValue();
    if (!animatable->fDisposed()) runReporting([&] { animatable->advance(dsecond); });
    // Checked again because the object may have been disposed by its own step.
    if (animatable->fDisposed()) remove(animatable);
  }
}

}  // namespace glaze
