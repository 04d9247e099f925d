#pragma once

#include "base/Namespaces.h"

namespace platform {

enum class OperatingSystem { Desktop, iOS, Android };

// The operating system for which this program was built.
constexpr OperatingSystem operatingSystem() {
#if defined(__ANDROID__)
  return OperatingSystem::Android;
#elif defined(__ENVIRONMENT_IPHONE_OS_VERSION_MIN_REQUIRED__)
  return OperatingSystem::iOS;
#else
  return OperatingSystem::Desktop;
#endif
}

}  // namespace platform
