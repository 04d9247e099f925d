#pragma once

#include "avatar/model/Marker.h"
#include "base/Geometry.h"

namespace avatar {

// The body types by the servers' numbers. Both male bodies share their clothes and clips.
enum BodyType : int32_t { kUnknown = 0, kFemale = 1, kMale = 2, kMale2 = 4 };

constexpr bool fMaleBody(int32_t bodyType) {
  return bodyType == kMale || bodyType == kMale2;
}

// The colours of the body that a player chooses. The art uses them for its regions of the same names.
enum class Kavatarcolor : uint8_t { Skin, Eyebrow, Eye, Hair };
constexpr std::string_view kFillNames[] = {"skin", "eyebrow_fill", "eye_fill", "hair_fill"};

enum class Kavatarmetric : uint8_t {
  EyeScale,
  EyeSpacing,
  EyePosition,
  ArmsUpperScale,
  ArmsLowerScale,
  LegsUpperScale,
  LegsLowerScale,
  BodyWidthScale,
  BodyHeightScale,
};

// The four colours of a body. Each is 0xRRGGBB, or `kNone`: the art then keeps the colour in which it was drawn.
struct PersonColors {
  static constexpr int32_t kNone = -1;
  std::array<int32_t, 4> values{kNone, kNone, kNone, kNone};

  int32_t& operator[](Kavatarcolor kavatarcolor) { return values[std::size_t(kavatarcolor)]; }
  int32_t operator[](Kavatarcolor kavatarcolor) const { return values[std::size_t(kavatarcolor)]; }
};

// The body's proportions: each bone's length relative to the model's, and for the head its size.
struct PartScales : ByMarker<double> {
  PartScales() { values.fill(1); }
};

// How high the pelvis stands above the feet. Model 1 is the male skeleton, any other the female one.
int32_t calcPelvisOffset(int model, const PartScales& partScale);

// What a player has chosen of the person's looks, apart from the clothes.
struct PersonAttributes {
  int32_t bodyType = kUnknown;
  PersonColors colors;
  double scaleOverall = 1, scaleWidth = 1;
  PartScales scaleParts;
  double eyeScale = 1;
  Point eyeOffset;

  int32_t pelvisOffset() const { return calcPelvisOffset(fMaleBody(bodyType), scaleParts); }
  // Returns true when anything changed. A height or width of 0 counts as 1.
  bool setScale(double legUpper, double legLower, double armUpper, double armLower, double height, double width);
};

// Replaces a scale that is 0 or NaN, and so was never given.
constexpr double scaleOrOne(double scale) {
  return scale == 0 || scale != scale ? 1 : scale;
}

}  // namespace avatar
