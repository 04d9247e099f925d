#pragma once

#include "base/VectorIterateModify.h"
#include "platform/glaze/skeleton/Armature.h"

namespace glaze {

// Moves the armatures that are on it, all over the program. It measures the time itself, so that it may be advanced by
// several at once. It doesn't keep its armatures.
class SkeletonClock {
 public:
  static SkeletonClock& instance();

  void add(Armature* armature);
  void remove(const Armature* armature);
  // For a screen that closes: drops the armatures in it, and those that aren't on the stage. The animations of all
  // others go on.
  void clear(const Container* closing = nullptr);
  void advance();

  int carmature() const { return m_rgarmature.length(); }

 private:
  VectorIterateModify<Weak<Armature>> m_rgarmature;
  double m_second = -1;
};

}  // namespace glaze
