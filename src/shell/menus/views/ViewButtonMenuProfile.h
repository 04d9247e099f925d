#pragma once

#include "shell/ground/Frame.h"
#include "shell/menus/views/ViewButtonMenu.h"

namespace shell {

// The player's head and name, which open the menu of his own things.
class ViewButtonMenuProfile : public ViewButtonMenu {
 public:
  ViewButtonMenuProfile(Autocleaner* owner, MavMenu* mav, const Frame& frame);

 private:
  void buildMenu(SpriteView* popup) override;

  const Ref<MavMenu> m_mav;
  const Frame m_frame;
};

}  // namespace shell
