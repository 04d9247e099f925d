/*
 * Plays a station as a chain of tracks. `play` asks the server, and the answer opens the current
 * track and names the next. Once the current track is loaded, a timer opens the next one shortly
 * before it is needed; at the end `changeTrack` moves it into place, starts it and asks the server
 * for the one after it. If no next track is at hand, the chain begins anew with `play`. The music
 * manager decides when a track really sounds, so the channel may be null for a while.
 */
#include "server/audio/TunemillPlayer.h"

#include "core/debugging/Output.h"
#include "platform/clock/Clock.h"
#include "server/audio/SreqGetMusicTrack.h"
#include "services/audio/Musicman.h"
#include "services/loading/Secrets.h"

namespace server {

using platform::Sound, platform::SoundChannel, platform::SoundStream;

bool TunemillPlayer::play() {
  // `m_fStarted` covers the time before a channel exists. It stays set after a refusal, so a
  // second `play` doesn't ask again until `stop` clears it.
  if (m_fStarted || m_soundchannel || fDisposed()) return true;
  requestTrack();
  m_fStarted = true;
  return true;
}

void TunemillPlayer::requestTrack() {
  m_sreq = SreqGetMusicTrack(m_kstation->stationidServer, m_fFirstTimePlaying)
               .send(nullptr, {this, &TunemillPlayer::onAnswer}, Sreq::kIgnoreNoAnswer);
  m_fFirstTimePlaying = false;
}

void TunemillPlayer::onAnswer(const SretvalGetMusicTrack& sretval) {
  m_sreq = nullptr;
  if (sretval.kserror != Kserror::Success) {
    Output::warn(this, "Error requesting music track. stationid: ", m_kstation->stationidServer,
                 " kserror: ", int32_t(sretval.kserror));
    return;
  }
  m_urlNext = sretval.urlNext;
  // A track is already in place when the request came from `changeTrack`. Then just the next
  // address counts, and the answer's own track and position are ignored.
  if (m_track.stream) return planPreload();
  m_track = open(sretval.url);
  m_track.stream->failed.add({this, &TunemillPlayer::onTrackFailed});
  m_dtickStart = sretval.secondsStartPosition * 1000.0;
  startTrack();
}

TunemillPlayer::Track TunemillPlayer::open(const std::string& url) {
  Track track{url, make<SoundStream>(url, kdtickBuffer)};
  // This also fires for a preloaded track; `planPreload` then returns, because `m_trackNext` is
  // taken.
  track.stream->loaded.add({this, &TunemillPlayer::planPreload});
  return track;
}

// The track replaces the previous one in the music manager, below the music of a game that covers the radio. The
// manager starts it, perhaps only when it is uncovered or the player unmutes the music.
void TunemillPlayer::startTrack() {
  Musicman* musicman = Musicman::instance();
  MusicOptions options{.functionStartMusic = {this, &TunemillPlayer::startChannel},
                       .functionMuteMusic = {this, &TunemillPlayer::muteChannel}};
  if (musicman->hasMusic(MUSICMAN_KEY)) {
    musicman->replaceMusic(MUSICMAN_KEY, m_track.stream, 0, options);
  } else {
    musicman->pushAndPlayMusic(MUSICMAN_KEY, m_track.stream, 0, options);
  }
}

Ref<SoundChannel> TunemillPlayer::startChannel(Sound* sound, int32_t loops) {
  if (sound != m_track.stream.get()) return nullptr;  // the track ended before it could be heard
  // Kept so that unmuting restores the volume this track began with.
  m_volume = m_pctVolume * pctGlobalVolumeModifier;
  m_soundchannel = sound->play(m_dtickStart, loops, m_volume);
  m_soundchannel->ended.add({this, &TunemillPlayer::onTrackEnded});
  m_tickStarted = platform::tick();
  return m_soundchannel;
}

void TunemillPlayer::muteChannel(SoundChannel* soundchannel, bool fMute) {
  if (soundchannel) soundchannel->setVolume(fMute ? 0 : m_volume);
}

// Called once the track is fully loaded and the next one is known.
void TunemillPlayer::planPreload() {
  // Loading and the server's answer may finish in either order. Both call this, and the later one
  // gets past the check.
  if (!m_track.stream || !m_track.stream->fComplete() || m_trackNext.stream || m_urlNext.empty()) return;
  double dtickPosition = m_soundchannel ? m_soundchannel->dtickPosition() : m_dtickStart;
  // With a length of 64,000 and a position of 20,000 the wait is 34,000. At 45,000 it would be
  // 9,000, which isn't above 10,000, so the next track is loaded almost at once.
  int32_t dtickWait = int32_t(m_track.stream->dtickLength() - dtickPosition) - EARLY_LOAD_TIME;
  if (m_delayerPreload) m_delayerPreload->cancel();
  m_delayerPreload = Delayer::call(dtickWait > EARLY_LOAD_TIME ? dtickWait : 1, {this, &TunemillPlayer::preload});
}

void TunemillPlayer::preload() {
  m_delayerPreload = nullptr;
  // Emptying `m_urlNext` keeps `planPreload` from planning the same track again, even if its
  // loading fails.
  m_trackNext = open(std::exchange(m_urlNext, {}));
  m_trackNext.stream->failed.add({this, &TunemillPlayer::onPreloadFailed});
}

// The server is asked again when the track ends.
void TunemillPlayer::onPreloadFailed() {
  Output::trace(this, "Unable to load song: ", withoutSecrets(m_trackNext.url));
  m_trackNext = {};
}

void TunemillPlayer::onTrackFailed() {
  Output::trace(this, "Unable to play song: ", withoutSecrets(m_track.url));
  // Otherwise the end of the channel could change the track before the pause is over.
  if (m_soundchannel) m_soundchannel->ended.remove({this, &TunemillPlayer::onTrackEnded});
  m_delayerChange = Delayer::call(kdtickFailure, {this, &TunemillPlayer::changeTrack});
}

void TunemillPlayer::onTrackEnded() {
  // An end within 3 seconds of the start is treated as a failure, so a run of very short or broken
  // tracks can't flood the server with requests.
  if (platform::tick() - m_tickStarted < kdtickFailure) return onTrackFailed();
  changeTrack();
}

void TunemillPlayer::changeTrack() {
  // `stop` leaves `m_trackNext` alone, so the preloaded track survives to be moved. It also marks
  // the next request as a first one, which is undone below because the listener has stayed.
  stop();
  m_fFirstTimePlaying = false;
  m_track = std::exchange(m_trackNext, {});
  if (!m_track.stream) {
    play();
    return;
  }
  // The failure handler from preloading would drop `m_trackNext`; from now on a failure concerns
  // the current track.
  m_track.stream->failed.clear();
  m_track.stream->failed.add({this, &TunemillPlayer::onTrackFailed});
  m_fStarted = true;
  startTrack();
  // `m_track` must be set by now, or `onAnswer` would open a track of its own. The start position
  // is 0 after `stop`, so this one plays from its beginning.
  requestTrack();
}

void TunemillPlayer::stop() {
  if (m_sreq) m_sreq->cancel();
  if (m_delayerPreload) m_delayerPreload->cancel();
  if (m_delayerChange) m_delayerChange->cancel();
  if (m_soundchannel) m_soundchannel->stop();
  if (m_track.stream) m_track.stream->dispose();
  m_sreq = nullptr;
  m_delayerPreload = m_delayerChange = nullptr;
  m_soundchannel = nullptr;
  m_track = {};
  m_urlNext.clear();
  m_dtickStart = 0;
  m_fFirstTimePlaying = true;
  m_fStarted = false;
}

void TunemillPlayer::onDispose() {
  stop();
  if (m_trackNext.stream) m_trackNext.stream->dispose();
  m_trackNext = {};
  Musicman::instance()->removeMusic(MUSICMAN_KEY);
  RadioPlayer::onDispose();
}

}  // namespace server
