/*
 * Sells an item through the server and turns message rows into items. Rows with the same owner and
 * rank lead to the same Item object while it is cached, so a changed status shows wherever the
 * item is held. A sale marks the item as in progress, and the answer or its absence ends that
 * state before the caller's callback runs.
 */
#include "server/server_objects/item_interface/Item.h"

#include "core/data_structures/DictionaryCache.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/item_interface/CacheDefItem.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/item_interface/SreqItems.h"

namespace server {

Item::Item(DefItemFull* def, int32_t useridOwner, int32_t rank, int32_t useridGiftedFrom,
           const Kitemstatus* kitemstatus)
    : def(def), useridOwner(useridOwner), rank(rank), useridGiftedFrom(useridGiftedFrom), m_kitemstatus(kitemstatus) {}

bool SretvalSellItems::fSold() const {
  // An item that the server had already sold counts as sold too, so that it leaves the inventory.
  return fSuccess(kserror) || kserror == Kserror::ItemAlreadySold;
}

Ref<Cancellable> Item::sell(Autocleaner* autocleaner, const Callback<void(Kserror)>& functionComplete) {
  using Reply = CancellableCallback<Kserror>;
  auto onAnswer = [](Item* item, Reply* reply, const SretvalSellItems& sretval) {
    if (sretval.coin) Pcache::playerMe()->adjustCoinBalance("Sell item", sretval.coin, 500);
    // Dispatch is held back until the statuses and fSellInProgress are set, so listeners don't see
    // a half-finished sale.
    item->pausePropertyDispatch();
    if (sretval.fSold()) {
      item->kitemstatus_(Kitemstatus::Sold);
      item->kitemstatusServer_(Kitemstatus::Sold);
      CacheInventory::notifyItemSold(item);
    }
    item->fSellInProgress_(false);
    item->resumePropertyDispatch();
    reply->doCallback(sretval.kserror);
  };
  auto onNoAnswer = [](Item* item, Reply* reply) {
    // The status stays as it was, since the sale may or may not have happened. If it did, a second
    // try can be answered with ItemAlreadySold, which fSold accepts.
    item->fSellInProgress_(false);
    reply->doCallback(Kserror::BadConnection);
  };

  Assert::check(kitemstatus() != Kitemstatus::Sold, "This item has already been sold");
  auto reply = make<Reply>(autocleaner, functionComplete);
  fSellInProgress_(true);
  SreqSellItems(def->itemid, rank).send(nullptr, {this, onAnswer, reply}, {this, onNoAnswer, reply});
  return reply;
}

Ref<Item> HelperItem::parseItem(int32_t useridOwner, const MessageBody& msgbody,
                                const Kitemstatus* kitemstatusDefault) {
  struct Items : Cache<Items> {
    DictionaryCache<std::string, Item> mp_id_item{100};
  };
  Ref<DefItemFull> def = HelperDefItem::parseDefItemShop(msgbody);
  int32_t rank = msgbody.getInteger(Tag::kDBRank);
  // The row's own status wins; the default is for rows without one.
  const Kitemstatus* kitemstatus = kitemstatusDefault && !msgbody.fHasField(Tag::kDBStatus)
                                       ? kitemstatusDefault
                                       : Kitemstatus::fromDbvalue(msgbody.getString(Tag::kDBStatus));
  std::string id = generateIdUnique(useridOwner, rank);
  Ref<Item> item = Items::instance()->mp_id_item.getValue(id);
  if (!item) {
    int32_t useridGiftedFrom = msgbody.getInteger(Tag::kDBGift, 0);
    item = make<Item>(def, useridOwner, rank, useridGiftedFrom, kitemstatus);
    Items::instance()->mp_id_item.setValue(id, item);
  }
  // For a cached item only the server's status is set here, so a change that hasn't been sent yet
  // isn't overwritten and rgitemChanged can still find it.
  item->kitemstatusServer_(kitemstatus);
  return item;
}

std::vector<Ref<Item>> HelperItem::parseRgItem(int32_t useridOwner, const MessageBody& msgbody,
                                               const Kitemstatus* kitemstatusDefault) {
  return readChildren(msgbody, Tag::kDBItems,
                      [&](const MessageBody& child) { return parseItem(useridOwner, child, kitemstatusDefault); });
}

}  // namespace server
