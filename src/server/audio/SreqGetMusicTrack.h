#pragma once

#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

// What a station plays now, from which second on, and what comes after it.
struct SretvalGetMusicTrack : Sretval {
  explicit SretvalGetMusicTrack(const Sretval& sretval) : Sretval(sretval) {
    if (kserror != Kserror::Success) return;
    url = msgbody.getString(Tag::kTagURL);
    secondsStartPosition = msgbody.getInteger(Tag::kTagPosition);
    urlNext = msgbody.getString(Tag::kTagNext);
  }

  Kserror kserror = msgbody.getKserror();
  std::string url, urlNext;
  int32_t secondsStartPosition = 0;
};

// The first request of a player is marked: the server can tell who tunes in from who stays.
struct SreqGetMusicTrack : SreqInfo<MsgTag::kTagMessageGetMusicTrack, SretvalGetMusicTrack> {
  SreqGetMusicTrack(std::string_view stationid, bool fFirstTimePlaying) {
    msg.addString(Tag::kTagName, stationid);
    msg.addBoolean(Tag::kTagNew, fFirstTimePlaying);
  }
};

}  // namespace server
