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

// The pose of a bone: relative to its parent for the rest pose, and relative to the rest pose for an animation. Lengths
// are design units, and angles are radians, clockwise. Skew is an additional rotation of the vertical axis.
struct BonePose {
  double x = 0, y = 0, turn = 0, skew = 0;
  double scaleX = 1, scaleY = 1;
  double red = 1, green = 1, blue = 1, alpha = 1;

  // This pose combined with another.
  BonePose moved(const BonePose& by) const;
  // The interpolation between this pose and another.
  BonePose towards(const BonePose& to, double pct) const;
  Matrix matrix() const;
};

struct SkeletonBone {
  std::string name;
  int iparent = -1;  // index of the parent, which comes before this bone
  BonePose rest;
  int ipicture = -1;
  int iarmature = -1;  // an armature that is shown instead of a picture; it comes after this bone's own
  double order = 0;    // bones with a higher order are drawn above
};

// A keyframe. The pose changes to that of the next key linearly or, depending on `softness`, with easing.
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
  double times = 1;  // 0: endless
  double secondsFadeIn = 0;
  std::vector<std::vector<BoneKey>> rgtrack;  // for each bone its keys; empty: it stays in the rest pose
};

struct SkeletonArmature {
  std::string name;
  std::vector<SkeletonBone> rgbone;
  std::vector<SkeletonAnimation> rganimation;

  const SkeletonAnimation* animation(std::string_view stName) const;
};

// The content of a skeleton file, from which any number of figures can be built. It never changes.
class SkeletonData : public virtual Object {
 public:
  // A picture that bones show, and the point of it that is at the bone's origin, measured from its top left corner; NaN
  // means its centre.
  struct Picture {
    std::string name;
    double x, y;
  };

  std::string name;
  std::vector<SkeletonArmature> rgarmature;
  std::vector<Picture> rgpicture;

  // Reads a description (docs/formats.md). If it is invalid, that is logged, and the skeleton has no armatures.
  static Ref<SkeletonData> read(const platform::Xml& description);
  static Ref<SkeletonData> read(const platform::Json& description);
};

// Reads the last object at the end of a skeleton file, and cuts it off: the first call gets the skeleton, the second
// the atlas. Each object is compressed and followed by its length. Throws an Error if there is none; an object that
// could be unpacked is cut off all the same.
platform::Json takeLastObject(std::string_view& bytes);

}  // namespace glaze
