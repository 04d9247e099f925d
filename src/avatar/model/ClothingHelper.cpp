/*
 * Answers questions about clothes from constant tables and from the form of their paths; it keeps
 * no state. Conflicts between places come from compareLocations, on which isOptionalLocation
 * builds. Standard items are found by looking up the place in a table and letting forSex fill in
 * the letter for the sex. The functions for heads, beards and colours cut the path at known folder
 * or file names, and the beard functions all start from getBeardBaseURL.
 */
#include "avatar/model/ClothingHelper.h"

#include <algorithm>
#include <utility>

#include "base/Error.h"
#include "core/helpers/HelperString.h"
#include "services/game_context/Kcorvella.h"

namespace avatar {

namespace clothingHelper_cpp {

using Row = std::pair<std::string_view, std::string_view>;

// Lists of places, with a blank before and after each code.
constexpr std::string_view kSkinLocations = " eyes head mout nose brow bear ",
                           kVehicleLocations = " skat jetp drag vehi hove boar scoo ",
                           kLocationsOkWithAll = " npc potg cane canh cans hove boar pots ";
// A pair needs to stand in only one of the two rows, as compareLocations looks both ways: "full"
// lists "top", while "top" has no row.
constexpr Row kBodyLocationMap[] = {
    {"full", " top bott bell belb belu "},
    {"bell", " sock bott shoe full belb "},
    {"belb", " sock bott shoe top bell full "},
    {"bear", " goat "},
    {"cost", " top bott shoe sock bell belb full neck coat belt big midd belu "},
    {"big", " top bott shoe sock bell belb full neck coat belt wril wrir cost wrib midd belu "},
    {"belu", " top coat full big cost "},
    {"wrib", " wril wrir "},
};

// "%" is "f" for women and "m" for men.
constexpr Row kZVUnderwear[] = {{"top", "i/zv/avatars/starter/underwear/outfit_001/%shirt1"},
                                {"bott", "i/zv/avatars/starter/underwear/outfit_001/%pants1"},
                                {"sock", "i/zv/avatars/starter/underwear/outfit_001/%socks1"},
                                {"hand", "i/zv/avatars/starter/underwear/outfit_001/%glove1"}};
constexpr Row kNMUnderwear[] = {{"top", "i/avatars/attire/underwear/%shirt1"},
                                {"bott", "i/avatars/attire/underwear/%pants1"},
                                {"sock", "i/avatars/attire/underwear/%sock1"},
                                {"hand", "i/avatars/attire/underwear/%glove1"}};
constexpr Row kSkinDeep[] = {{"top", "i/avatars/attire/skindeep/%shirt1"},
                             {"bott", "i/avatars/attire/skindeep/%pants1"}};
constexpr Row kDefaultFace[] = {{"head", "i/zv/avatars/bodies/heads/%head001"},
                                {"eyes", "i/zv/avatars/faces/%eye1"},
                                {"brow", "i/zv/avatars/faces/%eyebrow1"},
                                {"mout", "i/zv/avatars/faces/%mouth1"},
                                {"nose", "i/zv/avatars/faces/%nose1"}};

template <std::size_t N>
std::string_view lookUp(const Row (&rows)[N], std::string_view location) {
  // A place without a row gives an empty view, which fListed takes as no match and forSex turns
  // into an empty string.
  auto row = std::ranges::find(rows, location, &Row::first);
  return row == std::end(rows) ? std::string_view() : row->second;
}

std::string forSex(std::string_view path, bool isMale) {
  std::string st(path);
  std::ranges::replace(st, '%', isMale ? 'm' : 'f');
  return st;
}

bool fListed(std::string_view list, std::string_view location) {
  // The blanks around the code make it match whole codes only, so that a part of a code, such as
  // "bel", is not found in " bell belb ".
  return !list.empty() && HelperString::contains(list, text(' ', location, ' '));
}

}  // namespace clothingHelper_cpp

bool ClothingHelper::compareLocations(std::string_view a, std::string_view b) {
  using namespace clothingHelper_cpp;
  // "all" works the other way round from the table: it excludes every place except those in its
  // list.
  auto fExcludes = [](std::string_view a, std::string_view b) {
    return a == "all" ? !fListed(kLocationsOkWithAll, b) : fListed(lookUp(kBodyLocationMap, a), b);
  };
  // Two items at one place conflict unless the place is stackable, so "misc" goes with "misc" but
  // "top" not with "top". For different places both directions are tried: "top" against "full"
  // finds nothing, then "full" against "top" finds the conflict.
  return a == b ? !isLocationStackable(a) : fExcludes(a, b) || fExcludes(b, a);
}

int ClothingHelper::getStackableLimit(std::string_view location) {
  // A limit above 1 is also what makes compareLocations accept two items at the same place.
  return location == "potg" || location == "ta01" ? 3 : location == "hdec" || location == "misc" ? 8 : 1;
}

bool ClothingHelper::isOptionalLocation(std::string_view location) {
  // Conflicts count as well as the places themselves. "full" is not optional because it excludes
  // "top", whereas "shoe" conflicts with none of these places and is optional.
  auto fMatches = [&](std::string_view other) { return compareLocations(location, other); };
  return std::ranges::none_of(kMustWear, fMatches) && std::ranges::none_of(kFace, fMatches);
}

bool ClothingHelper::isVehicleLocation(std::string_view location) {
  return clothingHelper_cpp::fListed(clothingHelper_cpp::kVehicleLocations, location);
}

bool ClothingHelper::isVehicleURL(std::string_view url) {
  return HelperString::contains(url, "vehicles");
}

bool ClothingHelper::isSkin(std::string_view url, std::string_view location) {
  // Both the folder and the place must fit, so an item from a face folder at another place is no
  // skin.
  return (HelperString::contains(url, "/bodies/") || HelperString::contains(url, "/faces/")) &&
         clothingHelper_cpp::fListed(clothingHelper_cpp::kSkinLocations, location);
}

std::string ClothingHelper::getDefaultUnderwearURL(bool isMale, std::string_view location) {
  using namespace clothingHelper_cpp;
  // Both tables have a row for each place in `kMustWear`, so none of those comes back empty in
  // either world.
  return forSex(lookUp(Kworld::current() == Kworld::Corvella ? kZVUnderwear : kNMUnderwear, location), isMale);
}

std::string ClothingHelper::getSkinDeepURL(bool isMale, std::string_view location) {
  using namespace clothingHelper_cpp;
  return forSex(lookUp(kSkinDeep, location), isMale);
}

std::string ClothingHelper::getDefaultFaceURL(bool isMale, std::string_view location) {
  using namespace clothingHelper_cpp;
  return forSex(lookUp(kDefaultFace, location), isMale);
}

bool ClothingHelper::isUnderwearURL(std::string_view url) {
  using namespace clothingHelper_cpp;
  // Tries both sexes and the tables of both worlds, so the answer doesn't depend on the current
  // world. Skin-deep items are not included.
  auto fIs = [&](const Row& row) {
    return HelperString::contains(url, forSex(row.second, false)) ||
           HelperString::contains(url, forSex(row.second, true));
  };
  return std::ranges::any_of(kZVUnderwear, fIs) || std::ranges::any_of(kNMUnderwear, fIs);
}

std::string ClothingHelper::getNPCMarkerURL(bool isMale, NPCMarker marker) {
  // The marker's number ends the path: kHelp for a man gives "i/avatars/items/npc_markers/mnpc2".
  return text("i/avatars/items/npc_markers/", isMale ? "m" : "f", "npc", int(marker));
}

bool ClothingHelper::isNPCMarker(std::string_view url) {
  // Settles most addresses with one search, before the four possible paths are built.
  if (!HelperString::contains(url, "npc_markers")) return false;
  for (bool isMale : {false, true})
    for (NPCMarker marker : {kQuest, kHelp})
      if (HelperString::contains(url, getNPCMarkerURL(isMale, marker))) return true;
  return false;
}

std::string ClothingHelper::getHeadType(std::string_view url) {
  for (std::string_view stKey : {"/mhead", "/fhead"})
    if (std::size_t ich = url.rfind(stKey); ich != url.npos) return std::string(url.substr(ich + stKey.size()));
  return {};
}

std::string ClothingHelper::getBeardBaseURL(std::string_view url) {
  std::size_t ich = url.rfind("/beard");
  if (ich == url.npos) throw Error("invalid beard url ", url);
  // The search starts behind the slash of "/beard", so it finds the end of that folder's name:
  // "x/beard001/003" gives "x/beard001". Without a further slash, `find` returns npos and the
  // whole address is the base.
  return std::string(url.substr(0, url.find('/', ich + 1)));
}

std::string ClothingHelper::getBeardType(std::string_view url) {
  // The 1 skips the slash after the base. An address that ends with the base has no such slash,
  // and `min` then keeps substr within the text, which gives an empty type.
  return std::string(url.substr(std::min(getBeardBaseURL(url).size() + 1, url.size())));
}

std::string ClothingHelper::buildBeardURL(std::string_view url, std::string_view headtype) {
  // Puts the beard on another head by replacing what follows the base: "x/beard001/003" with head
  // type "005" gives "x/beard001/005".
  return text(getBeardBaseURL(url), "/", HelperString::padLeft(headtype, 3));
}

bool ClothingHelper::isColorVariation(std::string_view url1, std::string_view url2) {
  std::size_t ich = url1.rfind('/');
  // The positions must be equal too, because an address without a slash is compared whole: "a/b"
  // and "a" would otherwise seem to share the folder "a". An address counts as a variation of
  // itself. Items in the folder excluded below never match.
  return ich != url1.npos && url1.substr(0, ich) == url2.substr(0, url2.rfind('/')) && ich == url2.rfind('/') &&
         !HelperString::contains(url1, "monthly/2009_08");
}

}  // namespace avatar
