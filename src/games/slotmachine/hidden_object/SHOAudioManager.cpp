/*
 * Holds the game's sound effects as shared statics and keeps at most one piece of music per
 * manager. The effects are loaded as a group by initialize, while playMusic builds its track from
 * the book and the kind of scene and swaps it for the current one. m_music remembers what was
 * handed to Musicman, so that it can be withdrawn at the next change or on disposal.
 */
#include "games/slotmachine/hidden_object/SHOAudioManager.h"

#include "base/Text.h"
#include "services/audio/Musicman.h"

namespace slotmachine::hidden {

namespace shoAudioManager_cpp {

Ref<Ksound> sound(std::string_view name, double volume = 1) {
  return Ksound::mk(text("i/zv/world/slot_hidden/sounds/", name, ".mp3"), volume);
}

}  // namespace shoAudioManager_cpp

const Ref<Ksound> SHOAudioManager::click = shoAudioManager_cpp::sound("button"),
                  SHOAudioManager::popup = shoAudioManager_cpp::sound("popup_success"),
                  SHOAudioManager::levelUnlocked = shoAudioManager_cpp::sound("level_unlocked"),
                  SHOAudioManager::turnPage = shoAudioManager_cpp::sound("page_flip"),
                  SHOAudioManager::clue = shoAudioManager_cpp::sound("clue_alert"),
                  SHOAudioManager::found = shoAudioManager_cpp::sound("object_collect"),
                  SHOAudioManager::miss = shoAudioManager_cpp::sound("pick_fail", 0.6),
                  SHOAudioManager::prize = shoAudioManager_cpp::sound("pick_coins");

void SHOAudioManager::initialize(const Callback<void()>& functionLoaded) {
  Ksound::loadGroup(this, {click, popup, levelUnlocked, turnPage, clue, found, miss, prize}, functionLoaded);
}

void SHOAudioManager::playMusic(int book, bool fStory, const Callback<void()>& functionPlaying) {
  if (fDisposed()) return;
  // Book 2 outside its story gives "music_book2", and within it "music_story2".
  Ref<Ksound> music = shoAudioManager_cpp::sound(text(fStory ? "music_story" : "music_book", book));
  // A new Ksound is made on each call, so the addresses are compared, not the objects. The same
  // track thus plays on without a restart.
  if (!m_music || m_music->url() != music->url()) {
    Musicman::instance()->pushAndPlayKsound(music, INT32_MAX);
    if (m_music) Musicman::instance()->removeMusic(m_music);
    m_music = music;
  }
  // This runs even for an unchanged track, because the caller still waits for its callback.
  Ksound::loadGroup(this, {m_music}, functionPlaying);
}

void SHOAudioManager::onDispose() {
  if (m_music) Musicman::instance()->removeMusic(m_music);
}

}  // namespace slotmachine::hidden
