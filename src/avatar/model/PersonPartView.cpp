/*
 * Maps angles in radians to the views in which parts are drawn, and views back to angles.
 */
#include "avatar/model/PersonPartView.h"

#include <cmath>

namespace avatar {

double PersonPartView::normalizeAngle(double angle) {
  // The remainder keeps the sign of the angle, so a negative one needs a full turn added: -90
  // degrees becomes 270.
  angle -= TWOPI * std::trunc(angle / TWOPI);
  return angle < 0 ? angle + TWOPI : angle;
}

int PersonPartView::getViewForAngle(double angle) {
  // Each view begins above 343, 305, 225, 135, 55 and 18 degrees.
  constexpr struct {
    double threshold;
    int view;
  } kBands[] = {{5.986479334340551, kViewFront},  {5.323254218582705, kViewFrontLeft},
                {3.9269908169872414, kViewLeft},  {2.356194490192345, kViewBack},
                {0.9599310885968813, kViewRight}, {0.3141592653589793, kViewFrontRight}};
  angle = normalizeAngle(angle);
  // The thresholds fall, so the first one exceeded decides: 270 degrees passes 343 and 305 but
  // exceeds 225. Angles up to 18 degrees exceed none and are front again.
  for (auto band : kBands)
    if (angle > band.threshold) return band.view;
  return kViewFront;
}

int PersonPartView::getClosestSideViewForAngle(double angle) {
  int view = getViewForAngle(angle);
  return view >= kViewFront && view <= kViewRight ? kViewRight : kViewLeft;
}

double PersonPartView::getAngleForView(int view) {
  return view >= 0 && view <= kNumViews ? ViewAngles[view] : NAN;
}

}  // namespace avatar
