#include "standin/items/Gifts.h"
#include "standin/Days.h"

#include "standin/Feature.h"
#include "standin/friends/Friends.h"
#include "standin/items/ItemTable.h"
#include "standin/players/Language.h"
#include "standin/players/Profile.h"
#include "standin/players/Residents.h"
#include "standin/profile/Mail.h"

namespace standin {

namespace gifts_cpp {

struct Gift {
  int32_t useridGiver = 0, itemid = 0;
  Date date;
  STORED(useridGiver, itemid, date)
};

// The gifts that a player has received, the oldest first. That one has rank 1.
struct Gifts {
  explicit Gifts(Player& player);
  std::vector<Gift> gifts;
  STORED_AS("gifts gifts", gifts)
};

// A resident starts with a few gifts from others, and the richest one with many.
Gifts::Gifts(Player& player) {
  using namespace residents;
  if (player.userid < kFirst || player.userid > kLast) return;
  std::vector<int32_t> rgitemid;
  for (const ItemRow& row : itemTable()) {
    if (row.type == "gi") rgitemid.push_back(row.itemid);
  }
  for (int32_t cleft = player.userid == kElite ? 150 : player.userid * 7 % 16; cleft > 0; --cleft) {
    Date date{player.world.date().milliseconds - cleft * kDay};
    gifts.push_back({neighbourOf(player.userid, cleft), rgitemid[(player.userid + 7 * cleft) % rgitemid.size()], date});
  }
}

void gifts(Call& call) {
  Player* player = call.world.find(call.request.getInteger(Tag::kTagUser));
  if (!player) return call.refuse(Kserror::WrongUser);
  if (!fMaySeeProfile(call.player, *player)) return call.refuse(Kserror::InsufficientPrivilege);
  const std::vector<Gift>& gifts = player->state<Gifts>().gifts;
  int32_t rankAsked = call.request.getInteger(Tag::kDBRank), cleft = call.request.getInteger(Tag::kTagMax);
  call.answer.addInteger(Tag::kDBTotal, int32_t(gifts.size()));
  for (int32_t rank = int32_t(gifts.size()); rank > 0 && cleft > 0; --rank) {
    const Gift& gift = gifts[rank - 1];
    const ItemRow* row = findRow(gift.itemid);
    if (!row || (rankAsked >= 0 && rank != rankAsked)) continue;
    --cleft;
    MessageBody body = call.answer.createChild(Tag::kDBItems);
    body.addInteger(Tag::kDBGift, gift.useridGiver);
    body.addString(Tag::kDBPlayerName, call.world.player(gift.useridGiver).state<Profile>().name);
    body.addInteger(Tag::kDBRank, rank);
    body.addDate(Tag::kDBAdded, gift.date);
    body.addInteger(Tag::kDBItemID, kItemidGiftRecord);
    body.addInteger(Tag::kDBState, gift.itemid);
    body.addString(Tag::kDBItemURL, row->url);
  }
}

const Feature feature{info(MsgTag::kTagMessageGifts, &gifts)};

}  // namespace gifts_cpp

int32_t recordGift(Player& giver, Player& receiver, int32_t itemid) {
  auto& gifts = receiver.state<gifts_cpp::Gifts>().gifts;
  gifts.push_back({giver.userid, itemid, giver.world.date()});
  return int32_t(gifts.size());
}

void tellOfGift(Player& giver, Player& receiver, const ItemRow& row) {
  sendMail(receiver, {"gift", {giver.state<Profile>().name, say(receiver, row.stkeyName())}});
}

Message giftReceived(GiftKind kind, Player& giver, std::span<const OwnedItem> items) {
  Message msg = Message::makeMessage(MsgTag::kTagMessageGiftReceived);
  writeNameTag(giver, msg);
  msg.addInteger(Tag::kTagType, int32_t(kind));
  for (const OwnedItem& item : items) {
    MessageBody body = msg.createChild(Tag::kTagItem);
    body.addInteger(Tag::kDBItemID, item.itemid);
    body.addInteger(Tag::kDBRank, item.rank);
    body.addString(Tag::kDBItemURL, findRow(item.itemid)->url);
    body.addInteger(Tag::kDBCount, item.count);
  }
  return msg;
}

}  // namespace standin
