#include "avatar/animation/WalkAnimation.h"

#include "avatar/animation/PersonAnimationLibrary.h"
#include "avatar/person/AnimatedPerson.h"
#include "core/helpers/Delayer.h"

namespace avatar {

void WalkAnimation::start(AnimatedPerson* person, int32_t duration) {
  m_person = person;
  dropStop();
  // A dance that is queued would come between the clips of the walk.
  if (isInactive()) person->animations().clearQueue();
  Animation3D* active = person->animations().active();
  if (!m_intro.empty() && isInactive()) {
    person->startAnimation(m_intro);
    person->startAnimation(m_loop, true, true);
  } else if (m_intro.empty() ? !active || active->name != m_loop || !active->isAnimating() : !isActive()) {
    person->startAnimation(m_loop, false, true);
  }
  if (!m_outro.empty() && duration > kStopTime) {
    m_delayerOutro = Delayer::call(duration - kStopTime, {this, &WalkAnimation::beginOutro});
  }
  m_state = State::Active;
}

// The loop is removed from the queue, where it may still wait for the end of the intro.
void WalkAnimation::onDispose() {
  dropStop();
  if (m_person) m_person->animations().removeFromQueue(m_loop);
}

void WalkAnimation::dropStop() {
  if (m_delayerOutro) m_delayerOutro->cancel();
  if (m_outroAwaited) m_outroAwaited->onAnimationStopped.remove({this, &WalkAnimation::onOutroStopped});
  m_outroAwaited = nullptr;
  m_onStopped = nullptr;
}

void WalkAnimation::beginOutro() {
  m_state = State::Stopping;
  if (!m_person || !m_person->animations().getAnimation(m_outro)) return;
  PersonAnimationLibrary& animations = m_person->animations();
  animations.removeFromQueue(m_loop);
  if (!m_intro.empty()) animations.stop(m_intro, true);
  animations.stop(m_loop, true);
  m_person->startAnimation(m_outro, true);
}

void WalkAnimation::stop(const Callback<void()>& onStopped) {
  dropStop();
  m_onStopped = onStopped;
  m_state = State::Stopping;
  if (!m_person) return onOutroStopped(nullptr);
  PersonAnimationLibrary& animations = m_person->animations();
  animations.removeFromQueue(m_loop);
  Animation3D* outro = animations.getAnimation(m_outro);
  if (outro && outro != animations.active()) beginOutro();
  // An outro that is over, or whose file hasn't come, would never report its end.
  if (outro && outro->isLoadComplete() && (outro->isAnimating() || outro != animations.active())) {
    m_outroAwaited = outro;
    outro->onAnimationStopped.add({this, &WalkAnimation::onOutroStopped});
  } else {
    animations.stop({}, true);
    onOutroStopped(nullptr);
  }
}

void WalkAnimation::onOutroStopped(Animation3D*) {
  Callback<void()> onStopped = m_onStopped;
  dropStop();
  m_state = State::Inactive;
  if (onStopped) onStopped();
}

}  // namespace avatar
