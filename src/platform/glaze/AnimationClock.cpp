#include "platform/glaze/AnimationClock.h"

#include "base/Uncaught.h"

namespace glaze {

namespace animationclock_cpp {

class DelayedCall : public Animatable {
 public:
  DelayedCall(const Callback<void()>& call, double dsecond) : m_call(call), m_secondsLeft(dsecond) {}

  void advance(double dsecond) override {
    m_secondsLeft -= dsecond;
    if (m_secondsLeft <= 0) m_call.callOnce();
  }
  bool fFinished() const override { return !m_call; }
  void takenOff() override { m_call = nullptr; }

 private:
  KeptCallback<void()> m_call;
  double m_secondsLeft;
};

}  // namespace animationclock_cpp

int32_t AnimationClock::indexOf(const Animatable* animatable) const {
  for (int32_t i = 0; i < m_rganimatable.length(); ++i) {
    if (m_rganimatable[i].get() == animatable) return i;
  }
  return -1;
}

void AnimationClock::add(Animatable* animatable) {
  if (animatable && !fDisposed() && indexOf(animatable) < 0) m_rganimatable.push(animatable);
}

void AnimationClock::remove(const Animatable* animatable) {
  int32_t ianimatable = indexOf(animatable);
  if (ianimatable >= 0) m_rganimatable.removeAt(ianimatable)->takenOff();
}

void AnimationClock::removeTweens(const DisplayObject* target) {
  if (!target) return;
  for (int32_t i = m_rganimatable.length() - 1; i >= 0; --i) {
    if (m_rganimatable[i]->target() == target) m_rganimatable.removeAt(i)->takenOff();
  }
}

bool AnimationClock::hasTweens(const DisplayObject* target) const {
  for (int32_t i = 0; i < m_rganimatable.length(); ++i) {
    if (target && m_rganimatable[i]->target() == target && !m_rganimatable[i]->fFinished()) return true;
  }
  return false;
}

void AnimationClock::clear() {
  while (!m_rganimatable.fEmpty()) m_rganimatable.pop()->takenOff();
}

void AnimationClock::onDispose() {
  clear();
}

Ref<Animatable> AnimationClock::delayCall(const Callback<void()>& call, double dsecond) {
  Ref<Animatable> delayed = make<animationclock_cpp::DelayedCall>(call, dsecond);
  add(delayed);
  return delayed;
}

void AnimationClock::advance(double dsecond) {
  Ref<AnimationClock> alive = this;
  VectorIterateModify<Ref<Animatable>>::Iterator walk(m_rganimatable);
  while (walk.fHasNext()) {
    Ref<Animatable> animatable = walk.nextValue();
    if (!animatable->fDisposed()) runReporting([&] { animatable->advance(dsecond); });
    if (!animatable->fDisposed() && !animatable->fFinished()) continue;
    if (indexOf(animatable) < 0) continue;  // taken off by what it called
    Ref<Animatable> following = animatable->following();
    remove(animatable);
    add(following);
  }
}

}  // namespace glaze
