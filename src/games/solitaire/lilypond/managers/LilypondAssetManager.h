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
  // Only the first time that this player meets it.
  void playPowerupIntro(Ksolitairepowerup kpowerup);
};

// What the screens of one visit share.
class LilypondAssetManager : public SolitaireAssetManager {
 public:
  static constexpr Point kSizeCard{240, 300};

  explicit LilypondAssetManager(Autocleaner* owner);

  // Textures of the game's own.
  static std::string tx(std::string_view name) { return text("games/solitaire/lilypond/", name); }
  static std::string txOfPowerup(Ksolitairepowerup kpowerup);
  static FString nameOf(Ksolitairepowerup kpowerup) { return LS(text("qy.lilypond.powerup.name.", int(kpowerup))); }
  static FString descriptionOf(Ksolitairepowerup kpowerup) {
    return LS(text("qy.lilypond.powerup.text.", int(kpowerup)));
  }

  const Ref<LilypondSoundManager> soundManager;
  // Of a choice, the one that is selected is green.
  const Ref<StyleButton> buttonBlue, buttonBrown, buttonGreen, buttonChoice, buttonLeft, buttonRight;
};

}  // namespace solitaire::lilypond
