#pragma once

#include <string>

#include "core/helpers/Delayer.h"
#include "platform/sound/SoundStream.h"
#include "server/audio/Jukebox.h"

namespace server {

struct SretvalGetMusicTrack;

// Plays the tracks of a station one after the other, as background music. The game server tells which track is on,
// where to join it, and which one follows. The next track is loaded shortly before it is needed.
class TunemillPlayer : public RadioPlayer {
 public:
  explicit TunemillPlayer(const Kstation* kstation) : m_kstation(kstation) {}

  // Applies to the tracks that begin from now on.
  void setVolume(double factor) override { m_pctVolume = factor; }
  bool play() override;
  void stop() override;

 protected:
  void onDispose() override;

 private:
  static constexpr const char* MUSICMAN_KEY = "TunemillPlayer";
  static constexpr double pctGlobalVolumeModifier = 0.4;
  // Times in milliseconds: how much of a track must be loaded before it plays; how long before a track's end the next
  // one is loaded; and how long a track counts that can't be played, so that the servers aren't asked without a pause.
  static constexpr int32_t kdtickBuffer = 5000, EARLY_LOAD_TIME = 10'000, kdtickFailure = 3000;

  struct Track {
    std::string url;
    Ref<platform::SoundStream> stream;
  };

  void requestTrack();
  void onAnswer(const SretvalGetMusicTrack& sretval);
  Track open(const std::string& url);
  void startTrack();
  Ref<platform::SoundChannel> startChannel(platform::Sound* sound, int32_t loops);
  void muteChannel(platform::SoundChannel* soundchannel, bool fMute);
  void planPreload();
  void preload();
  void onPreloadFailed();
  void onTrackFailed();
  void onTrackEnded();
  void changeTrack();

  const Kstation* const m_kstation;
  double m_pctVolume = 1, m_volume = 0;
  bool m_fFirstTimePlaying = true, m_fStarted = false;
  Track m_track, m_trackNext;
  std::string m_urlNext;  // the next track, until its loading begins
  double m_dtickStart = 0;
  int32_t m_tickStarted = 0;
  Ref<platform::SoundChannel> m_soundchannel;
  Ref<Cancellable> m_sreq;
  Ref<Delayer> m_delayerPreload, m_delayerChange;
};

}  // namespace server
