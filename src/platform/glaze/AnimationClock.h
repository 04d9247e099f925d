#pragma once

#include "base/Callback.h"
#include "base/VectorIterateModify.h"

namespace glaze {

class DisplayObject;

// What moves with the time of a clock that it was added to.
class Animatable : public virtual Object {
 public:
  virtual void advance(double dsecond) = 0;
  // Over and done with: clocks let go of it, and go on with `following()`.
  virtual bool fFinished() const { return false; }
  virtual Ref<Animatable> following() const { return nullptr; }
  // Whom a tween moves.
  virtual const DisplayObject* target() const { return nullptr; }
  // A clock has let go of it, whether it was finished or not.
  virtual void takenOff() {}
};

// Moves tweens, delayed calls, particles and other clocks. The engine has one that every frame moves on; others belong
// to a view, which advances them itself. A clock keeps what is on it.
//
// Everything may be added and removed at any time, also by what the clock is moving. What comes during a step moves
// with the next one.
class AnimationClock : public Animatable {
 public:
  // What is on the clock already stays as it is.
  void add(Animatable* animatable);
  void remove(const Animatable* animatable);
  // Tweens stop where they are.
  void removeTweens(const DisplayObject* target);
  bool hasTweens(const DisplayObject* target) const;
  void clear();

  // One call, in so many seconds of this clock. Removing what it returns cancels it.
  Ref<Animatable> delayCall(const Callback<void()>& call, double dsecond);

  void advance(double dsecond) override;

 protected:
  void onDispose() override;

 private:
  int32_t indexOf(const Animatable* animatable) const;

  VectorIterateModify<Ref<Animatable>> m_rganimatable;
};

}  // namespace glaze
