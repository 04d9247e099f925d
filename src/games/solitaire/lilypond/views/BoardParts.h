#pragma once

#include "gamekit/screens/ViewPanel.h"
#include "games/solitaire/lilypond/managers/LilypondAssetManager.h"
#include "games/solitaire/views/SpriteSolitaireCard.h"

// The views around the board. All are laid out in the room's coordinates.
namespace solitaire::lilypond {

class MavBoard;

// The draw pile with its number of cards, the open card beside it, and the combo.
class SpriteDrawPile : public ViewPanel {
 public:
  static constexpr Point kPile{2100, 1740}, kOpenCard{2420, 1740};

  SpriteDrawPile(Autocleaner* owner, MavBoard* game, LilypondAssetManager* assets, std::string txnameBack);

  // These functions show a new open card: drawn from the pile, matched on the board, or at once.
  void drawCard();
  void animateMatch(Point from, double rotation);
  void setTopCard();
  void showCardsAdded();
  void refresh();

 private:
  SpriteSolitaireCard* addOpenCard(Point at);

  const Ref<MavBoard> m_game;
  const Ref<LilypondAssetManager> m_assets;
  const std::string m_txnameBack;
  const Ref<Container> m_openCards = make<Container>();
  Ref<Button> m_buttonPile;
  Ref<LabelNumber> m_labelCount;
  Ref<Label> m_labelCombo;
};

// Shows the next three cards of the draw pile, and lets the player pick one.
class SpriteScryAndPick : public ViewPanel {
 public:
  SpriteScryAndPick(Autocleaner* owner, MavBoard* game, const std::string& txnameBack);
};

// The undo button, and three places for the player's power-ups.
class SpritePowerupsBar : public ViewPanel {
 public:
  SpritePowerupsBar(Autocleaner* owner, MavBoard* game);

  void refresh();
  // Shows that only a power-up can help now.
  void showHint();

 private:
  struct Place {
    Ksolitairepowerup kpowerup = Ksolitairepowerup::none;
    Ref<Button> button;
  };

  void fill(int iplace, Ksolitairepowerup kpowerup);
  void onTouched(Ksolitairepowerup kpowerup, glaze::TouchEvent& event);
  void showTooltip(const FString& stTitle, const FString& st);

  const Ref<MavBoard> m_game;
  std::array<Place, 4> m_places;
  Ref<ViewPanel> m_tooltip;
};

// The tutorial: three bubbles with arrows, which lead through the first board.
class SpritePopupTutorial : public ViewPanel {
 public:
  enum class Action { Played = 1, Turned };

  explicit SpritePopupTutorial(Autocleaner* owner);
  void actionTaken(Action action);

 private:
  void showStep(int istep);

  int m_istep = 0;
  Ref<ViewPanel> m_bubble;
};

}  // namespace solitaire::lilypond
