#pragma once

#include "gamekit/effects/Sounds.h"

namespace solitaire {

using namespace gamekit;

// The sounds that both solitaires have. Each has them in its own folder.
class SolitaireSoundManager : public Sounds {
 public:
  static constexpr const char *music = "backgroundmusic.mp3", *ambience = "ambience.mp3", *deal = "bet.mp3",
                              *noMatch = "invalid.mp3", *moveCard = "cardmove.mp3", *hint = "hint_appear.mp3";
  static constexpr int kDrawSounds = 6, kMatchSounds = 9;

  // Also starts the music and the ambience.
  SolitaireSoundManager(Autocleaner* owner, std::string_view urlPlace);

  // These functions play the sound of a draw or match. `draw` and `match` count those in a row, from 0. The sounds get
  // higher, and beyond the last one it is repeated.
  void playDraw(int draw);
  void playMatch(int match);
};

}  // namespace solitaire
