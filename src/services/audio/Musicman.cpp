/*
 * Keeps a stack of music in which the top piece is the one to be heard. Pushing mutes the piece
 * below, which plays on silently, and removing the top brings the next one back. The stored mute
 * setting lies over this: while it is on, pieces are stacked but not started, and the top one
 * starts when it goes off. Starting, muting and stopping act on a sound channel or go through
 * callbacks given with the piece, as for a Ksound. Such callbacks may change the stack, so the
 * piece in hand is held by its own Ref.
 */
#include "services/audio/Musicman.h"

#include <algorithm>

#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "platform/sound/Sound.h"
#include "services/audio/Ksound.h"
#include "services/storage/HelperSharedObject.h"

namespace services {

using platform::Sound, platform::SoundChannel;

// One piece of music in the stack. It keeps the receivers of its callbacks alive.
class Keysound : public virtual Object {
 public:
  Keysound(const MusicKey& key, Ref<Sound> sound, int32_t loops, const MusicOptions& options)
      : key(key),
        m_sound(std::move(sound)),
        m_loops(loops),
        m_functionStartMusic(options.functionStartMusic),
        m_functionMuteMusic(options.functionMuteMusic),
        m_functionStopMusic(options.functionStopMusic),
        m_volume(options.volume),
        m_pan(options.pan),
        m_dtickStartPosition(options.dtickStartPosition) {
    Assert::check(m_dtickStartPosition >= 0, "dtickStartPosition should never be negative");
    if (!m_sound && !m_functionStartMusic) {
      Output::error("Musicman", "If your sound is null, then functionStartMusic must be defined.");
    }
  }

  Ref<SoundChannel> start() {
    Output::trace(this, "Keysound::start called functionStartMusic is: ", bool(m_functionStartMusic),
                  " loops: ", m_loops, " soundtransform: ", m_volume ? text(*m_volume) : "none", " pan: ", m_pan);
    // With functionStartMusic the callback plays the music and m_dtickStartPosition isn't applied;
    // volume and pan are set on the channel it returns, if there is one.
    if (m_functionStartMusic) {
      m_soundchannel = m_functionStartMusic.callback()(m_sound, m_loops);
      if (m_soundchannel && m_volume) m_soundchannel->setVolume(*m_volume);
      if (m_soundchannel && m_pan != 0) m_soundchannel->setPan(m_pan);
    } else if (m_sound) {
      m_soundchannel = m_sound->play(m_dtickStartPosition, m_loops, m_volume.value_or(1), m_pan);
    }
    // Set even if there is no channel yet, as with a Ksound whose file is loading, so that
    // startOrUnmute doesn't start it a second time.
    m_fStarted = true;
    return m_soundchannel;
  }
  // Muted music plays on silently.
  void mute(bool fMute) {
    if (m_functionMuteMusic) {
      m_functionMuteMusic.callback()(m_soundchannel, fMute);
    } else if (m_soundchannel) {
      m_soundchannel->setVolume(fMute ? 0 : 1);
    }
  }
  void stop() {
    if (m_functionStopMusic) {
      m_functionStopMusic.callback()(m_soundchannel);
    } else if (Ref<SoundChannel> soundchannel = std::exchange(m_soundchannel, nullptr)) {
      soundchannel->stop();
    }
  }
  void startOrUnmute() {
    if (m_fStarted) {
      mute(false);
    } else {
      start();
    }
  }

  bool fStarted() const { return m_fStarted; }
  const Ref<SoundChannel>& soundchannel() const { return m_soundchannel; }

  const MusicKey key;

 private:
  const Ref<Sound> m_sound;
  const int32_t m_loops;
  const KeptCallback<Ref<SoundChannel>(Sound*, int32_t)> m_functionStartMusic;
  const KeptCallback<void(SoundChannel*, bool)> m_functionMuteMusic;
  const KeptCallback<void(SoundChannel*)> m_functionStopMusic;
  const std::optional<double> m_volume;
  const double m_pan;
  const double m_dtickStartPosition;
  Ref<SoundChannel> m_soundchannel;
  bool m_fStarted = false;
};

namespace musicman_cpp {

// Plays a `Ksound` as music, with the sound's own volume. `Musicman` owns the loaded file.
struct KsoundMusic : virtual Object {
  explicit KsoundMusic(Ksound* ksound) : ksound(ksound) {}

  Ref<SoundChannel> start(Sound*, int32_t loops) {
    maribexsound = ksound->playWithLoop(Musicman::instance(), loops);
    // Null while the file is loading. The Keysound keeps that null, so muting goes through
    // maribexsound, which remembers the setting until the start.
    return maribexsound->soundchannel();
  }
  void mute(SoundChannel*, bool fMute) {
    if (maribexsound) maribexsound->fMuted(fMute);
  }
  // Ends every playback of this sound, including one that still waits for its file.
  void stop(SoundChannel*) { ksound->stopAll(); }

