#pragma once

#include "app/menus/MavMenu.h"
#include "app/menus/StyleMenu.h"
#include "app/model_view/SpriteView.h"

namespace app {

// An entry as a button, with icon, text, and a badge if there are notifications.
class ViewMenuItem : public SpriteView {
 public:
  ViewMenuItem(Autocleaner* owner, MavMenuItem* mav, const StyleMenu* style, double width, double height);

 private:
  void onText();

  const Ref<MavMenuItem> m_mav;
  const Rect m_rcLabel;
  const Ref<Label> m_label;
};

// A menu as a column of entries on a background. Its owner builds it when the menu opens and disposes it when it
// closes.
class ViewMenu : public SpriteView {
 public:
  // A negative `heightMenu` fits the menu to its entries. A touch of `dobIgnore`, the button that opened the menu,
  // doesn't count as outside.
  ViewMenu(Autocleaner* owner, MavMenu* mav, const Ref<StyleMenu>& style, double widthMenu, double heightMenu = -1,
           bool fCloseOnOutsideClick = true, DisplayObject* dobIgnore = nullptr);

  double width() const override { return m_widthMenu; }

 private:
  void refresh();

  const Ref<MavMenu> m_mav;
  const Ref<StyleMenu> m_style;
  const double m_widthMenu, m_heightMenu;
  Ref<DisplayObject> m_background;
  const Ref<Container> m_entries = make<Container>();
};

// A menu inside a dialog's frame. It has the frame's width, and its owner closes it.
class ViewMenuFramed : public SpriteView {
 public:
  ViewMenuFramed(Autocleaner* owner, MavMenu* mav, const Ref<StyleMenu>& style, double width);
};

}  // namespace app
