#pragma once

#include "app/model_view/SpriteView.h"

namespace app {
class MavMenu;
}

namespace shell {

// The base of buttons that open a menu. The menu's view exists only while it is open. It slides in, and closes on a
// click outside or Escape.
class ViewButtonMenu : public SpriteView {
 protected:
  // `slide` is the offset from which the menu slides in.
  ViewButtonMenu(Autocleaner* owner, MavMenu* mav, Point slide);

  // Adds the button, with a badge for the menu's notifications. Subclasses call it in their constructor.
  void addButton(const Ref<StyleButton>& style, const Rect& rcButton, DisplayObject* dobContent);
  // Sets an area that is darkened and takes no touches while the menu is open.
  void coverWhileOpen(const Rect& rcCover) { m_rcCover = rcCover; }
  // Builds the open menu, in this view's coordinates.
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
