#pragma once

#include "games/speed21/views/Speed21Assets.h"

namespace gamekit {
class LabelWinnings;
}

namespace speed21 {

class MavRoomSpeed21;

// The base of the menus: a panel with a title, and two buttons at its foot.
class Speed21Menu : public ViewPanel {
 protected:
  Speed21Menu(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets, const FString& stTitle, double height);

  using Command = void (MavRoomSpeed21::*)();
  void addButtons(const FString& stBack, Command commandBack, const FString& stNext, Command commandNext);
  Ref<LabelWinnings> addGems(int32_t gems, const Rect& box);
  // Turns a box within the panel into the room's coordinates.
  Rect in(const Rect& box) const { return box.moved(m_panel.x, m_panel.y); }

  const Ref<MavRoomSpeed21> m_mav;
  const Ref<Speed21Assets> m_assets;
  Rect m_panel;
};

// The first menu, which explains the game and its scores.
class TitleMenuView : public Speed21Menu {
 public:
  TitleMenuView(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets);
};

class BetMenuView : public Speed21Menu {
 public:
  BetMenuView(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets);
};

class PowerUpMenuView : public Speed21Menu {
 public:
  PowerUpMenuView(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets);

 private:
  void onChoice();

  std::vector<Ref<Button>> m_rgbutton;
};

// The summary after a game. Score, coins and buttons appear when the server has answered.
class GameOverMenuView : public Speed21Menu {
 public:
  GameOverMenuView(Autocleaner* owner, MavRoomSpeed21* mav, Speed21Assets* assets);

 private:
  void addLine(const FString& st, std::optional<int32_t> count, int32_t points);
  void showRestartButtons();

  int m_cline = 0;
};

}  // namespace speed21
