#pragma once

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

struct SretvalGetSystemInfo : Sretval {
  Date dateServer = msgbody.getDate(Tag::kTagTime);
  bool fCheats = msgbody.getBoolean(Tag::kDBDevelopment, true);
};
struct SreqGetSystemInfo : SreqInfo<MsgTag::kTagMessageGetSystemInfo, SretvalGetSystemInfo> {};

// Writes a line into the server's log, optionally with a time that was measured.
struct SretvalLog : Sretval {
  Kserror kserror = msgbody.getKserror();
};
struct SreqLog : SreqInfo<MsgTag::kTagMessageLog, SretvalLog> {
  explicit SreqLog(std::string_view stLog, std::string_view stTimeStat = {}, int32_t dtickStat = 0) {
    msg.addString(Tag::kTagText, stLog);
    if (!stTimeStat.empty()) msg.addString(Tag::kTagType, stTimeStat);
    msg.addInteger(Tag::kTagValue, dtickStat);
  }
};

}  // namespace server
