#pragma once

#include <string_view>

#include "avatar/model/AnimDefinition.h"

namespace standin::people {

// A pose as one would tell it to a dancer. Angles are degrees.
struct Stance {
  // Each bone from hanging down: forwards, and away from the body. The forearm doesn't follow the upper arm.
  struct Arm {
    double forward = 0, out = 0, foreForward = 0, foreOut = 0;
  };
  struct Leg {
    double forward = 0, out = 0, knee = 0, toes = 0;
  };

  Arm left, right;
  Leg legLeft, legRight;
  // All turn towards the avatar's left and lean forwards, or to its left. `turn` and `tumble` take the whole body.
  double turn = 0, twist = 0, look = 0;
  double tumble = 0, lean = 0, nod = 0;
  double hips = 0, bend = 0, tilt = 0;
  // Model units, from standing on the floor at the origin.
  double jump = 0, aside = 0, ahead = 0;
  // 1 keeps the feet about the origin and moves the hips; 0 keeps the hips there.
  double planted = 1;
  // 1 puts the pelvis at the height of a seat, wherever the feet then are.
  double seated = 0;
};

// Standing at ease: where clips begin and end.
Stance relaxed(bool fMale);
// One of several ways to stand for a picture.
Stance posing(bool fMale, int number);
Stance mixed(const Stance& from, const Stance& to, double share);
avatar::Pose poseOf(const Stance& stance, bool fMale);

// The clip of a name; none for one that nobody plays.
base::Ref<avatar::AnimDefinition> makeClip(std::string_view stName, bool fMale);

}  // namespace standin::people
