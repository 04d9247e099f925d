#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "services/game_context/Kdevprofile.h"

namespace app {

// What kind of device this is, and which textures are made for it.
struct DeviceStats {
  static constexpr std::string_view PNG = "png", DXT = "dxt", PVR = "pvr", ETC1 = "etc1", JPG = "jpg";
  // The short side of the screen, in pixels, that a set of textures is made for.
  static constexpr std::string_view R768 = "768", R1080 = "1080", R1080_SQUARE = "1080_square", R1536 = "1536",
                                    R2160 = "2160";

  const Kdevprofile* kdevprofile = nullptr;
  std::string_view stTextureFormat, stResolution;

  std::string toString() const;
};

struct AndroidDeviceInfo {
  // Throws on other devices.
  static AndroidDeviceInfo instance();
  AndroidDeviceInfo(std::string_view stBrand, std::string_view stProductName, std::string_view stHeapSize);

  int32_t mbHeapSize;  // -1 when it can't be read
  bool fKindle;
};

class MobileDeviceStatsFactory {
 public:
  static DeviceStats calcDeviceStats();
  static const Kdevprofile* calcDevProfile();
  static const Kdevprofile* calcAndroidProfile(const AndroidDeviceInfo& info);
  static const Kdevprofile* calciOSProfile(std::string_view stSystem);
  static std::string_view calcResolution(int32_t duShortestSide);
};

}  // namespace app
