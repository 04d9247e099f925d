#include "gamekit/effects/Sounds.h"

#include "services/audio/Musicman.h"

namespace gamekit {
namespace sounds_cpp {

constexpr int32_t kForEver = 2147483647;

}  // namespace sounds_cpp

Sounds::Sounds(Autocleaner* owner, std::string folder) : CancellableForAutoclean(owner), m_folder(std::move(folder)) {}

void Sounds::onDispose() {
  stopMusic();
  for (auto& [url, ksound] : m_mp_url_ksound) ksound->dispose();
  CancellableForAutoclean::onDispose();
}

Ksound* Sounds::find(const Sound& sound) {
  std::string url = sound.ksound ? sound.ksound->url() : (sound.file.starts_with("i/") ? "" : m_folder) + sound.file;
  Ref<Ksound>& ksound = m_mp_url_ksound[url];
  if (!ksound) ksound = sound.ksound ? sound.ksound : Ksound::mk(url, sound.volume, sound.dtickBlock);
  return ksound;
}

void Sounds::load(const Sound& sound) {
  if (!fDisposed()) find(sound)->load(this);
}

void Sounds::play(const Sound& sound) {
  if (!fDisposed()) find(sound)->play(this);
}

void Sounds::loop(const Sound& sound) {
  Ksound* ksound = find(sound);
  if (!fDisposed() && m_setksoundLooping.insert(ksound).second) ksound->playWithLoop(this, sounds_cpp::kForEver);
}

void Sounds::stop(const Sound& sound) {
  Ksound* ksound = find(sound);
  ksound->stopAll();
  m_setksoundLooping.erase(ksound);
}

void Sounds::playMusic(const Sound& sound) {
  Ksound* ksound = find(sound);
  if (fDisposed() || ksound == m_music) return;
  stopMusic();
  Musicman::instance()->pushAndPlayKsound(m_music = ksound, sounds_cpp::kForEver);
}

void Sounds::stopMusic() {
  if (Ref<Ksound> music = std::exchange(m_music, nullptr)) Musicman::instance()->removeMusic(music);
}

}  // namespace gamekit
