#pragma once

#include "services/audio/Ksound.h"

namespace slotmachine::hidden {

using namespace services;

// The game's music, and all of its sounds but the machine's. The music ends with it.
class SHOAudioManager : public virtual Object {
 public:
  static const Ref<Ksound> click, popup, levelUnlocked, turnPage, clue, found, miss, prize;

  void initialize(const Callback<void()>& functionLoaded);
  // Each book has a piece for its story and one for play; the menu's is the first story's. Calls back on a later frame,
  // also when the file can't be had.
  void playMusic(int book, bool fStory, const Callback<void()>& functionPlaying = nullptr);

 private:
  void onDispose() override;

  Ref<Ksound> m_music;
};

}  // namespace slotmachine::hidden
