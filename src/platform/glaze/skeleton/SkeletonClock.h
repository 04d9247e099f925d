#pragma once

#include "base/VectorIterateModify.h"
#include "platform/glaze/skeleton/Armature.h"

namespace glaze {

// Moves all armatures of the program that were added to it. It measures the time itself, so that several callers may
// advance it. It doesn't keep the armatures alive.
class SkeletonClock {
 public:
  static SkeletonClock& instance();

  void add(Armature* armature);
  void remove(const Armature* armature);
  // To be called when a screen closes: removes the armatures in it, and those that aren't on the stage. All other
  // animations go on.
  void clear(const Container* closing = nullptr);
  void advance();

  int carmature() const { return m_rgarmature.length(); }

 private:
  VectorIterateModify<Weak<Armature>> m_rgarmature;
  double m_second = -1;
};

}  // namespace glaze
