#pragma once

#include "core/broadcasting/Broadcast.h"
#include "server/gameserver/messages/ProtocolTypes.h"
#include "server/server_objects/item_interface/DefItem.h"

namespace server {

class MessageBody;

// Something that a player owns: one object for each owner and rank, which inventory, worn clothes and outfits share.
class Item : public BroadcastBase {
 public:
  Item(DefItemFull* def, int32_t useridOwner, int32_t rank, int32_t useridGiftedFrom, const Kitemstatus* kitemstatus);

  const Ref<DefItemFull> def;
  const int32_t useridOwner;
  const int32_t rank;
  const int32_t useridGiftedFrom;  // 0 when it was no gift

  // Changes as soon as the avatar puts it on or takes it off; nothing that the server tells undoes that.
  PROPERTY(const Kitemstatus*, kitemstatus)
  // What the server has last told or confirmed.
  PROPERTY(const Kitemstatus*, kitemstatusServer)
  PROPERTY(bool, fSellInProgress)

  // Unless the server refuses, the coins are booked and it leaves the inventory, whoever still waits for that.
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
  // "812#7"
  static std::string generateIdUnique(int32_t useridOwner, int32_t rank) { return text(useridOwner, "#", rank); }
  // Of a known item only the server's status is taken. A row without a giver is no gift; one without a status has the
  // given one.
  static Ref<Item> parseItem(int32_t useridOwner, const MessageBody& msgbody,
                             const Kitemstatus* kitemstatusDefault = nullptr);
  static std::vector<Ref<Item>> parseRgItem(int32_t useridOwner, const MessageBody& msgbody,
                                            const Kitemstatus* kitemstatusDefault = nullptr);
};

}  // namespace server
