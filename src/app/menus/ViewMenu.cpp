/*
 * Turns a menu's model into a column of buttons on a background. ViewMenu ties refresh() to the
 * vector of entries; refresh() drops the old column, makes a ViewMenuItem for each entry and then
 * sets the background's height from the space they took. An item keeps its label in step with its
 * entry's text, and sends a press to the entry's command. ViewMenuFramed puts such a menu on a
 * panel that is sized from it.
 */
#include "app/menus/ViewMenu.h"

#include <algorithm>

#include "app/menus/ViewBadge.h"
#include "display/buttons/Button.h"
#include "display/layout/HelperDob.h"
#include "display/modal/HelperOutsideClick.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "display/texture_assets/Txman.h"

namespace app {

// The label's box begins at xLabel() and ends 40 before the right edge: a width of 300 and an
// xLabel() of 60 leave 200 for the text.
ViewMenuItem::ViewMenuItem(Autocleaner* owner, MavMenuItem* mav, const StyleMenu* style, double width, double height)
    : SpriteView(owner),
      m_mav(mav),
      m_rcLabel{style->xLabel(), 0, width - style->xLabel() - 40, height},
      m_label(mkLabel(mav->st(), style->styleButton()->styleText())) {
  auto content = make<Container>();
  content->addChild(mkQuad(width, height, 0, 0));
  if (!mav->txname.empty()) {
    Ref<ImageX> icon = mkImage(mav->txname);
    // The smaller of the row's height and the label's offset sets the limit, so the icon stays
    // clear of the text: 50 and 60 give 50 * 0.68 = 34.
    HelperDob::scaleToFit(icon, -1, std::min(height, style->xLabel()) * 0.68);
    Layr::centerX(style->xLabel() / 2 + 10, icon, content);
    Layr::centerY(height / 2, icon);
  }
  content->addChild(m_label);
  content->addChild(
      make<ViewBadge>(this, mav, mav->prop_countNotification, mav->countNotification(), Point{width - 70, height / 2}));
  subscribe(mav, mav->prop_st, {this, &ViewMenuItem::onText}, true);
  addChild(mkButton(style->styleButton(), content, width, height, {mav, &MavMenuItem::command_pick}));
}

void ViewMenuItem::onText() {
  m_label->setSt(m_mav->st());
  // The scale left by the previous text is undone before the label is measured; otherwise a short
  // text after a long one would stay small.
  m_label->setScale(1);
  HelperDob::shrinkToFit(m_label, m_rcLabel.width, m_rcLabel.height);
  m_label->setX(m_rcLabel.x);
  Layr::centerY(m_rcLabel.height / 2, m_label);
}

ViewMenu::ViewMenu(Autocleaner* owner, MavMenu* mav, const Ref<StyleMenu>& style, double widthMenu, double heightMenu,
                   bool fCloseOnOutsideClick, DisplayObject* dobIgnore)
    : SpriteView(owner), m_mav(mav), m_style(style), m_widthMenu(widthMenu), m_heightMenu(heightMenu) {
  if (!style->txnameAtlas().empty()) txman()->useAtlas(style->txnameAtlas());
  double widthBackground = widthMenu + style->dxDropShadow();
  // The height isn't known until the entries are laid out, so the quad starts with a height of 1
  // and refresh() sets the final one.
  if (style->txnameBackground().empty()) {
    m_background = mkQuad(widthBackground, 1, 0, 0);
  } else if (style->sliceBackground()) {
    m_background = mkSlice(style->txnameBackground(), *style->sliceBackground(), widthBackground);
  } else {
    m_background = mkImage(style->txnameBackground(), widthBackground);
  }
  addChild(m_background);
  addChild(m_entries);
  subscribeVector(mav->rgmavMenuItem(), {this, &ViewMenu::refresh}, true);
  if (fCloseOnOutsideClick) {
    make<HelperOutsideClick>(this, this, std::vector<DisplayObject*>{dobIgnore},
                             Callback<void()>{mav, &MavMenu::command_hideMenu});
  }
}

void ViewMenu::refresh() {
  m_entries->removeChildren(true);
  const std::string& txnameDivider = m_style->txnameDivider();
  double heightItem = m_style->styleButton()->heightDefault();
  double heightDivider = txnameDivider.empty() ? 0 : ManifestTexture::getHeight(txnameDivider);
  double y = 0;
  for (MavMenuItem* mavMenuItem : *m_mav->rgmavMenuItem()) {
    // `y` is above 0 from the second entry on, so no divider stands above the first. The divider
    // fills the gap that the previous entry left: with entries of 50 and a divider of 4, the
    // second entry starts at 54 and its divider at 50.
    if (y > 0 && !txnameDivider.empty()) {
      Layr::alignY(Krefpt::Top, y - heightDivider, mkImage(txnameDivider, m_widthMenu).get(), m_entries);
    }
    Layr::alignY(Krefpt::Top, y, make<ViewMenuItem>(this, mavMenuItem, m_style, m_widthMenu, heightItem).get(),
                 m_entries);
    y += heightItem + heightDivider;
  }
  // Without dividers, three entries of 50 and a shadow of 6 give 156. An empty menu that fits its
  // entries keeps just the shadow's height.
  m_background->setHeight((m_heightMenu < 0 ? y : m_heightMenu) + m_style->dyDropShadow());
}

ViewMenuFramed::ViewMenuFramed(Autocleaner* owner, MavMenu* mav, const Ref<StyleMenu>& style, double width)
    : SpriteView(owner) {
  constexpr double kMargin = 26;
  // The margin is taken off on both sides: a frame of 400 leaves 400 - 52 = 348 for the menu.
  auto menu = make<ViewMenu>(this, mav, style, width - 2 * kMargin, -1, false);
  menu->setPosition(kMargin, kMargin);
  // The menu is made first because the panel's height comes from it, but the panel is added first
  // so that it lies behind the menu.
  addChild(KstyleGame::mkPanel(this, width, menu->height() + 2 * kMargin));
  addChild(menu);
}

}  // namespace app
