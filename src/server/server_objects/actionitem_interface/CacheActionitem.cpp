#include "server/server_objects/actionitem_interface/CacheActionitem.h"

#include <numeric>

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/Live.h"
#include "server/server_objects/item_interface/CacheDefItem.h"

namespace server {

struct SretvalAnimations : Sretval {
  std::vector<Ref<Actionitem>> rgactionitem = readChildren(msgbody, Tag::kDBItems, [](const MessageBody& child) {
    Ref<DefItem> def = HelperDefItem::parseDefItem(child);
    return Live<int32_t, Actionitem>::findOrMake(def->itemid, def, true);
  });
};
struct SreqAnimations : SreqInfo<MsgTag::kTagMessageAnimations, SretvalAnimations> {
  explicit SreqAnimations(int32_t userid) {
    msg.addInteger(Tag::kTagUser, userid);
    msg.addString(Tag::kTagFields, "animation");
  }
};

struct SreqGetStackables : SreqInfo<MsgTag::kTagMessageGetStackables, Sretval> {};

void ActionitemStack::notifyPurchase(int32_t itemid, int32_t count) {
  if (Ref<ActionitemStack> stack = Live<int32_t, ActionitemStack>::find(itemid)) stack->count_(stack->count() + count);
}

Ref<Cancellable> CacheActionitem::getDancemoves(Autocleaner* autocleaner, int32_t userid, const Got& functionCallback,
                                                bool fGetLatestFromServer) {
  Ref<ServerList<Actionitem>> rgactionitem = m_mp_userid_rgactionitemDancemove.getValue(userid);
  if (!rgactionitem) m_mp_userid_rgactionitemDancemove.setValue(userid, rgactionitem = make<ServerList<Actionitem>>());
  return rgactionitem->get(autocleaner, functionCallback, fGetLatestFromServer, SreqAnimations(userid),
                           &SretvalAnimations::rgactionitem);
}

Ref<Cancellable> CacheActionitem::getEmoticons(Autocleaner* autocleaner, const Got& functionCallback,
                                               bool fGetLatestFromServer) {
  auto reply = make<Reply>(autocleaner, functionCallback);
  if (m_rgactionitemEmoticon->length() == 0) {
    std::vector<int32_t> rgitemid(citemEmoticon);
    std::iota(rgitemid.begin(), rgitemid.end(), itemidEmoticonFirst);
    CacheDefItem::getList(this, rgitemid, {this, &CacheActionitem::onDefs, reply});
  } else if (fGetLatestFromServer || !m_rgactionitemEmoticon->fLoaded()) {
    askForCounts(reply);
  } else {
    reply->doCallbackNextFrame(m_rgactionitemEmoticon);
  }
  return reply;
}

void CacheActionitem::onDefs(Reply* reply, MvectorDefItem_RO* rgdef) {
  if (!fListLoaded(rgdef)) return reply->doCallback(m_rgactionitemEmoticon);
  std::vector<Ref<Actionitem>> rgstack;
  for (DefItem* def : *rgdef) rgstack.push_back(Live<int32_t, ActionitemStack>::findOrMake(def->itemid, def));
  m_rgactionitemEmoticon->replaceAll(rgstack, true);
  askForCounts(reply);
}

void CacheActionitem::askForCounts(Reply* reply) {
  SreqGetStackables().send(this, {this, &CacheActionitem::onCounts, reply},
                           {reply, &Reply::doCallback, m_rgactionitemEmoticon});
}

void CacheActionitem::onCounts(Reply* reply, const Sretval& sretval) {
  for (const MessageBody& child : sretval.msgbody.getChildren()) {
    int32_t itemid = child.getInteger(Tag::kDBItemID);
    if (Ref<ActionitemStack> stack = Live<int32_t, ActionitemStack>::find(itemid)) {
      stack->count_(child.getInteger(Tag::kDBCount));
    } else {
      Output::error(this, "Cannot find item def for emoticon itemid = ", itemid);
    }
  }
  if (!fRefused(sretval.msgbody)) m_rgactionitemEmoticon->load(m_rgactionitemEmoticon->vectorClone());
  reply->doCallback(m_rgactionitemEmoticon);
}

}  // namespace server
