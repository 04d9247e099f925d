#pragma once

#include "services/tweening/Tweener.h"

namespace services {

// Runs several tweens as one. They start in the same frame, each after its own delay and the group's, and the group is
// complete when the last of them has stopped.
//
//   Ref<TweenerGroup> group = TweenerGroup::mk(this, 500);
//   group->add(door)->tweenTo("x", 300);
//   group->add(light, 200)->tweenTo("alpha", 1)->setDelay(300);
//   group->setComplete({this, &View::onOpen})->start();
//
// The group is disposed once it is complete. Disposing it earlier disposes its tweens, and calls nothing. A tween that
// is disposed leaves the group without stopping: if it was the last, the group doesn't complete.
class TweenerGroup : public CancellableForAutoclean, public Pooled<TweenerGroup> {
 public:
  // Default duration and easing for tweens that are added without one. They share an easing with a state, such as
  // `EasingParabola`.
  static Ref<TweenerGroup> mk(Autocleaner* autocleaner, int32_t dtickDurationDefault = -1,
                              const Easing& functionEasingDefault = {});

  // Adds a new tween that belongs to the group's owner.
  Tweener* add(Object* objectTarget, int32_t dtickDuration = -1, const Easing& functionEasing = {});
  TweenerGroup* addTweener(Tweener* tweener);
  TweenerGroup* setComplete(const Callback<void(TweenerGroup*)>& functionComplete);
  TweenerGroup* setDelay(int32_t dtickStartDelay);
  int32_t dtickStartDelay() const { return m_dtickStartDelay; }

  void start(bool fAssignStartValueNow = true);
  void stop(bool fAssignEndValues = false);
  void invert();
  void reverse();
  void fPaused(bool fPaused);
  // The number of tweens that haven't ended.
  int32_t ctweenerInGroup() const { return int32_t(m_rgtweenerInGroup.size()); }

 protected:
  void onDispose() override;

 private:
  friend class Tweener;

  TweenerGroup(Autocleaner* autocleaner, int32_t dtickDurationDefault, const Easing& functionEasingDefault);
  void notifyStop(Tweener* tweener);
  void notifyDispose(Tweener* tweener);

  int32_t m_dtickDurationDefault, m_dtickStartDelay = 0;
  Easing m_functionEasingDefault;
  std::vector<Ref<Tweener>> m_rgtweenerInGroup;
  KeptCallback<void(TweenerGroup*)> m_functionComplete;
  bool m_fStarted = false;
  Ref<TweenerGroup> m_running;  // holds this group from the start until its last tween has ended
};

}  // namespace services
