#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/Geometry.h"
#include "base/Ref.h"

namespace platform {
class Json;
class Xml;
}  // namespace platform

namespace glaze {

// How a bone stands: in its parent for the rest pose, and off its rest for an animation. Lengths are design units,
// angles radians, clockwise; skew is a further turn of the vertical axis.
struct BonePose {
  double x = 0, y = 0, turn = 0, skew = 0;
  double scaleX = 1, scaleY = 1;
  double red = 1, green = 1, blue = 1, alpha = 1;

  // This pose, moved by another.
  BonePose moved(const BonePose& by) const;
  // Part of the way to another.
  BonePose towards(const BonePose& to, double pct) const;
  Matrix matrix() const;
};

struct SkeletonBone {
  std::string name;
  int iparent = -1;  // stands before the bone itself
  BonePose rest;
  int ipicture = -1;
  int iarmature = -1;  // shown in place of a picture; stands behind the bone's own armature
  double order = 0;    // the higher ones are drawn over the lower
};

// What holds from a moment on; the pose goes on evenly to that of the next key, or softly, as far as `softness` says.
struct BoneKey {
  double second = 0;
  double softness = 0;
  BonePose pose;
  int ipicture = -1;
  double order = 0;
  bool fVisible = true;
};

struct SkeletonAnimation {
  std::string name;
  double seconds = 0;
  double times = 1;  // 0: without end
  double secondsFadeIn = 0;
  std::vector<std::vector<BoneKey>> rgtrack;  // for each bone; empty: at rest
};

struct SkeletonArmature {
  std::string name;
  std::vector<SkeletonBone> rgbone;
  std::vector<SkeletonAnimation> rganimation;

  const SkeletonAnimation* animation(std::string_view stName) const;
};

// A skeleton file's content: figures that can be built any number of times. It is never changed once it has been read.
class SkeletonData : public virtual Object {
 public:
  // A picture that bones show, and the point of it that lies on the bone, from its top left; NaN: its middle.
  struct Picture {
    std::string name;
    double x, y;
  };

  std::string name;
  std::vector<SkeletonArmature> rgarmature;
  std::vector<Picture> rgpicture;

  // The form is told in docs/formats.md. A broken description gives a line in the log and a skeleton without armatures.
  static Ref<SkeletonData> read(const platform::Xml& description);
  static Ref<SkeletonData> read(const platform::Json& description);
};

// Reads the last of the objects that stand at the end of a skeleton file, each compressed and followed by its length,
// and cuts it off: first the skeleton, then the atlas. Throws an Error when there is none; what could be unpacked is
// cut off all the same.
platform::Json takeLastObject(std::string_view& bytes);

}  // namespace glaze
