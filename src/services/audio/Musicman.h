#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Callback.h"

namespace platform {
class Sound;
class SoundChannel;
}  // namespace platform
namespace testing {
class GameContext;
}

namespace services {

class Keysound;
class Ksound;

// The key of a piece of music: a text, or an object, which it doesn't keep alive.
class MusicKey {
 public:
  template <class T>
  requires std::is_convertible_v<const T&, std::string_view> MusicKey(const T& st) : m_st(std::string_view(st)) {}
  MusicKey(const Object* object) : m_object(object), m_fObject(true) {}
  template <class T>
  MusicKey(const Ref<T>& object) : MusicKey(object.get()) {}

  friend bool operator==(const MusicKey& a, const MusicKey& b) {
    if (a.m_fObject != b.m_fObject) return false;
    return a.m_fObject ? a.m_object.get() && a.m_object.get() == b.m_object.get() : a.m_st == b.m_st;
  }

 private:
  std::string m_st;
  Weak<const Object> m_object;
  bool m_fObject = false;
};

// How a piece of music is played.
struct MusicOptions {
  // These replace playing the sound, muting its channel and stopping it. The channel is null before the start.
  Callback<Ref<platform::SoundChannel>(platform::Sound* sound, int32_t loops)> functionStartMusic;
  Callback<void(platform::SoundChannel* soundchannel, bool fMute)> functionMuteMusic;
  Callback<void(platform::SoundChannel* soundchannel)> functionStopMusic;
  // The volume at the start. Music that was covered comes back at full volume.
  std::optional<double> volume;
  double pan = 0;  // -1 is left, 1 is right
  // Where in the sound to start, in milliseconds.
  double dtickStartPosition = 0;
};

// The background music: a stack, of which only the top is heard. A room or a game pushes its music when it opens and
// removes it when it closes. Music that is covered plays on silently, and is heard again when it is on top.
//
//   Musicman::instance()->pushAndPlayKsound(KsoundPoker::Theme, 2147483647);
//   Musicman::instance()->removeMusic(KsoundPoker::Theme);
//
// While the player has muted the music, new pieces wait, and start when they are unmuted or uncovered.
class Musicman : public virtual Object {
 public:
  static Musicman* instance();

  // Whether the player has muted the music; kept between runs.
  bool fMuted() const { return m_fMuted; }
  void fMuted(bool fMuted);

  // `loops` is the number of repetitions. Music with the same key is replaced. These functions return the new channel,
  // or null if nothing plays yet.
  Ref<platform::SoundChannel> pushAndPlayMusic(const MusicKey& key, Ref<platform::Sound> sound, int32_t loops = 0,
                                               const MusicOptions& options = {});
  // Pushes a sound, which is also its own key.
  Ref<platform::SoundChannel> pushAndPlayKsound(Ksound* ksound, int32_t loops = 0);
  // Pushes silence, which covers the music below.
  void pushNilMusic(const MusicKey& key);
  // Replaces the music with this key, wherever it is in the stack.
  void replaceMusic(const MusicKey& key, Ref<platform::Sound> sound, int32_t loops = 0,
                    const MusicOptions& options = {});

  void removeMusic(const MusicKey& key);
  void removeAll();

  bool hasMusic(const MusicKey& key) const { return find(key) < m_rgkeysound.size(); }
  bool fPlayingMusic(const MusicKey& key) const { return hasMusic(key); }
  platform::SoundChannel* getSoundchannel(const MusicKey& key) const;

 protected:
  void onDispose() override;

 private:
  friend class testing::GameContext;
  friend Ref<Musicman> base::make<Musicman>();
  Musicman();

  std::size_t find(const MusicKey& key) const;

  static Ref<Musicman> s_instance;

  bool m_fMuted;
  std::vector<Ref<Keysound>> m_rgkeysound;  // the top of the stack is last
};

}  // namespace services
