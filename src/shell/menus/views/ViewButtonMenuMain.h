#pragma once

#include "shell/ground/Frame.h"
#include "shell/menus/views/ViewButtonMenu.h"

namespace shell {

class MavMenuMain;

// The logo at the top left, which opens the main menu: the player, the entries, and the button that signs out.
class ViewButtonMenuMain : public ViewButtonMenu {
 public:
  ViewButtonMenuMain(Autocleaner* owner, MavMenuMain* mav, const Frame& frame);

 private:
  void buildMenu(SpriteView* popup) override;
  void addPlayerCard(SpriteView* popup, const Rect& rect);
  void addProfileHint(SpriteView* popup);
  void onDevMenuVisible();

  const Ref<MavMenuMain> m_mav;
  const Frame m_frame;
  Weak<SpriteView> m_popup;
  Ref<DisplayObject> m_viewMenuDev;
};

}  // namespace shell
