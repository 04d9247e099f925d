#pragma once

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"

namespace server {

// New coins, level or experience of the signed-in player; only the fields that have changed.
struct ServerpushPlayerinfo : Serverpush<MsgTag::kTagMessagePlayerInfo> {};

// The signed-in player has a new picture.
struct ServerpushCharacterThumbnail : Serverpush<MsgTag::kTagMessageCharacterThumbnail> {
  Kserror kserror = msgbody.getKserror();
  int32_t versionImage = fSuccess(kserror) ? msgbody.getInteger(Tag::kDBImageVersion) : 0;
};

// Another player has a new name or picture, or a new icon beside his name.
struct ServerpushPlayerName : Serverpush<MsgTag::kTagMessagePlayerName> {
  int32_t userid = msgbody.getInteger(Tag::kDBUserId);
};

struct ServerpushForceDisconnect : Serverpush<MsgTag::kTagMessageForceDisconnect> {
  int32_t userid = msgbody.getInteger(Tag::kTagUser);
};

// The signed-in player has reached new levels, or another player's flags have changed.
struct ServerpushNotification : Serverpush<MsgTag::kTagMessageNotification> {
  int32_t userid = msgbody.getInteger(Tag::kTagUser);
  bool fLevelsEarned = msgbody.fHasChild(Tag::kDBLevelsEarned);
  int32_t dlevelEarned = fLevelsEarned ? msgbody.getChildByTag(Tag::kDBLevelsEarned).getInteger(Tag::kDBLevel) : 0;
};

// Somebody has asked to remove a player from the room.
struct ServerpushBootFlag : Serverpush<MsgTag::kTagMessageBootFlag> {
  bool fRequestAccepted = msgbody.getBoolean(Tag::kTagStatus);
  int32_t useridFlagged = msgbody.getInteger(Tag::kTagUser);
  int32_t useridFlagging = msgbody.getInteger(Tag::kTagFromPlayer);
  bool fBootNow = msgbody.getBoolean(Tag::kTagAction);
};

// Somebody has blocked or unblocked the signed-in player.
struct ServerpushBlocked : Serverpush<MsgTag::kTagMessageBlocked> {
  int32_t userid = msgbody.getInteger(Tag::kTagUser);
  bool fBlocked = msgbody.getBoolean(Tag::kTagStatus);
};

}  // namespace server
