#pragma once

#include "games/quimble/framework/ResourceManager.h"

namespace services {
class Maribexsound;
}

namespace quimble {

// One playing of a sound, from its delay to its end.
class ISoundHandle : public SubscriberBase {
 public:
  ISoundHandle(Autocleaner* owner, Ksound* sound, std::string category, int32_t loops, int32_t startDelay, double pan);
  ~ISoundHandle() override;

  const std::string category;
  void setMuted(bool fMuted);
  void stop() { dispose(); }

 private:
  void onDispose() override;
  void start(Ksound* sound, int32_t loops, double pan);

  Ref<Maribexsound> m_playing;
  bool m_fMuted = false;
};

class SoundManager : public FObject {
 public:
  inline static Weak<SoundManager> current;

  using FObject::FObject;

  // How many sounds can be heard at the same time. Another one stops the oldest.
  int32_t maxConcurrentSounds = 32;

  // Plays a sound. `startDelay` is in milliseconds, and `pan` goes from -1 (left) to 1 (right). Returns none for a
  // resource that isn't a loaded sound.
  Ref<ISoundHandle> play(Resource* resource, const std::string& category, int32_t loops = 0, int32_t startDelay = 0,
                         double pan = 0);
  void setCategoryMuted(const std::string& category, bool fMuted);
  void stopAll();
  void destroy() { dispose(); }

 private:
  std::vector<Ref<ISoundHandle>> m_handles;
  std::map<std::string, bool> m_muted;
};

}  // namespace quimble
