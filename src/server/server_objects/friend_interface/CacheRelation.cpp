/*
 * Tells how one player is related to another, from a map or else from the server. The key is an
 * ordered pair, so the answer for (A, B) says nothing about (B, A). Known answers stay until they
 * are overwritten or erased, which is why the friends cache reports its changes here. New
 * friendships that arrive as pushes take the opposite way: they are handed to the friends cache
 * first.
 */
#include "server/server_objects/friend_interface/CacheRelation.h"

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/friend_interface/CacheFriends.h"
#include "server/server_objects/friend_interface/SreqFriends.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace server {

struct SretvalRelationship : Sretval {
  // The ids are compared before the error is looked at, so a query about oneself gives Self even
  // if the server refused it. A successful answer without children means None. If several children
  // match, the last one decides; a request counts as pending unless its status is "x".
  Krelation krelation() const {
    if (msgbodyRequest.getInteger(Tag::kTagUser) == msgbodyRequest.getInteger(Tag::kTagFriend)) return Krelation::Self;
    if (!fSuccess(msgbody.getKserror())) return Krelation::Unknown;
    Krelation krelation = Krelation::None;
    for (const MessageBody& child : msgbody.getChildren()) {
      if (child.getTag() == Tag::kDBFriends) krelation = Krelation::Friend;
      if (child.getTag() != Tag::kDBFriendRequest) continue;
      bool fDenied = child.getString(Tag::kDBStatus, "") == "x";
      krelation = fDenied ? Krelation::RequestedFriendDenied : Krelation::RequestedFriend;
    }
    return krelation;
  }
};
struct SreqRelationship : SreqInfo<MsgTag::kTagMessageRelationship, SretvalRelationship> {
  SreqRelationship(int32_t useridAsking, int32_t useridAskingAbout) {
    msg.addInteger(Tag::kTagUser, useridAsking);
    msg.addInteger(Tag::kTagFriend, useridAskingAbout);
  }
};

// Answers to requests also come here, as pushes. Their friendships belong to user 0, and are skipped.
ServerpushRelationship::ServerpushRelationship(const IServerpush& serverpush) : Serverpush(serverpush) {
  for (const MessageBody& child : msgbody.getChildren(Tag::kDBFriends)) {
    if (child.getInteger(Tag::kDBUserId) == Pcache::useridMe())
      rguseridFriend.push_back(child.getInteger(Tag::kDBFriendID));
  }
}

CacheRelation::CacheRelation() {
  subscribeServerpush<ServerpushRelationship>({this, &CacheRelation::onRelationship});
}

Ref<Cancellable> CacheRelation::getRelation(Autocleaner* autocleaner, Player* playerAsking, int32_t useridAskingAbout,
                                            const Callback<void(Krelation)>& functionCallback,
                                            bool fForceLatestFromServer) {
  CacheRelation* cache = instance();
  auto reply = make<Reply>(autocleaner, functionCallback);
  Pair pair{playerAsking->userid(), useridAskingAbout};
  // A forced query skips the map, but its answer is stored there like the others.
  if (cache->m_mp_pair_krelation.contains(pair) && !fForceLatestFromServer) {
    reply->doCallbackNextFrame(cache->m_mp_pair_krelation[pair]);
  } else {
    // The request is sent for the cache and not for the caller's autocleaner, so it isn't tied to
    // the caller's life. If no answer comes, the caller is told Unknown.
    SreqRelationship(pair.first, pair.second)
        .send(cache, {cache, &CacheRelation::onAnswer, pair, reply},
              {reply.get(), &Reply::doCallback, Krelation::Unknown});
  }
  return reply;
}

void CacheRelation::onAnswer(const Pair& pair, Reply* reply, const SretvalRelationship& sretval) {
  Krelation krelation = sretval.krelation();
  // Unknown is passed on but not stored: the next query asks again, and a relation known from
  // before a failed refresh is kept.
  if (krelation != Krelation::Unknown) m_mp_pair_krelation[pair] = krelation;
  reply->doCallbackNextFrame(krelation);
}

void CacheRelation::notifyNewFriend(int32_t userid) {
  m_mp_pair_krelation[{Pcache::useridMe(), userid}] = Krelation::Friend;
}

// Stores None instead of erasing the entry, so the next query needs no server. Compare forget().
void CacheRelation::notifyRemoveFriend(int32_t userid) {
  m_mp_pair_krelation[{Pcache::useridMe(), userid}] = Krelation::None;
}

void CacheRelation::forget(int32_t userid) {
  m_mp_pair_krelation.erase({Pcache::useridMe(), userid});
}

void CacheRelation::onRelationship(const ServerpushRelationship& serverpush) {
  // Goes through the friends cache instead of writing to the map, because the friend lists must
  // change too.
  for (int32_t userid : serverpush.rguseridFriend) CacheFriends::instance()->notifyNewFriend(userid);
}

}  // namespace server
