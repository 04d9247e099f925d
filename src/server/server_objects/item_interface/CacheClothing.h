#pragma once

#include "core/data_structures/DictionaryCache.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"
#include "server/server_objects/item_interface/Item.h"

namespace server {

class Player;

// The clothes that players wear. They are cached for the last five players, and for those whose lists somebody holds.
class CacheClothing : public Cache<CacheClothing> {
 public:
  // The callback's second list has no skin and underwear. Both lists follow the functions below.
  Ref<Cancellable> getItemsWorn(
      Autocleaner* autocleaner, const Player* player, bool fForceLatestFromServer,
      const Callback<void(MvectorItem_RO* rgitem, MvectorItem_RO* rgitemClothesOnly)>& functionCallback);

  // Each of these does nothing unless the item is in the right state: carried or worn. `CacheInventory::syncItemstatus`
  // tells the server.
  void notifyWearItem(Item* item);
  void notifyCarryItem(Item* item);
  // Takes off the first item of that kind which the signed-in player wears.
  void notifyCarryItemByItemId(int32_t itemid);
  // While an object of this class exists, the avatar only tries clothes on, and the three functions above do nothing.
  struct Preview {
    Preview() { ++s_cpreview; }
    ~Preview() { --s_cpreview; }
    Preview(const Preview&) = delete;
  };
  bool fNeedToSyncWithServer() const { return m_fNeedToSyncWithServer; }

 private:
  friend class CacheInventory;

  static void keepChanges(MvectorItem* rgitem);

  DictionaryCache<int32_t, ServerList<Item>> m_mp_userid_rgitem{5};
  DictionaryCache<int32_t, MvectorItem> m_mp_userid_rgitemClothesOnly{5};
  bool m_fNeedToSyncWithServer = false;
  inline static int s_cpreview = 0;
};

}  // namespace server
