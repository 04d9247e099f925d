/*
 * Works out the profile, texture format and texture resolution of the running device.
 * calcDeviceStats() brings the three together: the profile comes from the system's description on
 * iOS and from heap size and brand on Android, the format from the platform, and the resolution
 * from the screen. Both profile lookups search a table from the top and stop at the first match,
 * so the order of the rows is part of the logic. Nothing is stored between calls.
 */
#include "app/mobile/DeviceStats.h"

#include <algorithm>
#include <cstdlib>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperString.h"
#include "platform/phone/Phone.h"
#include "services/game_context/Kruntime.h"

namespace app {

namespace deviceStats_cpp {

using K = Kdevprofile;

// The rows must run from large to small, since the first one that the heap size reaches is taken:
// 300 passes by 512 and stops at 256. Exactly 2048 has a row of its own, and 2049 or more takes
// the first.
const struct {
  int32_t mbLeast;
  const K &kindle, &other;
} rgheap[] = {
    {2049, K::TabletKindleOver2048m, K::TabletAndroidOver2048m},
    {2048, K::TabletKindle2048m, K::TabletAndroid2048m},
    {1024, K::TabletKindle1024m, K::TabletAndroid1024m},
    {512, K::TabletKindle512m, K::TabletAndroid512m},
    {256, K::TabletKindle256m, K::TabletAndroid256m},
    {196, K::TabletKindle196m, K::TabletAndroid196m},
    {128, K::TabletKindle128m, K::TabletAndroid128m},
    {1, K::TabletKindleUnder128m, K::TabletAndroidUnder128m},
};

// The first row whose model occurs in the system's description counts.
const struct {
  // Looked for as a part of the description. The bare "iPhone" has to stay last, because it occurs
  // in every other iPhone name and would hide the rows after it.
  std::string_view stModel;
  const K& kdevprofile;
} rgmodel[] = {
    {"iPad1", K::TabletiPad1},          {"iPad2", K::TabletiPad2},          {"iPad3", K::TabletiPad3},
    {"iPad4", K::TabletiPad4},          {"iPad5", K::TabletiPad5},          {"iPad6", K::TabletiPad6},
    {"iPad7", K::TabletiPad7},          {"iPhone4,1", K::PhoneiPhone4s},    {"iPhone5,1", K::PhoneiPhone5},
    {"iPhone5,2", K::PhoneiPhone5},     {"iPhone5,3", K::PhoneiPhone5c},    {"iPhone5,4", K::PhoneiPhone5c},
    {"iPhone6,1", K::PhoneiPhone5s},    {"iPhone6,2", K::PhoneiPhone5s},    {"iPhone7,1", K::PhoneiPhone6Plus},
    {"iPhone7,2", K::PhoneiPhone6},     {"iPhone8,1", K::PhoneiPhone6s},    {"iPhone8,2", K::PhoneiPhone6sPlus},
    {"iPhone8,4", K::PhoneiPhoneSE},    {"iPhone9,1", K::PhoneiPhone7},     {"iPhone9,3", K::PhoneiPhone7},
    {"iPhone9,2", K::PhoneiPhone7plus}, {"iPhone9,4", K::PhoneiPhone7plus}, {"iPhone", K::IphoneGeneric},
};

// Reads a size such as "256m".
int32_t megabytes(const std::string& stSize) {
  if (stSize.size() < 2) return -1;
  // atoll() stops at the unit letter and gives 0 for a text without leading digits. The upper
  // bound, 2,048,000,000, still fits into an int32_t.
  long long number = std::clamp(std::atoll(stSize.c_str()), 0LL, 2'000'000LL * 1024);
  switch (stSize.back()) {
    case 'g':
      // Limited before it is multiplied, so that the product fits too: "2g" gives 2048.
      return int32_t(std::min(number, 2'000'000LL) * 1024);
    case 'm':
      return int32_t(number);
    case 'k':
      // Rounds down: "262144k" gives 256, and "512k" gives 0.
      return int32_t(number / 1024);
    default:
      return -1;
  }
}

}  // namespace deviceStats_cpp

std::string DeviceStats::toString() const {
  return text("[dev=", kdevprofile->stModel, " format=", stTextureFormat, " res=", stResolution, "]");
}

AndroidDeviceInfo AndroidDeviceInfo::instance() {
  if (!Kruntime::fAndroid()) throw Error("Cannot access AndroidDeviceInfo.instance on a non-android device");
  const platform::Phone& phone = platform::phone();
  return {phone.stBrand, phone.stProductName, phone.stHeapSize};
}

// Everything is put into lower case first, as megabytes() knows only small unit letters and the
// names are compared in small letters: "256M" is read as 256.
AndroidDeviceInfo::AndroidDeviceInfo(std::string_view stBrand, std::string_view stProductName,
                                     std::string_view stHeapSize)
    : mbHeapSize(deviceStats_cpp::megabytes(lowerCase(stHeapSize))),
      fKindle(HelperString::contains(lowerCase(stBrand), "amazon") ||
              HelperString::contains(lowerCase(stProductName), "kindle")) {}

DeviceStats MobileDeviceStatsFactory::calcDeviceStats() {
  DeviceStats stats{calcDevProfile(), DeviceStats::PNG, DeviceStats::R1536};
  if (Kruntime::fiOS()) stats.stTextureFormat = DeviceStats::PVR;
  if (Kruntime::fAndroid()) stats.stTextureFormat = DeviceStats::ETC1;
  // A desktop that imitates a phone keeps the preset R1536, whatever the size of its own screen.
  if (!Kruntime::fFakeMobile()) {
    // The smaller side is the same whichever way the device is held: 2048 x 1536 and 1536 x 2048
    // both give 1536.
    int32_t duShortestSide = std::min(platform::phone().widthScreen, platform::phone().heightScreen);
    Output::trace("MobileDeviceStatsFactory", "Tablet's shortest side is ", duShortestSide, " px");
    stats.stResolution = calcResolution(duShortestSide);
  }
  Output::debug("MobileDeviceStatsFactory", stats.toString());
  return stats;
}

const Kdevprofile* MobileDeviceStatsFactory::calcDevProfile() {
  if (Kruntime::fiOS()) return calciOSProfile(platform::phone().stSystem);
  if (Kruntime::fAndroid()) return calcAndroidProfile(AndroidDeviceInfo::instance());
  return Kruntime::fFakeMobile() ? Kdevprofile::TabletiPad3 : Kdevprofile::Unknown;
}

const Kdevprofile* MobileDeviceStatsFactory::calcAndroidProfile(const AndroidDeviceInfo& info) {
  for (const auto& row : deviceStats_cpp::rgheap) {
    if (info.mbHeapSize >= row.mbLeast) return info.fKindle ? row.kindle : row.other;
  }
  // Reached with -1, for a size that couldn't be read, and with 0, for one below a megabyte, since
  // the last row asks for at least 1.
  return info.fKindle ? Kdevprofile::TableKindleGeneric : Kdevprofile::TabletAndroidGeneric;
}

const Kdevprofile* MobileDeviceStatsFactory::calciOSProfile(std::string_view stSystem) {
  for (const auto& row : deviceStats_cpp::rgmodel) {
    if (HelperString::contains(stSystem, row.stModel)) return row.kdevprofile;
  }
  // A description with none of the listed names, such as that of an iPad missing from the table,
  // is treated as an iPad.
  return Kdevprofile::TabletiPadGeneric;
}

// Each bound lies half way between two resolutions.
std::string_view MobileDeviceStatsFactory::calcResolution(int32_t duShortestSide) {
  // (768 + 1080) / 2 is 924, so a side of 900 takes the 768 set and 1000 the 1080 set. A side
  // exactly on a bound takes the larger set.
  if (duShortestSide < 924) return DeviceStats::R768;
  if (duShortestSide < 1308) return DeviceStats::R1080;
  return duShortestSide < 1848 ? DeviceStats::R1536 : DeviceStats::R2160;
}

}  // namespace app
