#pragma once

#include "server/charm_interface/Charm.h"
#include "server/server_objects/item_interface/SreqItems.h"
#include "server/server_objects/readChildren.h"

namespace server {

// Requests charms. The answer has their records and, if all were requested, kDBCount: how many the player owns.
struct SreqGetTotems : SreqInfo<MsgTag::kTagMessageGetTotems, Sretval> {
  // With `fGroupCharms`, the server first joins loose food into stacks.
  SreqGetTotems(bool fNotJustEquipped, bool fRequestAllFood, bool fGroupCharms) {
    msg.addInteger(Tag::kDBUserId, Pcache::useridMe());
    msg.addBoolean(Tag::kTagAll, fNotJustEquipped);
    msg.addBoolean(Tag::kTagMax, fRequestAllFood);
    if (fGroupCharms) msg.addBoolean(Tag::kDBGroups, true);
  }
  SreqGetTotems& only(int32_t itemid, int32_t rank) { return addItemChild(msg, itemid, rank), *this; }
};

// Splits a stack. The answer has the record of the new one.
struct SreqGroupCharms : SreqInfo<MsgTag::kTagMessageGroupCharms, Sretval> {
  static constexpr int32_t KactionCreateNew = 3;

  SreqGroupCharms(const Charm* charm, int32_t stackcharmStaying, int32_t stackcharmMoved) {
    msg.addInteger(Tag::kDBAction, KactionCreateNew);
    MessageBody source = addItemChild(msg, charm->def()->itemid, charm->rank, Tag::kDBFrom);
    source.addInteger(Tag::kDBTotal, stackcharmStaying);
    source.addInteger(Tag::kDBCount, stackcharmMoved);
  }
};

// Cracks or revives a charm. The answer's kDBCoins is the crack bonus or the hatch bonus.
struct SreqManageTotem : SreqInfo<MsgTag::kTagMessageManageTotem, Sretval> {
  static constexpr int32_t KactionClaimCrackBonus = 1, KactionRevive = 2;

  explicit SreqManageTotem(const Charm* charm, const Revive* revive = nullptr) {
    msg.addInteger(Tag::kDBItemID, charm->def()->itemid);
    msg.addInteger(Tag::kDBRank, charm->rank);
    msg.addInteger(Tag::kTagAction, revive ? KactionRevive : KactionClaimCrackBonus);
    if (!revive) return;
    msg.addInteger(Tag::kDBGems, revive->gemCost);
    msg.addInteger(Tag::kDBUpgrade, revive->itemid);
  }
};

// Sets all the charms that are worn, in the order of their slots.
struct SreqSetActiveTotems : SreqInfo<MsgTag::kTagMessageSetActiveTotems, Sretval> {
  explicit SreqSetActiveTotems(const std::vector<Ref<Charm>>& rgcharm) {
    for (const Charm* charm : rgcharm) addItemChild(msg, charm->def()->itemid, charm->rank);
  }
};

struct SretvalCharmAutoEquip : Sretval {
  int32_t stackcharmMax = msgbody.getInteger(Tag::kDBMaximum), stackcharmDefault = msgbody.getInteger(Tag::kDBCount);
  std::vector<int32_t> rgitemidDoNotAutoEquip =
      readChildren(msgbody, Tag::kDBItems, [](const MessageBody& child) { return child.getInteger(Tag::kDBItemID); });
};
struct SreqCharmAutoEquip : SreqInfo<MsgTag::kTagMessageCharmAutoEquip, SretvalCharmAutoEquip> {};

struct ServerpushTotemReward : Serverpush<MsgTag::kTagMessageTotemReward> {
  std::vector<Charmpayout> rgcharmpayout = readChildren(msgbody, Tag::kDBItems, [](const MessageBody& child) {
    return Charmpayout{child.getInteger(Tag::kDBRank), child.getLong(Tag::kDBLongCoins).toNumber(),
                       child.getInteger(Tag::kDBValue), child.getInteger(Tag::kDBCount),
                       child.getBoolean(Tag::kTagTake)};
  });
};

}  // namespace server
