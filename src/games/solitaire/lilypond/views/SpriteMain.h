/*
 * Declares the view of one board: its model, its card sprites, and the panels and popups around
 * them. The handlers at the end of the private methods take no arguments, so what they show has to
 * come from the members.
 */
#pragma once

#include <map>

#include "core/helpers/Delayer.h"
#include "games/solitaire/lilypond/mavs/MavRoomLilypond.h"
#include "games/solitaire/lilypond/views/BoardParts.h"
#include "games/solitaire/views/GspriteMoney.h"

namespace solitaire::lilypond {

// The screen of one game. Flying cards only illustrate what has happened already, so the player never has to wait for
// them.
class SpriteMain : public ViewPanel {
 public:
  SpriteMain(Autocleaner* owner, MavRoomLilypond* room, LilypondAssetManager* assets);

 private:
  struct SpriteCard {
    Card card;
    Ref<SpriteSolitaireCard> sprite;
  };

  void addControls();
  void setLayout(int32_t dtickBetweenFlips);
  Ref<SpriteSolitaireCard> addCard(const CardDataLilypond& card);
  void onCardTouched(const std::string& cardName, glaze::TouchEvent& event);
  void playAt(const std::string& skeleton, const std::string& armature, Point at, double scale);
  void refresh();
  void showHint();
  void askToGiveUp();

  void onMatched();
  void onTurned();
  void onPowerupUsed();
  void onState();

  const Ref<MavRoomLilypond> m_room;
  // Const, so a view can't move on to another board. ViewRoomSolitaireLilypond makes a new
  // SpriteMain whenever the board changes.
  const Ref<MavBoard> m_game;
  const Ref<LilypondAssetManager> m_assets;
  // Exists before the constructor's body runs, while the references below start out null.
  const Ref<Container> m_layerCards = make<Container>();
  std::map<std::string, SpriteCard> m_cards;
  Ref<GspriteMoney> m_moneyWon, m_moneyNext;
  Ref<SpriteDrawPile> m_drawPile;
  Ref<SpritePowerupsBar> m_bar;
  Ref<SpritePopupTutorial> m_tutorial;
  Ref<DisplayObject> m_hint;
  Ref<ViewPanel> m_prompt;
  Timer m_timerHint{this};
};

}  // namespace solitaire::lilypond
