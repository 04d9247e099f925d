#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Namespaces.h"

namespace platform {
class Json;
}

namespace app {

// The menus of food, as "config/charm_gifts.json" has them. What is wrong with the file is reported, and passed over.
class HelperFoodItemids {
 public:
  // In safe mode an entry's harmless twin takes its place.
  HelperFoodItemids(const platform::Json& json, bool fSafeMode);

  // The regular food and then the elite food, each once. What a place or theme lacks comes from the menu of place 0.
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
