#pragma once

#include "app/model_view/SpriteView.h"

namespace display {
class ListboxLazy;
}

namespace shell {

class MavGamesMenu;

// The list of a category: recommended games, if it has any, and then all games.
class ViewGamesMenu : public SpriteView {
 public:
  // `marginRightExtend` is the width of the margin at the right, outside `width`, where the scroll bar lies.
  ViewGamesMenu(Autocleaner* owner, MavGamesMenu* mav, double width, double height, double marginRightExtend);

  // The height of everything in the list.
  double heightTiles() const;

 private:
  void fill();

  const Ref<MavGamesMenu> m_mav;
  const double m_width;
  Ref<ListboxLazy> m_listbox;
  Ref<DisplayObject> m_spinner;
};

}  // namespace shell
