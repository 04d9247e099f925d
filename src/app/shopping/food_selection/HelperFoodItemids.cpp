/*
 * Turns the names in the menu file into item ids and answers which items a place or party theme
 * sells. The constructor must read the identities first, since the menus refer to items by name,
 * and places before themes, since both fall back on the menu of place 0. Afterwards the lookups
 * only read the maps.
 */
#include "app/shopping/food_selection/HelperFoodItemids.h"

#include <algorithm>
#include <set>

#include "core/debugging/Output.h"
#include "platform/formats/Json.h"

namespace app {

using platform::Json;

HelperFoodItemids::HelperFoodItemids(const Json& json, bool fSafeMode) : m_fSafeMode(fSafeMode) {
  Json favors = json["party_favors"];
  std::set<int32_t> rgitemidSeen;
  for (const Json& identity : favors["identities"].elements()) {
    std::string name = identity["name"].text();
    int32_t itemid = identity["itemid"].whole();
    Assert::check(m_mp_name_itemid.insert_or_assign(name, itemid).second,
                  "Error parsing charm_gifts.json: Name defined multiple times: ", name);
    Assert::check(rgitemidSeen.insert(itemid).second,
                  "Error parsing charm_gifts.json: Itemid defined multiple times: ", itemid);
  }
  for (const Json& listed : favors["food_menus_by_place"].elements()) {
    Menu menu{readList(listed["regular"]), readList(listed["elite"])};
    for (const Json& place : listed["places"].elements())
      addMenu(m_mp_placeid_menu, place["placeid"].whole(), menu, "Placeid has charms defined multiple times: ");
  }
  // `try_emplace` does two jobs: it tells whether place 0 was listed, and if not it adds an empty
  // menu. Without that entry `at(0)` in `choose` would throw.
  Assert::check(m_mp_placeid_menu.try_emplace(0).second == false, "Missing charms for default room (placeid = 0)");
  for (const Json& listed : favors["food_menus_by_partyset"].elements()) {
    addMenu(m_mp_partyset_menu, listed["partyset_id"].whole(), {readList(listed["regular"]), readList(listed["elite"])},
            "Duplicate entry for partyset id: ");
  }
}

// An unknown name yields 0, and entries with 0 are left out below. The rest keep the order of the
// file.
std::vector<int32_t> HelperFoodItemids::readList(const Json& list) const {
  auto itemidOf = [&](const std::string& name) {
    auto found = m_mp_name_itemid.find(name);
    Assert::check(found != m_mp_name_itemid.end(), "Cannot find itemid for charm name: ", name);
    return found != m_mp_name_itemid.end() ? found->second : 0;
  };
  std::vector<int32_t> rgitemid;
  for (const Json& entry : list.elements()) {
    // The twin is looked up in either mode, so an unknown one is reported even when it isn't used.
    // With beer as 1 and its twin soda as 2, safe mode lists 2 and normal mode 1.
    int32_t itemid = itemidOf(entry["name"].text()),
            itemidSafe = entry.has("safe") ? itemidOf(entry["safe"].text()) : 0;
    if (m_fSafeMode && itemidSafe > 0) itemid = itemidSafe;
    if (itemid > 0) rgitemid.push_back(itemid);
  }
  return rgitemid;
}

void HelperFoodItemids::addMenu(Menus& menus, int32_t id, const Menu& menu, const char* stTwice) {
  Assert::check(!menus.contains(id), stTwice, id);
  menus[id].rgitemidRegular = menu.rgitemidRegular;
  if (!menu.rgitemidElite.empty()) menus[id].rgitemidElite = menu.rgitemidElite;
}

std::vector<int32_t> HelperFoodItemids::choose(const Menus& menus, int32_t id) const {
  // An unlisted id gets the whole default menu. For a listed one only an empty elite list is
  // replaced; an empty regular list stays empty.
  const Menu &menuDefault = m_mp_placeid_menu.at(0), &menu = menus.contains(id) ? menus.at(id) : menuDefault;
  std::vector<int32_t> rgitemid;
  for (const auto* list :
       {&menu.rgitemidRegular, menu.rgitemidElite.empty() ? &menuDefault.rgitemidElite : &menu.rgitemidElite}) {
    for (int32_t itemid : *list) {
      // Keeps the first occurrence, so regular {1, 2} and elite {2, 4} give {1, 2, 4}.
      if (!std::ranges::count(rgitemid, itemid)) rgitemid.push_back(itemid);
    }
  }
  return rgitemid;
}

}  // namespace app
