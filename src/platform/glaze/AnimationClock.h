#pragma once

#include "base/Callback.h"
#include "base/VectorIterateModify.h"

namespace glaze {

// What moves with the time of a clock that it was added to.
class Animatable : public virtual Object {
 public:
  virtual void advance(double dsecond) = 0;
};

// Moves particles. A clock belongs to a view, which advances it, and keeps what is on it.
//
// Everything may be added and removed at any time, also by what the clock is moving. What comes during a step moves
// with the next one.
class AnimationClock : public virtual Object {
 public:
  // What is on the clock already stays as it is.
  void add(Animatable* animatable);
  void remove(const Animatable* animatable);
  void advance(double dsecond);

 protected:
  void onDispose() override;

 private:
  int32_t indexOf(const Animatable* animatable) const;

  VectorIterateModify<Ref<Animatable>> m_rganimatable;
};

}  // namespace glaze
