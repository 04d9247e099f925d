#pragma once

#include "games/quimble/framework/SoundManager.h"

namespace quimble {

// Music goes onto the casino's stack, effects through the framework's sound manager. What isn't in the lists that were
// loaded is silent.
class AudioManager : public FObject {
 public:
  inline static Weak<AudioManager> current;

  explicit AudioManager(Autocleaner* owner);
  ~AudioManager() override;

  void playMusic(const std::string& id, std::string_view room);
  // Only that which was started last.
  void stopAllMusic();

  Ref<ISoundHandle> playSfx(const std::string& id, int32_t loops = 0, int32_t startDelay = 0, double pan = 0);
  // Only its last play.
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
