#pragma once

#include "core/broadcasting/Broadcast.h"
#include "server/gameserver/messages/ProtocolTypes.h"
#include "server/server_objects/item_interface/DefItem.h"

namespace server {

class MessageBody;

// An item that a player owns. There is one object for each owner and rank (the item's number in the inventory), which
// inventory, worn clothes and outfits share.
class Item : public BroadcastBase {
 public:
  Item(DefItemFull* def, int32_t useridOwner, int32_t rank, int32_t useridGiftedFrom, const Kitemstatus* kitemstatus);

  const Ref<DefItemFull> def;
  const int32_t useridOwner;
  const int32_t rank;
  const int32_t useridGiftedFrom;  // 0 if it was no gift

  // Changes as soon as the avatar puts the item on or takes it off. Messages from the server don't change it.
  PROPERTY(const Kitemstatus*, kitemstatus)
  // The status that the server has last sent or confirmed.
  PROPERTY(const Kitemstatus*, kitemstatusServer)
  PROPERTY(bool, fSellInProgress)

  // Sells the item. If the server accepts, the coins are booked and the item leaves the inventory, even if the caller
  // is gone.
  Ref<Cancellable> sell(Autocleaner* autocleaner, const Callback<void(Kserror)>& functionComplete = nullptr);

 private:
  friend class HelperItem;
  friend class CacheClothing;
  friend class CacheInventory;
};

using MvectorItem = MvectorOf<Item>;
using MvectorItem_RO = MvectorOf_RO<Item>;

class HelperItem {
 public:
  // An id such as "812#7".
  static std::string generateIdUnique(int32_t useridOwner, int32_t rank) { return text(useridOwner, "#", rank); }
  // Reads an item. If it exists already, only the server's status is updated. Without a giver in the message it was no
  // gift, and without a status the given one is taken.
  static Ref<Item> parseItem(int32_t useridOwner, const MessageBody& msgbody,
                             const Kitemstatus* kitemstatusDefault = nullptr);
  static std::vector<Ref<Item>> parseRgItem(int32_t useridOwner, const MessageBody& msgbody,
                                            const Kitemstatus* kitemstatusDefault = nullptr);
};

}  // namespace server
