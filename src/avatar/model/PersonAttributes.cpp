/*
 * Computes the height of the pelvis from the leg scales, and stores new proportions while noting
 * whether any of them differs from before.
 */
#include "avatar/model/PersonAttributes.h"

#include <cmath>
#include <utility>

#include "core/helpers/HelperNumber.h"

namespace avatar {

int32_t calcPelvisOffset(int model, const PartScales& partScale) {
  // NaN stands for a scale that was not given. The left leg alone decides, which suffices as
  // setScale gives both legs the same values.
  auto scale = [&](Marker marker) { return std::isnan(partScale[marker]) ? 1 : partScale[marker]; };
  double lower = scale(Marker::LegLowerLeft), upper = scale(Marker::LegUpperLeft);
  return HelperNumber::wrapToInt(model == 1 ? 27 + lower * 145 + upper * 102 : 28 + lower * 140 + upper * 116);
}

bool PersonAttributes::setScale(double legUpper, double legLower, double armUpper, double armLower, double height,
                                double width) {
  bool fChanged = false;
  // `|=` keeps an earlier change on record when a later value is the same.
  auto store = [&](double& field, double value) { fChanged |= std::exchange(field, value) != value; };
  store(scaleOverall, scaleOrOne(height));
  store(scaleWidth, scaleOrOne(width));
  using enum Marker;
  for (Marker marker : {LegUpperLeft, LegUpperRight}) store(scaleParts[marker], legUpper);
  for (Marker marker : {LegLowerLeft, LegLowerRight}) store(scaleParts[marker], legLower);
  for (Marker marker : {ArmUpperLeft, ArmUpperRight}) store(scaleParts[marker], armUpper);
  for (Marker marker : {ArmLowerLeft, ArmLowerRight}) store(scaleParts[marker], armLower);
  return fChanged;
}

}  // namespace avatar
