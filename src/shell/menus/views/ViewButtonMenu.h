#pragma once

#include "app/model_view/SpriteView.h"

namespace app {
class MavMenu;
}

namespace shell {

// The base of buttons that open a menu. The menu exists while it is open: it slides in as it fades in, and closes when
// the player turns away from it.
class ViewButtonMenu : public SpriteView {
 protected:
  // `slide` leads from the open menu to where it comes from.
  ViewButtonMenu(Autocleaner* owner, MavMenu* mav, Point slide);

  // For the constructor of the subclass. The button gets a badge that counts what waits in the menu.
  void addButton(const Ref<StyleButton>& style, const Rect& rcButton, DisplayObject* dobContent);
  // While the menu is open, this area is darkened and takes no touches.
  void coverWhileOpen(const Rect& rcCover) { m_rcCover = rcCover; }
  // Fills what is shown while the menu is open, in this view's coordinates.
  virtual void buildMenu(SpriteView* popup) = 0;

 private:
  void onVisible();
  void removeMenu();

  const Ref<MavMenu> m_mav;
  const Point m_slide;
  Rect m_rcCover;
  Ref<DisplayObject> m_button, m_cover;
  Ref<SpriteView> m_popup;
  Ref<services::TweenerGroup> m_tweener;
};

}  // namespace shell
