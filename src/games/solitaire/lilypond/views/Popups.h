/*
 * Declares the popups of the room, which share a base that keeps the room and the assets and draws
 * the titled panel. The private methods are handlers for properties or timers and helpers of the
 * constructors. The members are the parts that these have to reach again after construction.
 */
#pragma once

#include "games/solitaire/lilypond/managers/LilypondAssetManager.h"
#include "games/solitaire/views/GspriteMoney.h"

// The screens before and after a game. Each is made when it is shown.
namespace solitaire::lilypond {

class MavRoomLilypond;

// The constructor is protected, so this class serves only as a base.
class SpritePopup : public ViewPanel {
 protected:
  SpritePopup(Autocleaner* owner, MavRoomLilypond* mav, LilypondAssetManager* assets);
  // Adds a panel, with the title on a ribbon across its upper edge.
  void addPanel(const Rect& box, const FString& stTitle);

  const Ref<MavRoomLilypond> m_mav;
  const Ref<LilypondAssetManager> m_assets;
};

class SpritePopupLobby : public SpritePopup {
 public:
  SpritePopupLobby(Autocleaner* owner, MavRoomLilypond* mav, LilypondAssetManager* assets);

 private:
  void onMode();
  void onCardBack();

  Ref<Button> m_buttonMap, m_buttonRandom;
  Ref<ImageX> m_imageCardBack;
};

class SpritePopupMap : public SpritePopup {
 public:
  SpritePopupMap(Autocleaner* owner, MavRoomLilypond* mav, LilypondAssetManager* assets);

 private:
  void refreshCurrentMap();

  // Holds all that belongs to one map, so that it can be replaced as a whole.
  Ref<ViewPanel> m_map;
};

class SpritePopupBuyPowerups : public SpritePopup {
 public:
  SpritePopupBuyPowerups(Autocleaner* owner, MavRoomLilypond* mav, LilypondAssetManager* assets);

 private:
  void onCount();

  Ref<Label> m_labelCount;
  // Made again by onCount whenever the number of games changes.
  Ref<ButtonText> m_buttonPlay;
};

class SpritePopupRules : public SpritePopup {
 public:
  SpritePopupRules(Autocleaner* owner, MavRoomLilypond* mav, LilypondAssetManager* assets);
};

class SpritePopupGameOver : public SpritePopup {
 public:
  SpritePopupGameOver(Autocleaner* owner, MavRoomLilypond* mav, LilypondAssetManager* assets);

 private:
  void addLine(const FString& st, double coins);
  void count(GspriteMoney* money, double coins);
  void addButtons(bool fWon);

  // The number of lines added so far; it gives the next line its height and delay.
  int m_cline = 0;
  Ref<GspriteMoney> m_moneyTotal;
};

}  // namespace solitaire::lilypond
