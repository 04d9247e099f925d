#pragma once

#include "core/data_structures/DictionaryCache.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"
#include "server/server_objects/item_interface/Item.h"

namespace server {

class Player;

// What players wear: of the last five who were asked about, and of those whose lists somebody holds.
class CacheClothing : public Cache<CacheClothing> {
 public:
  // The second list is without skin and underwear. Both follow what is put on and taken off here.
  Ref<Cancellable> getItemsWorn(
      Autocleaner* autocleaner, const Player* player, bool fForceLatestFromServer,
      const Callback<void(MvectorItem_RO* rgitem, MvectorItem_RO* rgitemClothesOnly)>& functionCallback);

  // Each does nothing unless the item is carried, or worn. The server hears of it by `CacheInventory::syncItemstatus`.
  void notifyWearItem(Item* item);
  void notifyCarryItem(Item* item);
  // The first of that kind which the signed-in player wears.
  void notifyCarryItemByItemId(int32_t itemid);
  // While one lives, what an avatar puts on and takes off is only for show, and those three do nothing.
  struct Preview {
    Preview() { ++s_cpreview; }
    ~Preview() { --s_cpreview; }
    Preview(const Preview&) = delete;
  };
  bool fNeedToSyncWithServer() const { return m_fNeedToSyncWithServer; }

 private:
  friend class CacheInventory;

  DictionaryCache<int32_t, ServerList<Item>> m_mp_userid_rgitem{5};
  DictionaryCache<int32_t, MvectorItem> m_mp_userid_rgitemClothesOnly{5};
  bool m_fNeedToSyncWithServer = false;
  inline static int s_cpreview = 0;
};

}  // namespace server
