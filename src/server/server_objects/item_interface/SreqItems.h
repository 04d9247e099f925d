#pragma once

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/item_interface/Item.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace server {

// The item that stands for any gift in its receiver's profile.
constexpr int32_t kItemidGiftRecord = 2026496;

// The signed-in player's items.
struct SretvalInventory : Sretval {
  std::vector<Ref<Item>> rgitem = HelperItem::parseRgItem(Pcache::useridMe(), msgbody);
};
struct SreqInventory : SreqInfo<MsgTag::kTagMessageInventory, SretvalInventory> {
  SreqInventory() {
    msg.addInteger(Tag::kTagUser, Pcache::useridMe());
    msg.addBoolean(Tag::kDBMarketPrices, false);
    msg.addBoolean(Tag::kDBStatPoints, false);
    msg.addString(Tag::kTagFields, "all");
  }
};
struct SreqSpecificItemInventory : SreqInfo<MsgTag::kTagMessageSpecificItemInventory, SretvalInventory> {
  explicit SreqSpecificItemInventory(const std::vector<int32_t>& rgrank) {
    for (int32_t rank : rgrank) msg.createChild(Tag::kDBItems).addInteger(Tag::kDBRank, rank);
  }
};

// Adds a row that names one of a player's items.
inline MessageBody addItemChild(MessageBody& msgbody, int32_t itemid, int32_t rank, Tag tag = Tag::kDBItems) {
  MessageBody child = msgbody.createChild(tag);
  child.addInteger(Tag::kDBItemID, itemid);
  child.addInteger(Tag::kDBRank, rank);
  return child;
}

struct SretvalSellItems : Sretval {
  Kserror kserror = msgbody.getKserror();
  MessageBody row = msgbody.getChildByTag(Tag::kDBItems);
  int32_t coin = fSuccess(kserror) && row ? row.getInteger(Tag::kTagPrice) : 0;
  // True also if an earlier request has sold the items.
  bool fSold() const;
};
struct SreqSellItems : SreqInfo<MsgTag::kTagMessageSellItems, SretvalSellItems> {
  SreqSellItems(int32_t itemid, int32_t rank) {
    msg.addInteger(Tag::kTagAction, 1);
    addItemChild(msg, itemid, rank);
  }
};

// The items that a player wears, and his colours and measures, which the avatar reads from the body itself. Items are
// created only if all their fields were requested.
struct SretvalClothes : Sretval {
  std::vector<Ref<Item>> rgitem =
      msgbodyRequest.getBoolean(Tag::kDBTotal)
          ? HelperItem::parseRgItem(msgbodyRequest.getInteger(Tag::kTagUser), msgbody, Kitemstatus::Worn)
          : std::vector<Ref<Item>>();
};
struct SreqClothes : SreqInfo<MsgTag::kTagMessageClothes, SretvalClothes> {
  explicit SreqClothes(const Player* player, bool fRequestAllFields = false) {
    msg.addInteger(Tag::kTagUser, player->userid());
    msg.addBoolean(Tag::kDBTotal, fRequestAllFields);
  }
};

// A player in the room has changed his clothes. The body has the same fields as `SretvalClothes`.
struct ServerpushChangedClothes : Serverpush<MsgTag::kTagMessageChangedClothes> {
  int32_t userid = msgbody.getInteger(Tag::kTagUser);
};

}  // namespace server
