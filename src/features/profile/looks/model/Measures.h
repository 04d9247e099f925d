#pragma once

#include "avatar/model/PersonAttributes.h"
#include "server/gameserver/messages/Tag.h"

namespace profile {

using namespace avatar;

// The measures that a player can change, with the range that the Looks tab offers and the factor for the server.
struct Measure {
  Kavatarmetric kavatarmetric;
  // Stepping up moves from `valueFirst` to `valueSecond`.
  double valueFirst, valueSecond;
  Tag tag;
  double factor;

  // The number that is sent for a value. Its fraction is dropped.
  constexpr int32_t onTheWire(double value) const { return int32_t(value * factor); }
};

inline constexpr Measure kMeasures[] = {
    {Kavatarmetric::EyeScale, 0.25, 1.75, Tag::kDBEyeScale, 1000},
    {Kavatarmetric::EyeSpacing, -8, 8, Tag::kDBEyeOffsetX, 100},
    {Kavatarmetric::EyePosition, 8, -8, Tag::kDBEyeOffsetY, 100},
    {Kavatarmetric::ArmsUpperScale, 0.9, 1.1, Tag::kDBScaleUpperArm, 1000},
    {Kavatarmetric::ArmsLowerScale, 0.9, 1.1, Tag::kDBScaleLowerArm, 1000},
    {Kavatarmetric::LegsUpperScale, 0.9, 1.1, Tag::kDBScaleUpperLeg, 1000},
    {Kavatarmetric::LegsLowerScale, 0.9, 1.1, Tag::kDBScaleLowerLeg, 1000},
    {Kavatarmetric::BodyHeightScale, 0.9, 1.1, Tag::kDBScaleOverall, 1000},
    {Kavatarmetric::BodyWidthScale, 0.9, 1.5, Tag::kDBScaleWidth, 1000},
};

}  // namespace profile
