/*
 * Holds Klondike's sounds and button styles, and the helpers that name its textures and size its
 * buttons. The members are built once in the constructor and are const, so the references stay the
 * same for the manager's lifetime.
 */
#pragma once

#include "games/solitaire/managers/SolitaireAssetManager.h"
#include "games/solitaire/managers/SolitaireSoundManager.h"

namespace solitaire::klondike {

struct KlondikeSoundManager : SolitaireSoundManager {
  // Bare file names: whoever needs a full path puts the folder in front, as the button builder
  // does for click sounds.
  static constexpr const char *lose = "fail.mp3", *lastCard = "fireworks.mp3", *win = "fullcleared.mp3",
                              *par = "brokeeven.mp3", *buttonClick = "button_click.mp3",
                              *betClick = "bet_selection.mp3", *deckCycle = "deck_cycle.mp3",
                              *revealCard = "reveal_card.mp3", *autowinMoveCard = "autowin_card_move.mp3";

  explicit KlondikeSoundManager(Autocleaner* owner) : SolitaireSoundManager(owner, "solitaire_klondike_gpu") {}
};

// The pictures, sounds and styles that the screens of one visit share.
class KlondikeAssetManager : public SolitaireAssetManager {
 public:
  static constexpr Point DEFAULT_BUTTON_SIZE{440, 170};

  explicit KlondikeAssetManager(Autocleaner* owner);

  // The full name of one of the game's textures.
  static std::string tx(std::string_view name) { return text("games/solitaire/klondike/", name); }
  // Takes the box's origin, not its centre: {100, 50} gives {100, 50, 440, 170}.
  static Rect boxOfButton(Point at) { return {at.x, at.y, DEFAULT_BUTTON_SIZE.x, DEFAULT_BUTTON_SIZE.y}; }

  const Ref<KlondikeSoundManager> sounds;
  const Ref<StyleButton> buttonSecondary, buttonGreen, buttonBet;
};

}  // namespace solitaire::klondike
