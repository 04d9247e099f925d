/*
 * Builds, loops and silences the game's sounds, with the lobby's music running through Musicman
 * instead of the manager's own play.
 */
#include "games/brannock/shared/SoundManagers.h"

#include "core/helpers/PRandom.h"
#include "services/audio/Musicman.h"

namespace brannock {

Ref<Ksound> BrannockSharedSoundManager::add(std::string_view file) {
  return m_rgksound.emplace_back(Ksound::mk(text("i/qy/sounds/games/brannock_football/", file, ".mp3")));
}

void BrannockSharedSoundManager::loop(Ksound* ksound) {
  // Stopping first keeps two loops of one sound from overlapping, and happens even after disposal,
  // when no new loop starts.
  ksound->stopAll();
  if (!fDisposed()) ksound->playWithLoop(this, INT32_MAX);
}

void BrannockSharedSoundManager::onDispose() {
  for (Ksound* ksound : m_rgksound) ksound->dispose();
}

Ksound* BrannockGameSoundManager::getRandomNegativeCrowd() const {
  return randomFraction() <= 0.5 ? crowdSad : crowdBoo;
}

Ksound* BrannockGameSoundManager::getRandomCheer() const {
  return randomFraction() <= 0.5 ? crowdCheer : crowdCheerShort;
}

void BrannockLobbySoundManager::playMusic() {
  // Taken off first, so that the music is not entered twice and starts anew.
  if (Musicman::instance()->hasMusic(music)) Musicman::instance()->removeMusic(music);
  Musicman::instance()->pushAndPlayKsound(music, INT32_MAX);
}

void BrannockLobbySoundManager::onDispose() {
  // Musicman must let go before the base class disposes the sound.
  if (Musicman::instance()->hasMusic(music)) Musicman::instance()->removeMusic(music);
  BrannockSharedSoundManager::onDispose();
}

}  // namespace brannock
