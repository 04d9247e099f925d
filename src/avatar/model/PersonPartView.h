#pragma once

#include <array>
#include <cstdint>
#include <numbers>
#include <string_view>

#include "base/Namespaces.h"

namespace avatar {

constexpr double kPi = std::numbers::pi, TWOPI = 2 * kPi;

// The six views in which the art of an avatar is drawn, and the angles that they stand for. Angles are radians: 0 faces
// the viewer, a quarter turn is the right view. View 0 means that no view has been chosen yet.
class PersonPartView {
 public:
  static constexpr int kViewLeft = 1, kViewFrontLeft = 2, kViewFront = 3, kViewFrontRight = 4, kViewRight = 5,
                       kViewBack = 6, kNumViews = 6;

  // The prefixes in the names of each view's art.
  static constexpr std::string_view ViewStrings[] = {"", "left_", "left34_", "front_", "right34_", "right_", "back_"};
  static constexpr double ViewAngles[] = {0, 3 * kPi / 2, 5.672320068981571, 0, 0.6108652381980153, kPi / 2, kPi};
  // Colours by which developers can tell which view is shown: the skin is painted with them.
  static constexpr uint32_t ViewColors[] = {0x000000, 0x0000FF, 0x00FFFF, 0x00FF00, 0xFFFF00, 0xFF0000, 0xFF00FF};

  // Brings an angle into the range from 0 to below a full turn. NaN stays NaN.
  static double normalizeAngle(double angle);
  // An angle on the border of two views belongs to the view with the lower number; NaN to the front.
  static int getViewForAngle(double angle);
  static int getClosestSideViewForAngle(double angle);
  // NaN for a number that is no view.
  static double getAngleForView(int view);
  static double getClosestViewAngle(double angle) { return getAngleForView(getViewForAngle(angle)); }
  static std::string_view getNameForView(int view) { return ViewStrings[view]; }
};

// A value for each view. Element 0 is not used.
template <class T>
using ByView = std::array<T, PersonPartView::kNumViews + 1>;

}  // namespace avatar
