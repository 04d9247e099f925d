#pragma once

#include <string>

#include "base/Callback.h"

namespace core {
class Delayer;
}

namespace avatar {

class AnimatedPerson;
class Animation3D;

// A walk of up to three clips, as on skates or a board: an intro, a loop and an outro. Intro and outro may be empty.
class WalkAnimation : public virtual Object {
 public:
  WalkAnimation(std::string loop, std::string intro, std::string outro)
      : m_loop(std::move(loop)), m_intro(std::move(intro)), m_outro(std::move(outro)) {}

  // Starts the walk. `duration` is how many milliseconds it will take; the outro then begins shortly before the end.
  void start(AnimatedPerson* person, int32_t duration = 0);
  // Calls back when the person stands, perhaps before this returns. If the walk is started again before that, the
  // callback is dropped.
  void stop(const Callback<void()>& onStopped);

  bool isActive() const { return m_state == State::Active; }
  bool isInactive() const { return m_state == State::Inactive; }
  bool canRotate() const { return isInactive() || m_loop == "loco_skates_loop" || m_loop == "loco_jetpack_forward"; }
  bool isLeftRightOnly() const { return m_loop == "loco_skateboard_loop" || m_loop == "loco_hoverboard_loop"; }

 protected:
  void onDispose() override;

 private:
  enum class State { Inactive, Active, Stopping };
  static constexpr int32_t kStopTime = 300;

  void dropStop();
  void beginOutro();
  void onOutroStopped(Animation3D*);

  const std::string m_loop, m_intro, m_outro;
  State m_state = State::Inactive;
  Weak<AnimatedPerson> m_person;
  Ref<Delayer> m_delayerOutro;
  Ref<Animation3D> m_outroAwaited;
  Callback<void()> m_onStopped;
};

}  // namespace avatar
