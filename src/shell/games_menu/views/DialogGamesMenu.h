#pragma once

#include "app/model_view/DialogView.h"

namespace shell {

class MavGamesMenu;
class ViewGamesMenu;
class ViewRoomdestSelected;

// Shows a category's list of games, which fills the screen if it is long enough, or the panel of the selected game.
class DialogGamesMenu : public DialogView {
 public:
  DialogGamesMenu(Autocleaner* owner, MavGamesMenu* mav);

 private:
  void onLevel();
  void onSelection();
  void fit();

  const Ref<MavGamesMenu> m_mav;
  Ref<Label> m_labelLevel;
  Ref<ViewGamesMenu> m_list;
  Ref<ViewRoomdestSelected> m_panel;
};

}  // namespace shell
