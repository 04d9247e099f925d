/*
 * Plays the room's music and effects from files that have been loaded before, finding each by the
 * same full path that AssetsManager used for loading it. Music goes to the casino's Musicman and
 * effects to SoundManager, and this class remembers what it started so that it can stop it.
 * Disposing of it ends both kinds and the sound manager too.
 */
#include "games/quimble/shared/AudioManager.h"

#include "games/quimble/framework/Environment.h"
#include "games/quimble/shared/AssetsManager.h"
#include "services/audio/Ksound.h"
#include "services/audio/Musicman.h"
#include "services/storage/HelperSharedObject.h"

namespace quimble {
namespace audioManager_cpp {

constexpr const char* kCategory = "sfx";

Resource* loaded(const std::string& path, std::string_view room) {
  return ResourceManager::defaultManager->getResource(AssetsManager::current->getFileFullPath(path, room));
}

}  // namespace audioManager_cpp

AudioManager::AudioManager(Autocleaner* owner) : FObject(owner) {}

AudioManager::~AudioManager() = default;

void AudioManager::playMusic(const std::string& id, std::string_view room) {
  Resource* resource = audioManager_cpp::loaded("music/" + id + ".mp3", room);
  // Music that isn't loaded leaves the current piece playing and remembered.
  if (!resource) return;
  m_lastMusic = resource->sound;
  Musicman::instance()->pushAndPlayKsound(m_lastMusic.get(), INT32_MAX);
}

void AudioManager::stopAllMusic() {
  if (Ref<Ksound> music = std::exchange(m_lastMusic, nullptr)) Musicman::instance()->removeMusic(music);
}

Ref<ISoundHandle> AudioManager::playSfx(const std::string& id, int32_t loops, int32_t startDelay, double pan) {
  using namespace audioManager_cpp;
  if (!m_sfxEnabled) return nullptr;
  Resource* resource = loaded("sfx/" + id + ".mp3", AssetsManager::QUIMBLE_MOBILE);
  // Only the latest handle of an id is kept, and it may be null.
  return m_handles[id] = SoundManager::current->play(resource, kCategory, loops, startDelay, pan);
}

void AudioManager::stopSfx(const std::string& id) {
  // extract() takes the entry out before the sound is stopped, even if its handle is null. The
  // loop in stopAllSfx() relies on this to come to an end.
  if (auto node = m_handles.extract(id); node && node.mapped()) node.mapped()->stop();
}

void AudioManager::stopAllSfx() {
  while (!m_handles.empty()) stopSfx(std::string(m_handles.begin()->first));
}

void AudioManager::setSfxEnabled(bool enabled) {
  m_sfxEnabled = enabled;
  // Effects that are already playing are muted, not stopped, so their handles stay valid.
  SoundManager::current->setCategoryMuted(audioManager_cpp::kCategory, !enabled);
  if (EnvironmentHelper::isStandAlone) HelperSharedObject::write({"soundEnabled"}, enabled);
}

void AudioManager::onDispose() {
  // Music and effects are stopped while the sound manager still exists.
  stopAllMusic();
  stopAllSfx();
  endSingleton(SoundManager::current);
  FObject::onDispose();
}

}  // namespace quimble
