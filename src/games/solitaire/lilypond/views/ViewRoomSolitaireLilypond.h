#pragma once

#include "app/room_interface/views/ViewRoom.h"

namespace solitaire::lilypond {

using namespace app;

class LilypondAssetManager;
class MavRoomLilypond;

// The room's view: the pond, with the board or one of the popups on it.
class ViewRoomSolitaireLilypond : public ViewRoom {
 public:
  ViewRoomSolitaireLilypond(Autocleaner* owner, MavRoomLilypond* mav);

 private:
  void onBoard();
  void onScreen();
  void onWaiting();
  void onKey(int code);
  Ref<DisplayObject> mkPopup();

  const Ref<MavRoomLilypond> m_mav;
  const Ref<LilypondAssetManager> m_assets;
  Ref<DisplayObject> m_spriteMain, m_popup;
};

}  // namespace solitaire::lilypond
