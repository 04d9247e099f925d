#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string_view>

#include "base/Namespaces.h"

namespace avatar {

// The points of the skeleton, on which parts hang and which clips move. Left and right are the avatar's own.
enum class Marker : uint8_t {
  Head,
  Neck,
  TorsoUpper,
  TorsoLower,
  Pelvis,
  ArmUpperLeft,
  ArmLowerLeft,
  HandLeft,
  ArmUpperRight,
  ArmLowerRight,
  HandRight,
  LegUpperLeft,
  LegLowerLeft,
  ShoeLeft,
  LegUpperRight,
  LegLowerRight,
  ShoeRight,
  Base,
};
constexpr int kNumMarkers = int(Marker::Base) + 1;

// The marker's name in items and clips, such as "arm_upper_left_marker".
std::string_view nameOf(Marker marker);
std::optional<Marker> markerNamed(std::string_view stName);

constexpr bool fShoe(Marker marker) {
  return marker == Marker::ShoeLeft || marker == Marker::ShoeRight;
}
constexpr bool fLeg(Marker marker) {
  return marker >= Marker::LegUpperLeft && marker <= Marker::ShoeRight && !fShoe(marker);
}

// A value for each marker.
template <class T>
struct ByMarker {
  std::array<T, kNumMarkers> values{};

  T& operator[](Marker marker) { return values[std::size_t(marker)]; }
  const T& operator[](Marker marker) const { return values[std::size_t(marker)]; }
  friend bool operator==(const ByMarker&, const ByMarker&) = default;
};

}  // namespace avatar
