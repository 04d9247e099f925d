#pragma once

#include "games/quimble/framework/SoundManager.h"

namespace quimble {

// Plays music by means of the casino's stack, and effects by the framework's sound manager. Sounds that aren't in the
// loaded lists are silent.
class AudioManager : public FObject {
 public:
  inline static Weak<AudioManager> current;

  explicit AudioManager(Autocleaner* owner);
  ~AudioManager() override;

  void playMusic(const std::string& id, std::string_view room);
  // Stops the music that was started last.
  void stopAllMusic();

  Ref<ISoundHandle> playSfx(const std::string& id, int32_t loops = 0, int32_t startDelay = 0, double pan = 0);
  // Stops the last play of an effect.
  void stopSfx(const std::string& id);
  void stopAllSfx();
  bool sfxEnabled() const { return m_sfxEnabled; }
  void setSfxEnabled(bool enabled);

  void destroy() { dispose(); }

 private:
  void onDispose() override;

  Ref<Ksound> m_lastMusic;
  std::map<std::string, Ref<ISoundHandle>> m_handles;
  bool m_sfxEnabled = true;
};

}  // namespace quimble