  const Ref<Ksound> ksound;
  Ref<Maribexsound> maribexsound;
};

}  // namespace musicman_cpp

Ref<Musicman> Musicman::s_instance;

Musicman* Musicman::instance() {
  if (!s_instance) s_instance = make<Musicman>();
  return s_instance;
}

Musicman::Musicman() : m_fMuted(HelperSharedObject::readBoolean(KstorageKey::MuteMusic)) {}

void Musicman::onDispose() {
  removeAll();
  Object::onDispose();
}

std::size_t Musicman::find(const MusicKey& key) const {
  auto found = std::find_if(m_rgkeysound.begin(), m_rgkeysound.end(),
                            [&](const Ref<Keysound>& keysound) { return keysound->key == key; });
  // A missing key gives the stack's size, which the callers test for.
  return std::size_t(found - m_rgkeysound.begin());
}

SoundChannel* Musicman::getSoundchannel(const MusicKey& key) const {
  std::size_t ikeysound = find(key);
  return ikeysound < m_rgkeysound.size() ? m_rgkeysound[ikeysound]->soundchannel().get() : nullptr;
}

void Musicman::fMuted(bool fMuted) {
  if (fMuted == m_fMuted) return;
  m_fMuted = fMuted;
  HelperSharedObject::write(KstorageKey::MuteMusic, fMuted);
  if (m_rgkeysound.empty()) return;
  Ref<Keysound> keysoundTop = m_rgkeysound.back();
  // Only the top is touched; those below wait until they reach the top. Music pushed while muted
  // hasn't been started, so it starts now.
  if (!fMuted && !keysoundTop->fStarted()) keysoundTop->start();
  keysoundTop->mute(fMuted);
}

Ref<SoundChannel> Musicman::pushAndPlayMusic(const MusicKey& key, Ref<Sound> sound, int32_t loops,
                                             const MusicOptions& options) {
  if (hasMusic(key)) {
    // Without Future::fEnabled(), pushing a present key replaces its music from position 0, and
    // replacing an absent one pushes it. The two methods call each other only in these opposite
    // cases, so they don't go back and forth.
    if (!Future::fEnabled()) {
      MusicOptions optionsFromBeginning = options;
      optionsFromBeginning.dtickStartPosition = 0;
      replaceMusic(key, std::move(sound), loops, optionsFromBeginning);
      return m_rgkeysound.empty() ? nullptr : m_rgkeysound.back()->soundchannel();
    }
    Output::error(this, "Music is already playing with this key!  Either call replaceMusic or use another key.");
  }
  auto keysound = make<Keysound>(key, std::move(sound), loops, options);
  if (!m_rgkeysound.empty()) Ref<Keysound>(m_rgkeysound.back())->mute(true);
  m_rgkeysound.push_back(keysound);
  // The caller gets null while muted; fMuted(false) starts the music later if it is on top.
  return m_fMuted ? nullptr : keysound->start();
}

Ref<SoundChannel> Musicman::pushAndPlayKsound(Ksound* ksound, int32_t loops) {
  if (!ksound) {
    Output::warn(this, "Musicman::pushAndPlayKSound() was passed a null object.");
    return make<Sound>(std::string(), "none")->play();
  }
  using musicman_cpp::KsoundMusic;
  auto music = make<KsoundMusic>(ksound);
  // The Ksound itself is the key, which removeMusic needs later. The sound may be null here
  // because functionStartMusic is given.
  return pushAndPlayMusic(ksound, nullptr, loops,
                          {.functionStartMusic = {music.get(), &KsoundMusic::start},
                           .functionMuteMusic = {music.get(), &KsoundMusic::mute},
                           .functionStopMusic = {music.get(), &KsoundMusic::stop}});
}

void Musicman::pushNilMusic(const MusicKey& key) {
  pushAndPlayMusic(key, make<Sound>(std::string(), "none"));
}

void Musicman::replaceMusic(const MusicKey& key, Ref<Sound> sound, int32_t loops, const MusicOptions& options) {
  std::size_t ikeysound = find(key);
  if (ikeysound == m_rgkeysound.size()) {
    if (Future::fEnabled()) {
      Output::error(this, "Cannot replace music that hasn't already been added via pushMusic");
    } else {
      MusicOptions optionsFromBeginning = options;
      optionsFromBeginning.dtickStartPosition = 0;
      pushAndPlayMusic(key, std::move(sound), loops, optionsFromBeginning);
    }
    return;
  }
  auto keysound = make<Keysound>(key, std::move(sound), loops, options);
  bool fTop = ikeysound + 1 == m_rgkeysound.size();
  // The new piece is in its place before the old one stops, so a stop callback finds the stack
  // already changed.
  std::exchange(m_rgkeysound[ikeysound], keysound)->stop();
  // Below the top it stays unstarted until it gets there: with a, b on the stack, a replaced and
  // then b removed, removeMusic starts the new a.
  if (fTop && !m_fMuted) keysound->start();
}

void Musicman::removeMusic(const MusicKey& key) {
  std::size_t ikeysound = find(key);
  if (ikeysound == m_rgkeysound.size()) return;
  bool fTop = ikeysound + 1 == m_rgkeysound.size();
  Ref<Keysound> keysound = m_rgkeysound[ikeysound];
  m_rgkeysound.erase(m_rgkeysound.begin() + std::ptrdiff_t(ikeysound));
  keysound->stop();
  // While muted nothing starts here; fMuted(false) sees to the new top.
  if (fTop && !m_fMuted && !m_rgkeysound.empty()) Ref<Keysound>(m_rgkeysound.back())->startOrUnmute();
}

void Musicman::removeAll() {
  // The stack is emptied first, so a callback that pushes or removes music doesn't disturb the
  // loop.
  for (const Ref<Keysound>& keysound : std::exchange(m_rgkeysound, {})) keysound->stop();
}

}  // namespace services
