// The stations and tracks of the radio.

#include "base/Text.h"
#include "standin/Feature.h"
#include "standin/sound/Music.h"

namespace standin {

namespace radio_cpp {

// The number of tracks of a station. It plays them in turn, by the clock.
constexpr int64_t kTracks = 3;

void getMusicTrack(Call& call) {
  std::string stationid = call.request.getString(Tag::kTagName);
  auto url = [&](int64_t itrack) {
    return text(call.world.urlWeb, "i/audio/radio_", stationid, itrack % kTracks + 1, ".mp3");
  };
  int64_t seconds = int64_t(call.world.date().milliseconds / 1000);
  call.ok();
  call.answer.addString(Tag::kTagURL, url(seconds / kSecondsRadioTrack));
  call.answer.addInteger(Tag::kTagPosition, int32_t(seconds % kSecondsRadioTrack));
  call.answer.addString(Tag::kTagNext, url(seconds / kSecondsRadioTrack + 1));
}

const Feature feature{info(MsgTag::kTagMessageGetMusicTrack, &getMusicTrack)};

}  // namespace radio_cpp

}  // namespace standin
