// What the radio plays.

#include "server/gameserver/messages/Tag.h"
#include "standin/Answers.h"

namespace standin {

namespace radio_cpp {

// Every station has three tracks of a minute, which it plays in turn by the clock.
constexpr int64_t kTracks = 3, kSecondsTrack = 60;

void getMusicTrack(Call& call) {
  std::string stationid = call.request.getString(Tag::kTagName);
  auto url = [&](int64_t itrack) { return text(call.world.urlWeb, "radio/", stationid, itrack % kTracks + 1, ".mp3"); };
  int64_t seconds = int64_t(call.world.date().milliseconds / 1000);
  call.ok();
  call.answer.addString(Tag::kTagURL, url(seconds / kSecondsTrack));
  call.answer.addInteger(Tag::kTagPosition, int32_t(seconds % kSecondsTrack));
  call.answer.addString(Tag::kTagNext, url(seconds / kSecondsTrack + 1));
}

const Answers answers{info(MsgTag::kTagMessageGetMusicTrack, &getMusicTrack)};

}  // namespace radio_cpp

}  // namespace standin
