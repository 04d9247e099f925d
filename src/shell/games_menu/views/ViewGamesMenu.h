#pragma once

#include "app/model_view/SpriteView.h"

namespace display {
class ListboxLazy;
}

namespace shell {

class MavGamesMenu;

// The list of a category: the games that it recommends, if it does, and then all.
class ViewGamesMenu : public SpriteView {
 public:
  // The scroll bar lies in the margin beyond its width.
  ViewGamesMenu(Autocleaner* owner, MavGamesMenu* mav, double width, double height, double marginRightExtend);

  // Of all that it lists.
  double heightTiles() const;

 private:
  void fill();

  const Ref<MavGamesMenu> m_mav;
  const double m_width;
  Ref<ListboxLazy> m_listbox;
  Ref<DisplayObject> m_spinner;
};

}  // namespace shell
