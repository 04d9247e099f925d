/*
 * Loads and caches the gifts that players have received. The lists are held weakly by user id,
 * while the totals lie in a map of their own and outlive them. Each successful answer renews the
 * total, whether it was asked for a list or for one gift. Receiver and rank identify a gift, so
 * repeated answers lead to the same object while it lives.
 */
#include "server/server_objects/gifts/CacheItemgift.h"

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/Live.h"
#include "server/server_objects/player_interface/Player.h"
#include "services/game_context/URLs.h"

namespace server {

// Two tags don't show what is read from them: the sender is under kDBGift and the gift's item
// under kDBState.
Itemgift::Itemgift(int32_t useridTo, const MessageBody& msgbody)
    : useridTo(useridTo),
      useridFrom(msgbody.getInteger(Tag::kDBGift)),
      nameFrom(msgbody.getString(Tag::kDBPlayerName)),
      rank(msgbody.getInteger(Tag::kDBRank)),
      dateAdded(msgbody.getDate(Tag::kDBAdded)),
      itemidInventory(msgbody.getInteger(Tag::kDBItemID)),
      itemidGift(msgbody.getInteger(Tag::kDBState)),
      urlDatabase(msgbody.getString(Tag::kDBItemURL)) {}

std::string Itemgift::urlRoot() const {
  return URLs::urlImage() + urlDatabase;
}

// Every answer has the total.
struct CacheItemgift::SretvalGifts : Sretval {
  explicit SretvalGifts(const Sretval& sretval) : Sretval(sretval) {
    if (fRefused(msgbody)) return;
    int32_t userid = msgbodyRequest.getInteger(Tag::kTagUser);
    instance()->m_mp_userid_citemgift[userid] = msgbody.getInteger(Tag::kDBTotal);
    rgitemgift = readChildren(msgbody, Tag::kDBItems, [&](const MessageBody& child) {
      // An object that is still alive is returned with its old constant fields. The checks below
      // make sure that the row still describes the same gift.
      Ref<Itemgift> itemgift =
          Live<Long, Itemgift>::findOrMake({userid, uint32_t(child.getInteger(Tag::kDBRank))}, userid, child);
      Assert::check(itemgift->useridFrom == child.getInteger(Tag::kDBGift), "useridFrom mismatch");
      Assert::check(itemgift->itemidGift == child.getInteger(Tag::kDBState), "itemidGift mismatch");
      return itemgift;
    });
  }

  std::vector<Ref<Itemgift>> rgitemgift;
};

struct CacheItemgift::SreqGifts : SreqInfo<MsgTag::kTagMessageGifts, SretvalGifts> {
  static constexpr int32_t kRankAll = -1;

  SreqGifts(int32_t userid, int32_t rank, int32_t citemgiftMax = 1) {
    msg.addInteger(Tag::kTagUser, userid);
    msg.addInteger(Tag::kDBRank, rank);
    msg.addInteger(Tag::kTagMax, citemgiftMax);
  }
};

Ref<Cancellable> CacheItemgift::getGifts(Autocleaner* autocleaner, const Player* player, int32_t citemgiftMax,
                                         const ServerList<Itemgift>::Got& functionCallback,
                                         bool fForceLatestFromServer) {
  auto& lists = instance()->m_mp_userid_rgitemgift;
  // The map holds the list only weakly, so this reference must keep a new list alive until get()
  // has been called.
  Ref<ServerList<Itemgift>> rgitemgift = lists.getValue(player->userid());
  if (!rgitemgift) lists.setValue(player->userid(), rgitemgift = make<ServerList<Itemgift>>());
  // With 8 gifts listed, 20 wanted and a total of 50, 8 < 20 forces a reload. With a total of 8
  // the list is complete, and asking for 20 forces nothing.
  bool fTooShort = rgitemgift->length() < std::min(citemgiftMax, getTotalOwned(player));
  return rgitemgift->get(autocleaner, functionCallback, fForceLatestFromServer || fTooShort,
                         SreqGifts(player->userid(), SreqGifts::kRankAll, citemgiftMax), &SretvalGifts::rgitemgift);
}

int32_t CacheItemgift::getTotalOwned(const Player* player) {
  // For a player not yet in the map, this adds an entry of 0.
  return instance()->m_mp_userid_citemgift[player->userid()];
}

// Fetches just the one gift and puts it in front. The total isn't raised here, since reading the
// answer already sets it. If nobody holds the list, nothing is sent.
void CacheItemgift::notifyGiftAdded(const Player* player, int32_t rankGift) {
  Ref<MvectorOf<Itemgift>> rgitemgift = instance()->m_mp_userid_rgitemgift.getValue(player->userid());
  if (!rgitemgift) return;
  auto onAnswer = [](MvectorOf<Itemgift>* rgitemgift, const SretvalGifts& sretval) {
    // The answer is empty if it was refused.
    if (!sretval.rgitemgift.empty()) rgitemgift->unshift(sretval.rgitemgift[0]);
  };
  SreqGifts(player->userid(), rankGift).send(nullptr, {rgitemgift.get(), onAnswer}, Sreq::kIgnoreNoAnswer);
}

void CacheItemgift::notifyGiftRemoved(const Player* player, Itemgift* itemgift) {
  Ref<MvectorOf<Itemgift>> rgitemgift = instance()->m_mp_userid_rgitemgift.getValue(player->userid());
  if (!rgitemgift) return;
  // No request is sent on removal, so the total must be lowered by hand.
  --instance()->m_mp_userid_citemgift[player->userid()];
  rgitemgift->remove(itemgift);
}

}  // namespace server
