/*
 * Turns the visibility of a menu's model into a view that slides in and out. The button and a
 * click outside only send commands to the model; onVisible() then reacts to the change, builds or
 * dismisses the popup and its dark cover, and starts the tween. A subclass supplies the content
 * through buildMenu().
 */
#include "shell/menus/views/ViewButtonMenu.h"

#include "app/menus/MavMenu.h"
#include "app/menus/ViewBadge.h"
#include "app/model_view/ViewArea.h"
#include "display/buttons/Button.h"
#include "display/modal/HelperOutsideClick.h"
#include "platform/glaze/Shapes.h"
#include "services/tweening/TweenerGroup.h"

namespace shell {

ViewButtonMenu::ViewButtonMenu(Autocleaner* owner, MavMenu* mav, Point slide)
    : SpriteView(owner), m_mav(mav), m_slide(slide) {
  subscribe(mav, mav->prop_fVisible, {this, &ViewButtonMenu::onVisible});
}

void ViewButtonMenu::addButton(const Ref<StyleButton>& style, const Rect& rcButton, DisplayObject* dobContent) {
  addChild(m_button = mkButton(style, dobContent, rcButton.width, rcButton.height,
                               {m_mav.get(), &MavMenu::command_toggleMenu}));
  m_button->setPosition(rcButton.x, rcButton.y);
  // The badge is centred 46 inside the top right corner: on a button at x 0 with a width of 200,
  // at x 154.
  addChild(make<ViewBadge>(this, m_mav, m_mav->prop_countNotification, m_mav->countNotification(),
                           Point{rcButton.right() - 46, rcButton.y + 46}));
}

void ViewButtonMenu::onVisible() {
  bool fVisible = m_mav->fVisible();
  // Opening and closing can overlap, and two tweens mustn't move the same popup.
  if (m_tweener) m_tweener->dispose();
  if (fVisible) {
    // If the menu is reopened while it slides out, the old popup and cover are still there.
    removeMenu();
    // The popup has the same origin as this view, and is moved as a whole.
    m_popup = make<SpriteView>(this);
    buildMenu(m_popup);
    m_popup->setPosition(m_slide.x, m_slide.y);
    m_popup->setAlpha(0);
    addChildAt(m_popup, 0);
    // Both are inserted at index 0, so the cover, added last, lies below the popup, and the button
    // stays above them.
    addChildAt(m_cover = mkQuad(m_rcCover.width, m_rcCover.height, 0), 0);
    m_cover->setPosition(m_rcCover.x, m_rcCover.y);
    m_cover->setAlpha(0);
    // The button is exempt because it toggles the menu itself; otherwise one press could hide the
    // menu and open it again.
    make<HelperOutsideClick>(m_popup, m_popup, std::vector<DisplayObject*>{m_button},
                             Callback<void()>{m_mav.get(), &MavMenu::command_hideMenu});
  }
  if (!m_popup || m_mav->dtickShowHide() == 0) return removeMenu();

  // A menu that is sliding out no longer takes presses.
  m_popup->setTouchable(fVisible);
  m_tweener = mkTweenerGroup(m_mav->dtickShowHide(), &EasingCubic::easeOut);
  Point at = fVisible ? Point() : m_slide;
  m_tweener->add(m_popup)->tweenTo("x", at.x)->tweenTo("y", at.y)->tweenTo("alpha", fVisible);
  m_tweener->add(m_cover)->tweenTo("alpha", fVisible ? 0.5 : 0);
  if (!fVisible) m_tweener->setComplete({this, &ViewButtonMenu::removeMenu});
  m_tweener->start();
}

void ViewButtonMenu::removeMenu() {
  takeAway(m_popup);
  takeAway(m_cover);
}

}  // namespace shell
