#pragma once

#include "games/solitaire/lilypond/model/LilypondLayout.h"
#include "games/solitaire/managers/SolitaireAssetManager.h"
#include "games/solitaire/managers/SolitaireSoundManager.h"

namespace solitaire::lilypond {

struct LilypondSoundManager : SolitaireSoundManager {
  static constexpr const char *explosionGlitter = "explosion_glitter.mp3",
                              *explosionGameOver = "explosion_game_over.mp3", *buttonMenu = "button_menu.mp3",
                              *waterDroplet = "water_droplet.mp3", *pellora = "pellora.mp3",
                              *undoSleeping = "undo_sleeping.mp3";

  explicit LilypondSoundManager(Autocleaner* owner) : SolitaireSoundManager(owner, "solitaire_lilypond_gpu") {}

  void stopUndoSleeping() { stop(undoSleeping); }
  // Plays the introduction of a power-up, if this player meets it for the first time.
  void playPowerupIntro(Ksolitairepowerup kpowerup);
};

// The pictures, sounds and styles that the screens of one visit share.
class LilypondAssetManager : public SolitaireAssetManager {
 public:
  static constexpr Point kSizeCard{240, 300};

  explicit LilypondAssetManager(Autocleaner* owner);

  // The full name of one of the game's textures.
  static std::string tx(std::string_view name) { return text("games/solitaire/lilypond/", name); }
  static std::string txOfPowerup(Ksolitairepowerup kpowerup);
  static FString nameOf(Ksolitairepowerup kpowerup) { return LS(text("qy.lilypond.powerup.name.", int(kpowerup))); }
  static FString descriptionOf(Ksolitairepowerup kpowerup) {
    return LS(text("qy.lilypond.powerup.text.", int(kpowerup)));
  }

  const Ref<LilypondSoundManager> soundManager;
  // `buttonChoice` is for one of several options. It is green while that is selected.
  const Ref<StyleButton> buttonBlue, buttonBrown, buttonGreen, buttonChoice, buttonLeft, buttonRight;
};

}  // namespace solitaire::lilypond
