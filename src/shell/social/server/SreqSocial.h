#pragma once

#include "app/place_navigation/model/Gameconfig.h"
#include "server/gameserver/connection/Roomrequest.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace app {
class DefGame;
class DefPlace;
}  // namespace app

namespace shell {

// Where another player is, as a message says.
struct Whereabouts {
  Whereabouts() = default;
  explicit Whereabouts(const MessageBody& msgbody);

  // Null when the message names no place, or one that this client can't go to.
  const DefPlace* defPlace = nullptr;
  const DefGame* defGame = nullptr;
  Ref<Gameconfig> gameconfig;
  int32_t useridOwner = 0;
  std::optional<Serverdesc> serverdesc;

  FString nameUI() const;
  void go(int32_t useridGoto, int32_t useridGroupWith) const;
};

struct SretvalGetLocation : Sretval {
  Whereabouts whereabouts{msgbody};
  std::string stError = msgbody.getString(Tag::kTagText, "");  // why the player can't go there; empty if he can
};
struct SreqGetLocation : SreqInfo<MsgTag::kTagMessageGetLocation, SretvalGetLocation> {
  explicit SreqGetLocation(int32_t userid) { msg.addInteger(Tag::kTagUser, userid); }
};

// Messages for becoming friends at once, between players in one room.
struct SreqInstantFriendAsk : SreqInfo<MsgTag::kTagMessageInstantFriendAsk> {
  explicit SreqInstantFriendAsk(int32_t userid) { msg.addInteger(Tag::kTagUser, userid); }
};
struct ServerpushInstantFriendAsk : Serverpush<MsgTag::kTagMessageInstantFriendAsk> {
  int32_t userid = msgbody.getInteger(Tag::kTagUser);
};
struct SreqInstantFriendResponse : SreqInfo<MsgTag::kTagMessageInstantFriendResponse> {
  SreqInstantFriendResponse(int32_t userid, bool fAccept) {
    msg.addInteger(Tag::kTagUser, userid);
    msg.addBoolean(Tag::kTagAction, fAccept);
  }
};
struct ServerpushInstantFriendResponse : Serverpush<MsgTag::kTagMessageInstantFriendResponse> {
  int32_t userid = msgbody.getInteger(Tag::kTagUser);
  bool fAccepted = msgbody.getBoolean(Tag::kTagAction);
  Kserror kserror = msgbody.getKserror();
};

// Messages about groups: an invitation, the receiver's answer, and what both are told then.
struct SreqInvite : SreqInfo<MsgTag::kTagMessageInvite> {
  explicit SreqInvite(int32_t userid) { msg.addInteger(Tag::kTagUser, userid); }
};
struct ServerpushInvite : Serverpush<MsgTag::kTagMessageInvite> {
  int32_t useridFrom = msgbody.getInteger(Tag::kTagFromPlayer);
  Whereabouts whereabouts{msgbody};
  std::string stPlace = msgbody.getString(Tag::kTagDescription);
  std::string stError = msgbody.getString(Tag::kTagText);  // why he can't follow; empty if he can
};
struct SreqJoinGroup : SreqInfo<MsgTag::kTagMessageJoinGroup, Sretval> {
  SreqJoinGroup(int32_t useridFrom, bool fJoin) {
    msg.addInteger(Tag::kTagFromPlayer, useridFrom);
    msg.addBoolean(Tag::kTagAction, fJoin);
  }
};
struct ServerpushJoinReply : Serverpush<MsgTag::kTagMessageJoinReply> {
  int32_t useridFrom = msgbody.getInteger(Tag::kTagFromPlayer), useridTo = msgbody.getInteger(Tag::kTagToPlayer);
  bool fJoin = msgbody.getBoolean(Tag::kTagAction), fCanJoin = msgbody.getBoolean(Tag::kDBCanEnter);
  bool fNeedToSwitchRooms = msgbody.getBoolean(Tag::kTagNew);
  std::string stError = msgbody.getString(Tag::kTagText);
  Whereabouts whereabouts{msgbody};
};
struct SreqLeaveGroup : SreqInfo<MsgTag::kTagMessageLeaveGroup, Sretval> {};

}  // namespace shell
