/*
 * Plays the sounds of loaded resources and mutes them by category. play() makes a handle for each
 * sound, which starts it after a delay and stops it when disposed of. The manager keeps the
 * handles so that it can mute a category, limit how many sounds play at once, and stop them
 * together.
 */
#include "games/quimble/framework/SoundManager.h"

#include "core/helpers/Delayer.h"
#include "services/audio/Ksound.h"

namespace quimble {

ISoundHandle::ISoundHandle(Autocleaner* owner, Ksound* sound, std::string category, int32_t loops, int32_t startDelay,
                           double pan)
    : SubscriberBase(owner), category(std::move(category)) {
  after(this, startDelay, {this, &ISoundHandle::start, sound, loops, pan});
}

ISoundHandle::~ISoundHandle() = default;

void ISoundHandle::start(Ksound* sound, int32_t loops, double pan) {
  m_playing = sound->playWithLoop(this, loops, {this, &ISoundHandle::stop});
  if (!m_playing || m_playing->fBlocked()) return stop();
  m_playing->pan(pan);
  // The handle may have been muted during the delay, when nothing was playing yet.
  if (m_fMuted) m_playing->fMuted(true);
}

void ISoundHandle::setMuted(bool fMuted) {
  if (std::exchange(m_fMuted, fMuted) != fMuted && m_playing) m_playing->fMuted(fMuted);
}

void ISoundHandle::onDispose() {
  // Cleared before stopping, so that a callback into this handle finds nothing left to stop.
  if (Ref<Maribexsound> playing = std::exchange(m_playing, nullptr)) playing->stop();
  SubscriberBase::onDispose();
}

Ref<ISoundHandle> SoundManager::play(Resource* resource, const std::string& category, int32_t loops, int32_t startDelay,
                                     double pan) {
  if (!resource || !resource->sound) return nullptr;
  std::erase_if(m_handles, [](const Ref<ISoundHandle>& handle) { return handle->fDisposed(); });
  // The handles are in the order of their play() calls, so the front one is the oldest.
  if (!m_handles.empty() && std::ssize(m_handles) >= maxConcurrentSounds) m_handles.front()->stop();
  m_handles.push_back(make<ISoundHandle>(this, resource->sound.get(), category, loops, startDelay, pan));
  m_handles.back()->setMuted(m_muted[category]);
  return m_handles.back();
}

void SoundManager::setCategoryMuted(const std::string& category, bool fMuted) {
  m_muted[category] = fMuted;
  for (const Ref<ISoundHandle>& handle : m_handles) {
    if (handle->category == category) handle->setMuted(fMuted);
  }
}

void SoundManager::stopAll() {
  // The list is emptied first, so that changes to it while the handles stop don't disturb the
  // loop.
  for (const Ref<ISoundHandle>& handle : std::exchange(m_handles, {})) handle->stop();
}

}  // namespace quimble
