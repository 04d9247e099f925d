#pragma once

#include <string_view>

#include "avatar/model/AnimDefinition.h"

namespace standin::people {

// A pose, as one would describe it to a dancer. Angles are in degrees.
struct Stance {
  // How each bone is turned from hanging straight down: forwards, and away from the body. The forearm is independent of
  // the upper arm.
  struct Arm {
    double forward = 0, out = 0, foreForward = 0, foreOut = 0;
  };
  struct Leg {
    double forward = 0, out = 0, knee = 0, toes = 0;
  };

  Arm left, right;
  Leg legLeft, legRight;
  // Positive angles turn towards the avatar's left, and lean forwards or to its left. `turn` and `tumble` move the
  // whole body.
  double turn = 0, twist = 0, look = 0;
  double tumble = 0, lean = 0, nod = 0;
  double hips = 0, bend = 0, tilt = 0;
  // Movements in the model's units, from standing on the floor at the origin.
  double jump = 0, aside = 0, ahead = 0;
  // 1 keeps the feet around the origin while the hips move, and 0 keeps the hips there.
  double planted = 1;
  // 1 puts the pelvis at the height of a seat, wherever the feet are then.
  double seated = 0;
};

// Standing at ease. All clips begin and end with this pose.
Stance relaxed(bool fMale);
// One of several poses for a picture.
Stance posing(bool fMale, int number);
Stance mixed(const Stance& from, const Stance& to, double share);
avatar::Pose poseOf(const Stance& stance, bool fMale);

// Makes the clip with this name; none for an unknown one.
base::Ref<avatar::AnimDefinition> makeClip(std::string_view stName, bool fMale);

}  // namespace standin::people
