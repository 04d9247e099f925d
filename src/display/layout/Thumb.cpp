/*
 * Gives least sizes for letters and for pressed things on phones, and leaves sizes as they are
 * elsewhere.
 */
#include "display/layout/Thumb.h"

#include <algorithm>

#include "services/game_context/Plat.h"

namespace display {

namespace thumb_cpp {

constexpr double kLeastLetters = 45, kFingertip = 168;

}  // namespace thumb_cpp

double leastLetters() {
  return services::Plat::fPhone() ? thumb_cpp::kLeastLetters : 0;
}

double forThumb(double length, double gap) {
  // With a gap of 20, a length of 100 becomes 148 on a phone.
  return services::Plat::fPhone() ? std::max(length, thumb_cpp::kFingertip - gap) : length;
}

}  // namespace display
