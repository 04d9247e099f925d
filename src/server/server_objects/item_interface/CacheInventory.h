#pragma once

#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"
#include "server/server_objects/item_interface/Item.h"

namespace server {

struct Sretval;

// All that the signed-in player owns. The lists stay current.
class CacheInventory : public Cache<CacheInventory> {
 public:
  // Visible is what has a subtype and is no emoticon.
  static Ref<Cancellable> getInventory(Autocleaner* autocleaner, bool fFilterForVisibleInventory,
                                       const ServerList<Item>::Got& functionCallback,
                                       bool fRequestLatestFromServer = false);
  static void notifyNewlyPurchasedItems(const std::vector<Ref<Item>>& rgitemPurchased);
  static void notifyItemSold(Item* item);
  // Tells the server what has been put on and taken off. The callback hears whether it has taken any changes.
  static void syncItemstatus(Autocleaner* autocleaner, bool fBroadcastToRoom,
                             const Callback<void(bool fChangesSent)>& functionComplete = nullptr);

  CacheInventory();

 private:
  using Synced = CancellableCallback<bool>;

  void sendStatuses(Synced* reply, bool fBroadcastToRoom);
  void onStatusesTaken(Synced* reply, const std::vector<Ref<Item>>& rgitem, const Sretval& sretval);
  std::vector<Ref<Item>> rgitemChanged() const;

  const Ref<ServerList<Item>> m_rgitem;
  const Ref<MvectorItem> m_rgitemVisible;
};

}  // namespace server
