#include "platform/glaze/skeleton/SkeletonClock.h"

#include "platform/clock/Clock.h"
#include "platform/glaze/Stage.h"

namespace glaze {

SkeletonClock& SkeletonClock::instance() {
  static SkeletonClock instance;
  return instance;
}

void SkeletonClock::add(Armature* armature) {
  if (armature && m_rgarmature.indexOf(armature) < 0) m_rgarmature.push(armature);
}

void SkeletonClock::remove(const Armature* armature) {
  for (int32_t i = m_rgarmature.length() - 1; i >= 0; --i) {
    if (m_rgarmature[i].get() == armature) m_rgarmature.removeAt(i);
  }
}

void SkeletonClock::clear(const Container* closing) {
  for (int32_t i = m_rgarmature.length() - 1; i >= 0; --i) {
    const Armature* armature = m_rgarmature[i];
    bool fStays = armature && !armature->fDisposed() && armature->stage() && !(closing && closing->contains(armature));
    if (!fStays) m_rgarmature.removeAt(i);
  }
}

void SkeletonClock::advance() {
  double second = platform::clock().seconds(), dsecond = m_second < 0 ? 0 : second - m_second;
  // Shorter steps are ignored, so that a second call in the same frame does nothing.
  constexpr double kLeast = 0.0005;
  if (dsecond >= 0 && dsecond < kLeast && m_second >= 0) return;
  m_second = second;
  if (!(dsecond > 0)) return;
  VectorIterateModify<Weak<Armature>>::Iterator walk(m_rgarmature);
  while (walk.fHasNext()) {
    Ref<Armature> armature = walk.nextValue().get();
    if (armature && !armature->fDisposed()) {
      armature->advance(dsecond);
    } else {
      m_rgarmature.removeAt(walk.ivalueCurrent());
    }
  }
}

}  // namespace glaze
