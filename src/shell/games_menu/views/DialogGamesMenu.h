#pragma once

#include "app/model_view/DialogView.h"

namespace shell {

class MavGamesMenu;
class ViewGamesMenu;
class ViewRoomdestSelected;

// Fills the screen with the list of a category, or with the panel of the game that is selected.
class DialogGamesMenu : public DialogView {
 public:
  DialogGamesMenu(Autocleaner* owner, MavGamesMenu* mav);

 private:
  void onLevel();
  void onSelection();

  const Ref<MavGamesMenu> m_mav;
  Ref<Label> m_labelLevel;
  Ref<ViewGamesMenu> m_list;
  Ref<ViewRoomdestSelected> m_panel;
};

}  // namespace shell
