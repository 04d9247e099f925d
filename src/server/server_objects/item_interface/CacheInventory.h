#pragma once

#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"
#include "server/server_objects/item_interface/Item.h"

namespace server {

struct ServerpushGiftReceived;
struct Sretval;

// All items that the signed-in player owns. The lists are kept up to date.
class CacheInventory : public Cache<CacheInventory> {
 public:
  // Visible items are those that have a subtype and aren't emoticons.
  static Ref<Cancellable> getInventory(Autocleaner* autocleaner, bool fFilterForVisibleInventory,
                                       const ServerList<Item>::Got& functionCallback,
                                       bool fRequestLatestFromServer = false);
  static void notifyNewlyPurchasedItems(const std::vector<Ref<Item>>& rgitemPurchased);
  static void notifyItemSold(Item* item);
  // Tells the server which items were put on and taken off: all, or only those of one kind. The callback gets whether
  // it has accepted any changes.
  static void syncItemstatus(Autocleaner* autocleaner, bool fBroadcastToRoom,
                             const Callback<void(bool fChangesSent)>& functionComplete = nullptr, int32_t itemid = 0);

  CacheInventory();
  // What has been put on or taken off, while the server doesn't know that yet.
  std::vector<Ref<Item>> rgitemChanged() const;

 private:
  using Synced = CancellableCallback<bool>;

  void onGift(const ServerpushGiftReceived& serverpush);
  void sendStatuses(Synced* reply, bool fBroadcastToRoom, int32_t itemid);
  void onStatusesTaken(Synced* reply, const std::vector<Ref<Item>>& rgitem, const Sretval& sretval);

  const Ref<ServerList<Item>> m_rgitem;
  const Ref<MvectorItem> m_rgitemVisible;
};

}  // namespace server
