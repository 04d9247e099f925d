#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace avatar {

// The rules of the places on the body, by their codes, and the items that the client knows by itself. Their paths begin
// below the address of the images.
class ClothingHelper {
 public:
  // Underwear fills a gap in the first; a face is never without the second.
  static constexpr std::string_view kMustWear[] = {"sock", "bott", "top", "hand"};
  static constexpr std::string_view kFace[] = {"head", "eyes", "brow", "mout", "nose"};

  // True when items at the two can't be worn together.
  static bool compareLocations(std::string_view a, std::string_view b);
  static int getStackableLimit(std::string_view location);
  static bool isLocationStackable(std::string_view location) { return getStackableLimit(location) > 1; }
  // Nothing takes the place of what is taken off there.
  static bool isOptionalLocation(std::string_view location);
  static bool isTattooLocation(std::string_view location) { return location.starts_with("ta") && location != "tail"; }
  static bool isVehicleLocation(std::string_view location);
  static bool isVehicleURL(std::string_view url);
  static bool isSkin(std::string_view url, std::string_view location);

  // Of the current world. These are empty for a place that has none.
  static std::string getDefaultUnderwearURL(bool isMale, std::string_view location);
  static std::string getSkinDeepURL(bool isMale, std::string_view location);
  // What stands in for a part of a face that can't be loaded.
  static std::string getDefaultFaceURL(bool isMale, std::string_view location);
  static bool isUnderwearURL(std::string_view url);

  enum NPCMarker { kQuest = 1, kHelp };
  static std::string getNPCMarkerURL(bool isMale, NPCMarker marker);
  static bool isNPCMarker(std::string_view url);

  // "…/mhead003" is of the type "003"; empty for what is no head.
  static std::string getHeadType(std::string_view url);
  // A beard is a head with a beard, in a folder for each type of head: "…/beard001/003". These throw for other items.
  static std::string getBeardBaseURL(std::string_view url);
  static std::string getBeardType(std::string_view url);
  static std::string buildBeardURL(std::string_view url, std::string_view headtype);

  // Items in one folder differ by their colours.
  static bool isColorVariation(std::string_view url1, std::string_view url2);
};

}  // namespace avatar
