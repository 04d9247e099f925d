/*
 * Translates between markers and their names in files through one table, indexed by the marker's
 * number. AnimDefinition uses both directions, to read and to write clips.
 */
#include "avatar/model/Marker.h"

namespace avatar {

namespace marker_cpp {
// The order must be that of the enum, because the index is the marker. A name out of place would
// attach a clip's motion to the wrong joint.
constexpr std::string_view kNames[kNumMarkers] = {"head_marker",
                                                  "neck_marker",
                                                  "torso_upper_marker",
                                                  "torso_lower_marker",
                                                  "pelvis_marker",
                                                  "arm_upper_left_marker",
                                                  "arm_lower_left_marker",
                                                  "hand_left_marker",
                                                  "arm_upper_right_marker",
                                                  "arm_lower_right_marker",
                                                  "hand_right_marker",
                                                  "leg_upper_left_marker",
                                                  "leg_lower_left_marker",
                                                  "shoe_lower_left_marker",
                                                  "leg_upper_right_marker",
                                                  "leg_lower_right_marker",
                                                  "shoe_lower_right_marker",
                                                  "base_marker"};
}

std::string_view nameOf(Marker marker) {
  return marker_cpp::kNames[int(marker)];
}

// Compares the whole name exactly. No match is a normal result: AnimDefinition::fromXml then
// treats the object as one with drawn frames.
std::optional<Marker> markerNamed(std::string_view stName) {
  for (int imarker = 0; imarker < kNumMarkers; ++imarker)
    if (marker_cpp::kNames[imarker] == stName) return Marker(imarker);
  return std::nullopt;
}

}  // namespace avatar
