#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Namespaces.h"

namespace platform {
class Json;
}

namespace app {

// The menus of food, read from "config/charm_gifts.json". Faulty entries of the file are reported and skipped.
class HelperFoodItemids {
 public:
  // In safe mode an item's harmless twin takes its place.
  HelperFoodItemids(const platform::Json& json, bool fSafeMode);

  // The regular food of a place and then its elite food, each item once. What the place lacks comes from the menu of
  // place 0.
  std::vector<int32_t> rgitemidForPlace(int32_t placeid) const { return choose(m_mp_placeid_menu, placeid); }
  std::vector<int32_t> rgitemidForPartyset(int32_t dbvalueKpartyset) const {
    return choose(m_mp_partyset_menu, dbvalueKpartyset);
  }

 private:
  struct Menu {
    std::vector<int32_t> rgitemidRegular, rgitemidElite;
  };
  using Menus = std::map<int32_t, Menu>;

  std::vector<int32_t> readList(const platform::Json& list) const;
  void addMenu(Menus& menus, int32_t id, const Menu& menu, const char* stTwice);
  std::vector<int32_t> choose(const Menus& menus, int32_t id) const;

  const bool m_fSafeMode;
  std::map<std::string, int32_t> m_mp_name_itemid;
  Menus m_mp_placeid_menu, m_mp_partyset_menu;
};

}  // namespace app
