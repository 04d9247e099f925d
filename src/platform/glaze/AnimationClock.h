#pragma once

#include "base/Callback.h"
#include "base/VectorIterateModify.h"

namespace glaze {

// An object that moves with the time of a clock.
class Animatable : public virtual Object {
 public:
  virtual void advance(double dsecond) = 0;
};

// Advances particle effects. A clock belongs to a view, which calls `advance`; it keeps its objects alive.
//
// Objects may be added and removed at any time, even by those that the clock is moving. One added during a step moves
// with the next one.
class AnimationClock : public virtual Object {
 public:
  // Adding an object twice has no effect.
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
