#pragma once

#include "games/dodadu/views/DodaduAssetManager.h"

namespace gamekit {
class LabelWinnings;
}

namespace dodadu {

class MavRoomDodadu;

// The base of the two screens from which a game is started. Their buttons are disabled while the server is asked for
// one.
class ViewBetweenGames : public ViewPanel {
 protected:
  ViewBetweenGames(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets);

  // Adds a button that shows the stake, and changes to the next one.
  Button* addStakeButton(Point at);
  void addCommandButton(const Ref<StyleButton>& style, const FString& st, Point at, const Clicked& functionClick);

  const Ref<MavRoomDodadu> m_mav;
  const Ref<DodaduAssetManager> m_assets;

 private:
  void refresh();

  std::vector<Ref<Button>> m_rgbutton;
  Ref<LabelWinnings> m_labelStake;
};

class ViewLobby : public ViewBetweenGames {
 public:
  ViewLobby(Autocleaner* owner, MavRoomDodadu* mav, DodaduAssetManager* assets);
};

}  // namespace dodadu
