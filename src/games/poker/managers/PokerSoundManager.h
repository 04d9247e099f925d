#pragma once

#include "gamekit/effects/Sounds.h"

namespace poker {

class PokerSoundManager : public gamekit::Sounds {
 public:
  explicit PokerSoundManager(core::Autocleaner* owner) : Sounds(owner, "i/zv/world/poker_gpu/sounds/") {}

  const Sound music = "music.mp3", ambience = "ambience.mp3";
  const Sound deal{"card_deal.mp3", 1, 60}, flip = "card_flip.mp3", fold = "fold.mp3", check = "check.mp3";
  const Sound bet = "bet.mp3", allIn = "all_in.mp3", collect = "collect_chips.mp3";
  const Sound myTurn = "my_turn.mp3", hurry = "turn_clock.mp3", win = "win.mp3", winBig = "win_big.mp3";
};

}  // namespace poker
