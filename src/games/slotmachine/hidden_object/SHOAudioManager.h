#pragma once

#include "services/audio/Ksound.h"

namespace slotmachine::hidden {

using namespace services;

// The game's music, and all of its sounds except the machine's. The music stops with this object.
class SHOAudioManager : public virtual Object {
 public:
  static const Ref<Ksound> click, popup, levelUnlocked, turnPage, clue, found, miss, prize;

  void initialize(const Callback<void()>& functionLoaded);
  // Plays a book's music, for its story or for its scenes. The menu has the music of the first story. Calls back in a
  // later frame, even if the file can't be loaded.
  void playMusic(int book, bool fStory, const Callback<void()>& functionPlaying = nullptr);

 private:
  void onDispose() override;

  Ref<Ksound> m_music;
};

}  // namespace slotmachine::hidden
