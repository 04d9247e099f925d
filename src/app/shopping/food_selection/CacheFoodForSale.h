#pragma once

#include <optional>

#include "app/shopping/food_selection/HelperFoodItemids.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"
#include "server/server_objects/item_interface/CacheDefItem.h"

namespace server {
class PlayerFull;
}

namespace app {

class DefPlace;

// The boxes of food that are sold in a place; in a suite, those of its owner's party theme.
class CacheFoodForSale : public Cache<CacheFoodForSale> {
 public:
  using Got = Callback<void(MvectorDefItem_RO* rgdef)>;

  // Gets the food of the room where the player is. The list is shared, and follows the room that was asked about last.
  Ref<Cancellable> getFoodForCurrentPlace(Autocleaner* autocleaner, bool fIncludeEliteFood,
                                          const Got& functionCallback);
  Ref<Cancellable> getFoodForPlace(Autocleaner* autocleaner, const DefPlace* defPlace, int32_t useridOwner,
                                   bool fIncludeEliteFood, const Got& functionCallback);

 private:
  struct Request;

  void onFile(Request* request, const platform::Json& json);
  void findMenu(Request* request);
  void onOwner(Request* request, PlayerFull* owner);
  void fetch(Request* request, const std::vector<int32_t>& rgitemid);
  void onDefs(Request* request, MvectorDefItem_RO* rgdef);

  std::optional<HelperFoodItemids> m_menus;
  const Ref<ServerList<DefItemShop>> m_rgdefAll = make<ServerList<DefItemShop>>(),
                                     m_rgdefRegular = make<ServerList<DefItemShop>>();
};

}  // namespace app
