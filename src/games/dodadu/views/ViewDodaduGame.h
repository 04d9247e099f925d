#pragma once

#include <array>

#include "games/dodadu/views/DodaduAssetManager.h"

namespace gamekit {
class LabelWinnings;
}

namespace dodadu {

class MavGameState;
class MavRoomDodadu;
class ViewGameBoardMe;

// The panel with another player's game.
class ViewOpponent : public ViewPanel {
 public:
  ViewOpponent(Autocleaner* owner, MavGameState* state, const std::string& name);

  const Ref<MavGameState> state;
  const Ref<Container> placeOfAvatar = make<Container>();

 private:
  void onMoved();

  Ref<Label> m_labelRound, m_labelStatus;
  Ref<LabelNumber> m_labelPoints;
  Ref<ViewPanel> m_dice;
};

// The other players' panels, four at most. A fifth player is shown when one of the others leaves.
class ViewPanelOpponents : public ViewPanel {
 public:
  ViewPanelOpponents(Autocleaner* owner, MavRoomDodadu* mav);

  void updateAvatar(int32_t userid, DisplayObject* avatar);

 private:
  void onGames();

  const Ref<MavRoomDodadu> m_mav;
  std::array<Ref<ViewOpponent>, 4> m_places;
  std::array<Ref<Label>, 4> m_labelsFree;
  std::map<int32_t, Weak<DisplayObject>> m_mp_userid_avatar;
};

// The table: the player's panel, the opponents' panel, and a bar above and below them.
class ViewDodaduGame : public ViewPanel {
 public:
  ViewDodaduGame(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets);

  void addPlayer(int32_t userid, DisplayObject* avatar);
  // The layer for chat bubbles. It begins at the lower edge of the upper bar.
  const Ref<Container> layerOfChatBubbles = make<Container>();

 private:
  void addTopBar();
  void addBottomBar();
  void refreshTopBar();
  void refreshBottomBar();

  const Ref<MavRoomDodadu> m_mav;
  const Ref<DodaduAssetManager> m_assets;
  Ref<ViewGameBoardMe> m_board;
  Ref<ViewPanelOpponents> m_opponents;
  Ref<Label> m_labelRound, m_labelMega, m_labelMegaHow, m_labelAdvice;
  Ref<LabelWinnings> m_labelStake, m_labelMegaPrize;
  Ref<Button> m_buttonRoll, m_buttonBank, m_buttonNextRound, m_buttonNewGame;
};

}  // namespace dodadu
