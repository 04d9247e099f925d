#pragma once

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"

namespace server {

// A friend has signed in or out.
struct ServerpushOnOffline : Serverpush<MsgTag::kTagMessageOnOffline> {
  int32_t userid = msgbody.getInteger(Tag::kTagUser);
  bool fOnline = msgbody.getBoolean(Tag::kTagStatus);
  bool fNewlyOnline = msgbody.getBoolean(Tag::kDBNew);
};

}  // namespace server
