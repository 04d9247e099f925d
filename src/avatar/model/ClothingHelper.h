#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace avatar {

// The rules for the places on the body, each with a code such as "shoe", and the items that the client itself knows.
// Their paths begin below the address of the images.
class ClothingHelper {
 public:
  // The places that underwear fills when they are empty, and the parts without which there is no face.
  static constexpr std::string_view kMustWear[] = {"sock", "bott", "top", "hand"};
  static constexpr std::string_view kFace[] = {"head", "eyes", "brow", "mout", "nose"};

  // Whether items at the two places can't be worn together.
  static bool compareLocations(std::string_view a, std::string_view b);
  static int getStackableLimit(std::string_view location);
  static bool isLocationStackable(std::string_view location) { return getStackableLimit(location) > 1; }
  // Whether the place may stay empty when its item is taken off.
  static bool isOptionalLocation(std::string_view location);
  static bool isTattooLocation(std::string_view location) { return location.starts_with("ta") && location != "tail"; }
  static bool isVehicleLocation(std::string_view location);
  static bool isVehicleURL(std::string_view url);
  static bool isSkin(std::string_view url, std::string_view location);

  // The standard items of the current world. Empty for a place that has none.
  static std::string getDefaultUnderwearURL(bool isMale, std::string_view location);
  static std::string getSkinDeepURL(bool isMale, std::string_view location);
  // The item that replaces a part of a face which can't be loaded.
  static std::string getDefaultFaceURL(bool isMale, std::string_view location);
  static bool isUnderwearURL(std::string_view url);

  enum NPCMarker { kQuest = 1, kHelp };
  static std::string getNPCMarkerURL(bool isMale, NPCMarker marker);
  static bool isNPCMarker(std::string_view url);

  // The type of a head: "003" for "…/mhead003". Empty for an item that is no head.
  static std::string getHeadType(std::string_view url);
  // A beard item is a head with a beard, in a folder for each type of head: "…/beard001/003". These throw for other
  // items.
  static std::string getBeardBaseURL(std::string_view url);
  static std::string getBeardType(std::string_view url);
  static std::string buildBeardURL(std::string_view url, std::string_view headtype);

  // Whether the items differ only by their colours: they lie in one folder.
  static bool isColorVariation(std::string_view url1, std::string_view url2);
};

}  // namespace avatar
