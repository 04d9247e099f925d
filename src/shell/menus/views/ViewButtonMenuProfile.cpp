/*
 * Builds a button out of the player's head and name, and fills its popup with a framed menu that
 * is lined up with the button.
 */
#include "shell/menus/views/ViewButtonMenuProfile.h"

#include "app/menus/ViewMenu.h"
#include "display/text_rendering/KstyleText.h"
#include "platform/glaze/Shapes.h"
#include "shell/ground/KstyleShell.h"
#include "shell/ground/PlayerViews.h"

namespace shell {

ViewButtonMenuProfile::ViewButtonMenuProfile(Autocleaner* owner, MavMenu* mav, const Frame& frame)
    : ViewButtonMenu(owner, mav, {0, -80}), m_mav(mav), m_frame(frame) {
  setName("profile_menu");
  Rect rcButton = frame.rcButtonProfile();
  auto content = make<Container>();
  auto head = make<ViewHeadshotMe>(this, 128);
  auto name =
      make<ViewNameMe>(this, KstyleText::SmallButton->clone().size(46).finish(), rcButton.width - 50, Krefpt::Center);
  Layr::listV(Krefpt::Top, 0, {head, name}, content);
  Layr::centerX(name, head);
  // This quad with alpha 0 gives the content an extent from its top to the lower edge of the name.
  content->addChild(mkQuad(name->width(), name->y() + name->height(), 0, 0));
  addButton(KstyleShell::Tile, rcButton, content);
  coverWhileOpen({0, 0, frame.width, frame.height});
}

void ViewButtonMenuProfile::buildMenu(SpriteView* popup) {
  constexpr double kWidth = 700;
  Rect rcButton = m_frame.rcButtonProfile();
  auto menu = make<ViewMenuFramed>(popup, m_mav, KstyleShell::Menu, kWidth);
  // Either the left edges of menu and button meet, or the right ones: a button that ends at 1800
  // puts the menu at 1100.
  menu->setPosition(m_frame.fInfoBarOnTop() ? rcButton.x : rcButton.right() - kWidth, rcButton.bottom() + 16);
  popup->addChild(menu);
}

}  // namespace shell
