#pragma once

#include <map>

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

class Player;

struct SretvalFriends : Sretval {
  Kserror kserror = msgbody.getKserror();
  int32_t cplayerTotalFriends = msgbody.getInteger(Tag::kTagTotal, 0);
  // Updates the cached records, whose listeners are called at once. Empty if only the count was requested. Friends who
  // hide that they are online aren't among those who are.
  std::vector<Ref<Player>> readFriends() const;
};
struct SreqFriends : SreqInfo<MsgTag::kTagMessageFriends, SretvalFriends> {
  SreqFriends(int32_t userid, bool fOnlineOnly, bool fOnlyRequestCount = false) {
    msg.addInteger(Tag::kTagUser, userid);
    msg.addBoolean(Tag::kDBOnline, fOnlineOnly);
    msg.addBoolean(Tag::kTagTotal, fOnlyRequestCount);
  }
};

struct SretvalCheckOnlineStatus : Sretval {
  explicit SretvalCheckOnlineStatus(const Sretval& sretval);
  Kserror kserror = msgbody.getKserror();
  std::map<int32_t, bool> mp_userid_fOnline;
  bool fOnline(int32_t userid) const { return mp_userid_fOnline.contains(userid) && mp_userid_fOnline.at(userid); }
};
struct SreqCheckOnlineStatus : SreqInfo<MsgTag::kTagMessageCheckOnlineStatus, SretvalCheckOnlineStatus> {
  explicit SreqCheckOnlineStatus(const std::vector<int32_t>& rguserid) {
    for (int32_t userid : rguserid) msg.createChild(Tag::kDBUsers).addInteger(Tag::kDBUserId, userid);
  }
};

// Sends a friend request to a player's inbox. If he accepts, a push tells it.
struct SretvalFriendRequest : Sretval {
  Kserror kserror = msgbody.getKserror();
};
struct SreqFriendRequest : SreqInfo<MsgTag::kTagMessageFriendRequest, SretvalFriendRequest> {
  SreqFriendRequest(int32_t userid, std::string_view st) {
    msg.addInteger(Tag::kTagFriend, userid);
    msg.addString(Tag::kTagText, st);
  }
};
struct SreqFriendRequestAccept : SreqInfo<MsgTag::kTagMessageFriendRequestAccept, SretvalFriendRequest> {
  explicit SreqFriendRequestAccept(int32_t userid) { msg.addInteger(Tag::kTagFriend, userid); }
};
struct SreqFriendRequestDeny : SreqInfo<MsgTag::kTagMessageFriendRequestDeny, SretvalFriendRequest> {
  explicit SreqFriendRequestDeny(int32_t userid) { msg.addInteger(Tag::kTagFriend, userid); }
};

struct SreqDropFriend : SreqInfo<MsgTag::kTagMessageDropFriend> {
  explicit SreqDropFriend(int32_t userid) { msg.addInteger(Tag::kTagFriend, userid); }
};

struct SretvalFindFriend : Sretval {
  std::string name = msgbody.getString(Tag::kTagName);
  int32_t userid = msgbody.getInteger(Tag::kTagUser, 0);  // 0: no such player
};
struct SreqFindFriend : SreqInfo<MsgTag::kTagMessageFindFriend, SretvalFindFriend> {
  explicit SreqFindFriend(std::string_view name) { msg.addString(Tag::kTagName, name); }
};

// Another player has ended his friendship with the signed-in one.
struct ServerpushDropFriend : Serverpush<MsgTag::kTagMessageDropFriend> {
  int32_t userid = msgbody.getInteger(Tag::kTagFriend);
};

// The signed-in player has a new friend.
struct ServerpushRelationship : Serverpush<MsgTag::kTagMessageRelationship> {
  explicit ServerpushRelationship(const IServerpush& serverpush);
  std::vector<int32_t> rguseridFriend;
};

// The players who are now in the signed-in player's group.
struct ServerpushGroup : Serverpush<MsgTag::kTagMessageGroup> {
  explicit ServerpushGroup(const IServerpush& serverpush);
  std::vector<int32_t> rguserid;
  int32_t useridLeader = 0;
};

}  // namespace server
