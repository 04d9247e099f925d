/*
 * Hands out what a player wears as two lists that stay current: the loaded list and a filtered
 * view of it. Putting on or taking off changes the item's status and the owner's cached list at
 * once and raises m_fNeedToSyncWithServer, without a request. CacheInventory does the sending and
 * resets that flag, and keepChanges uses its record of unsent changes to correct a list of the
 * signed-in player after loading.
 */
#include "server/server_objects/item_interface/CacheClothing.h"

#include "server/server_objects/Filtered.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/item_interface/SreqItems.h"

namespace server {

Ref<Cancellable> CacheClothing::getItemsWorn(Autocleaner* autocleaner, const Player* player,
                                             bool fForceLatestFromServer,
                                             const Callback<void(MvectorItem_RO*, MvectorItem_RO*)>& functionCallback) {
  Ref<ServerList<Item>> rgitem = m_mp_userid_rgitem.getValue(player->userid());
  Ref<MvectorItem> rgitemClothesOnly = m_mp_userid_rgitemClothesOnly.getValue(player->userid());
  if (!rgitem) rgitem = make<ServerList<Item>>();
  if (!rgitemClothesOnly) {
    rgitemClothesOnly = make<Filtered<Item>>(rgitem, [](const Item& item) {
      return item.def->kitemcat != Kitemcat::Skin && item.def->kitemtype != Kitemtype::Underwear;
    });
  }
  m_mp_userid_rgitem.setValue(player->userid(), rgitem);
  m_mp_userid_rgitemClothesOnly.setValue(player->userid(), rgitemClothesOnly);

  using Reply = CancellableCallback<MvectorItem_RO*, MvectorItem_RO*>;
  auto reply = make<Reply>(autocleaner, functionCallback);
  auto onWorn = [](Reply* reply, int32_t userid, MvectorItem* rgitem, MvectorItem* rgitemClothesOnly) {
    // CacheInventory has only the signed-in player's items, so other players' lists are passed on
    // as they came.
    if (userid == Pcache::useridMe()) keepChanges(rgitem);
    reply->doCallback(rgitem, rgitemClothesOnly);
  };
  rgitem->get(nullptr, {reply.get(), onWorn, player->userid(), rgitem, rgitemClothesOnly}, fForceLatestFromServer,
              SreqClothes(player, true), &SretvalClothes::rgitem);
  return reply;
}

// The server's list may lack what it hasn't been told of yet.
void CacheClothing::keepChanges(MvectorItem* rgitem) {
  for (Item* item : CacheInventory::instance()->rgitemChanged()) {
    bool fWorn = item->kitemstatus() == Kitemstatus::Worn;
    // An item taken off but still in the server's list has fWorn false and fContains true, so it
    // is removed. Where the two agree nothing happens, which avoids a double entry.
    if (fWorn != rgitem->fContains(item)) fWorn ? void(rgitem->push(item)) : void(rgitem->remove(item));
  }
}

void CacheClothing::notifyWearItem(Item* item) {
  if (s_cpreview || item->kitemstatus() != Kitemstatus::Carried) return;
  m_fNeedToSyncWithServer = true;
  item->kitemstatus_(Kitemstatus::Worn);
  // Without a cached list there is nothing to patch; for the signed-in player, keepChanges makes
  // up for it after loading.
  if (Ref<MvectorItem> rgitem = m_mp_userid_rgitem.getValue(item->useridOwner)) rgitem->push(item);
}

void CacheClothing::notifyCarryItem(Item* item) {
  if (s_cpreview || item->kitemstatus() != Kitemstatus::Worn) return;
  m_fNeedToSyncWithServer = true;
  item->kitemstatus_(Kitemstatus::Carried);
  if (Ref<MvectorItem> rgitem = m_mp_userid_rgitem.getValue(item->useridOwner)) rgitem->remove(item);
}

void CacheClothing::notifyCarryItemByItemId(int32_t itemid) {
  Ref<MvectorItem> rgitem = m_mp_userid_rgitem.getValue(Pcache::useridMe());
  if (!rgitem) return;
  // The clone holds references, so the item stays alive while notifyCarryItem removes it from the
  // list.
  for (Item* item : rgitem->vectorClone()) {
    if (item->def->itemid == itemid && item->kitemstatus() == Kitemstatus::Worn) return notifyCarryItem(item);
  }
}

}  // namespace server
