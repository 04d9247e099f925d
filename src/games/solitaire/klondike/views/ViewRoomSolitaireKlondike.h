#pragma once

#include "app/room_interface/views/ViewRoom.h"

namespace solitaire::klondike {

using namespace app;

class KlondikeAssetManager;
class MavRoomKlondike;

// The room's view. It shows the bet menu, the table or the result of a game, one at a time.
class ViewRoomSolitaireKlondike : public ViewRoom {
 public:
  ViewRoomSolitaireKlondike(Autocleaner* owner, MavRoomKlondike* mav);

 private:
  void onGame();
  void onPhase();
  void onStarting();
  void onKey(int code);
  void show(Ref<DisplayObject> screen, bool fLobby);

  const Ref<MavRoomKlondike> m_mav;
  const Ref<KlondikeAssetManager> m_assets;
  Ref<DisplayObject> m_lobbyBackground, m_screen;
};

}  // namespace solitaire::klondike
