/*
 * Asks over the town connection to move the player to another place, and reads the result from the
 * answer's error code.
 */
#pragma once

#include "server/gameserver/connection/Roomrequest.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

struct SretvalChangeRoom : Sretval {
  explicit SretvalChangeRoom(const Sretval& sretval) : Sretval(sretval), kserror(msgbody.getKserror()) {
    // The address is read only for `WrongServer`; with any other result `serverdesc` keeps its
    // initial value, so look at `kserror` before using it.
    if (kserror != Kserror::WrongServer) return;
    serverdesc = {msgbody.getInteger(Tag::kDBServerID), msgbody.getString(Tag::kDBHost),
                  msgbody.getInteger(Tag::kDBPort)};
  }
  Kserror kserror;
  Serverdesc serverdesc;  // the place's server, if the player must switch to it
};
struct SreqChangeRoom : SreqTown<MsgTag::kTagMessageChangeRoom, SretvalChangeRoom> {
  explicit SreqChangeRoom(const Roomrequest& roomrequest) {
    msg.addBoolean(Tag::kDBCheck, true);
    roomrequest.addToMessage(msg);
  }
};

}  // namespace server
