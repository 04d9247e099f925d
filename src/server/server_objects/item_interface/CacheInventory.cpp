/*
 * Keeps the signed-in player's items in one list with a filtered view of it, and reports changed
 * clothes to the server. An item has a current status and one that the server knows, and counts as
 * unsent while they differ. syncItemstatus gets the list first, sendStatuses sends the differing
 * items, and onStatusesTaken records what was sent as known. The flag in CacheClothing then
 * depends on what is still unsent.
 */
#include "server/server_objects/item_interface/CacheInventory.h"

#include "server/server_objects/Filtered.h"
#include "server/server_objects/gifts/ServerpushGiftReceived.h"
#include "server/server_objects/item_interface/CacheClothing.h"
#include "server/server_objects/item_interface/SreqItems.h"
#include "server/server_objects/shopping_carts/CacheCart.h"

namespace server {

struct SreqUpdateClothes : SreqInfo<MsgTag::kTagMessageUpdateClothes, Sretval> {
  SreqUpdateClothes(const std::vector<Ref<Item>>& rgitem, bool fBroadcast) {
    msg.addInteger(Tag::kTagUser, Pcache::useridMe());
    msg.addBoolean(Tag::kTagClothes, fBroadcast);
    // The order of the rows matters: onStatusesTaken matches them to the items by position.
    for (const Item* item : rgitem) {
      addItemChild(msg, item->def->itemid, item->rank).addString(Tag::kDBStatus, item->kitemstatus()->dbvalue());
    }
  }
};

// m_rgitemVisible is built on m_rgitem, so m_rgitem has to be declared first in the class.
CacheInventory::CacheInventory()
    : m_rgitem(make<ServerList<Item>>()), m_rgitemVisible(make<Filtered<Item>>(m_rgitem, [](const Item& item) {
        return !item.def->dbvalueSubtype.empty() && item.def->kitemtype != Kitemtype::Emoticon;
      })) {
  subscribeServerpush<ServerpushGiftReceived>({this, &CacheInventory::onGift});
}

Ref<Cancellable> CacheInventory::getInventory(Autocleaner* autocleaner, bool fFilterForVisibleInventory,
                                              const ServerList<Item>::Got& functionCallback,
                                              bool fRequestLatestFromServer) {
  using Reply = CancellableCallback<MvectorItem_RO*>;
  CacheInventory* cache = instance();
  auto reply = make<Reply>(autocleaner, functionCallback);
  MvectorItem_RO* rgitem = fFilterForVisibleInventory ? cache->m_rgitemVisible.get() : cache->m_rgitem.get();
  cache->m_rgitem->get(nullptr, {reply.get(), &Reply::doCallback, rgitem}, fRequestLatestFromServer, SreqInventory(),
                       &SretvalInventory::rgitem);
  return reply;
}

void CacheInventory::notifyNewlyPurchasedItems(const std::vector<Ref<Item>>& rgitemPurchased) {
  CacheCart::instance()->updateWishlist(Pcache::useridMe());
  ServerList<Item>* rgitem = instance()->m_rgitem;
  // A list that isn't loaded gets nothing pushed, since its first load asks for the inventory
  // anyway.
  if (!rgitem->fLoaded()) return;
  for (Item* item : rgitemPurchased) rgitem->push(item);
}

// Charms that were given are in a cache of their own.
void CacheInventory::onGift(const ServerpushGiftReceived& serverpush) {
  // The push has only id, rank and address of each gift, too little to make an Item, so a loaded
  // list is requested again.
  if (serverpush.ktype == ServerpushGiftReceived::KtypeGiftSent && m_rgitem->fLoaded())
    getInventory(nullptr, false, nullptr, true);
}

void CacheInventory::notifyItemSold(Item* item) {
  instance()->m_rgitem->remove(item);
}

void CacheInventory::syncItemstatus(Autocleaner* autocleaner, bool fBroadcastToRoom,
                                    const Callback<void(bool)>& functionComplete, int32_t itemid) {
  getInventory(nullptr, false,
               {instance(), &CacheInventory::sendStatuses, make<Synced>(autocleaner, functionComplete),
                fBroadcastToRoom, itemid});
}

std::vector<Ref<Item>> CacheInventory::rgitemChanged() const {
  std::vector<Ref<Item>> rgitem = m_rgitem->vectorClone();
  std::erase_if(rgitem, [](Item* item) { return item->kitemstatus() == item->kitemstatusServer(); });
  return rgitem;
}

void CacheInventory::sendStatuses(Synced* reply, bool fBroadcastToRoom, int32_t itemid) {
  std::vector<Ref<Item>> rgitem = rgitemChanged();
  if (itemid) std::erase_if(rgitem, [&](Item* item) { return item->def->itemid != itemid; });
  // An empty result for one itemid says nothing about other kinds, and one from a list that failed
  // to load says nothing at all, so the flag is cleared only when neither is the case.
  if (rgitem.empty()) {
    // There are no changes: all that was put on has been taken off again.
    if (m_rgitem->fLoaded() && !itemid) CacheClothing::instance()->m_fNeedToSyncWithServer = false;
    return reply->doCallbackNextFrame(false);
  }
  SreqUpdateClothes(rgitem, fBroadcastToRoom)
      .send(this, {this, &CacheInventory::onStatusesTaken, reply, rgitem}, {reply, &Synced::doCallback, false});
}

// Marks the statuses that were sent as known to the server. Items that have changed again since then are sent the next
// time.
void CacheInventory::onStatusesTaken(Synced* reply, const std::vector<Ref<Item>>& rgitem, const Sretval& sretval) {
  if (fRefused(sretval.msgbody)) return reply->doCallback(false);
  for (int32_t irow = 0; Item * item : rgitem) {
    // The status is taken from the request, not from the item. If an item was sent as worn and
    // taken off before the answer, kitemstatusServer becomes Worn while kitemstatus is Carried, so
    // rgitemChanged still finds it.
    item->kitemstatusServer_(
        Kitemstatus::fromDbvalue(sretval.msgbodyRequest.getChild(irow++).getString(Tag::kDBStatus)));
  }
  // All kinds are checked again here, because a sync of one itemid may leave others unsent.
  CacheClothing::instance()->m_fNeedToSyncWithServer = !rgitemChanged().empty();
  reply->doCallback(true);
}

}  // namespace server
