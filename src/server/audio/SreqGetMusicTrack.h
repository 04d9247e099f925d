#pragma once

#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

// The track that a station is playing, at which second to join it, and the track after it.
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

// A radio's first request is marked, so that the server can tell new listeners from those who stay.
struct SreqGetMusicTrack : SreqInfo<MsgTag::kTagMessageGetMusicTrack, SretvalGetMusicTrack> {
  SreqGetMusicTrack(std::string_view stationid, bool fFirstTimePlaying) {
    msg.addString(Tag::kTagName, stationid);
    msg.addBoolean(Tag::kTagNew, fFirstTimePlaying);
  }
};

}  // namespace server
