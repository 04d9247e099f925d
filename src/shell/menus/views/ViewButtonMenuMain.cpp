/*
 * Lays out the main menu's button and, each time it opens, the panel below the top bar. The panel
 * is filled from both ends: the player's card at the top, the button for signing out at the bottom
 * if there is one, and the entries in the space between. The developers' menu is a separate frame
 * beside the panel, added to the same popup, so it moves and disappears with it.
 */
#include "shell/menus/views/ViewButtonMenuMain.h"

#include "app/menus/ViewMenu.h"
#include "display/buttons/ButtonText.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/LabelIcon.h"
#include "display/texture_assets/ImageX.h"
#include "services/game_context/Plat.h"
#include "shell/ground/KstyleShell.h"
#include "shell/ground/PlayerViews.h"
#include "shell/menus/mavs/ShellMenus.h"

namespace shell {

namespace viewButtonMenuMain_cpp {
constexpr double kWidth = 800, kMargin = 36, kHeightSignout = 110;
}

// The panel slides in from the left by half its width, from x -400 to 0.
ViewButtonMenuMain::ViewButtonMenuMain(Autocleaner* owner, MavMenuMain* mav, const Frame& frame)
    : ViewButtonMenu(owner, mav, {-viewButtonMenuMain_cpp::kWidth / 2, 0}), m_mav(mav), m_frame(frame) {
  auto content = make<Container>();
  Ref<ImageX> logo = mkImage("shared/logos/horizontal/400x120", 380, 114);
  Ref<LabelIcon> label = mkLabelIcon("shell_new/icons/menu", LS("qy.shell.menu"), KstyleText::SmallButton, -1, -1, 18);
  Layr::listV(Krefpt::Top, 0, {logo, 4, label}, content);
  Layr::centerX(logo, label);
  addButton(KstyleShell::Tile, frame.rcButtonMain(), content);
  // The base reads this area when the menu opens, so it has to be set before that. It spans the
  // whole frame.
  coverWhileOpen({0, 0, frame.width, frame.height});
  subscribe(mav->mavMenuDev(), mav->mavMenuDev()->prop_fVisible, {this, &ViewButtonMenuMain::onDevMenuVisible});
}

void ViewButtonMenuMain::buildMenu(SpriteView* popup) {
  using namespace viewButtonMenuMain_cpp;
  // The base owns the popup. This weak reference lets onDevMenuVisible() add to it without keeping
  // it alive after the menu has closed.
  m_popup = popup;
  Rect rcPanel{0, Frame::heightTopBar, kWidth, m_frame.height - Frame::heightTopBar};
  Layr::alignY(Krefpt::Top, rcPanel.y,
               popup->mkSlice("features/main_menu/bg", Slice9(40, 40, 40, 40), rcPanel.width, rcPanel.height).get(),
               popup);
  Rect rect = rcPanel.grown(-kMargin, -kMargin);
  // On a phone the card is lower, so that the entries can be pressed. The level is beside the room there, too.
  double heightCard = Plat::fPhone() ? 136 : 240, yTop = rect.y + heightCard + 20, yBottom = rect.bottom();
  addPlayerCard(popup, {rect.x, rect.y, rect.width, heightCard});
  // Without this item yBottom stays at the edge of the panel, and the entries get the room of the
  // button as well.
  if (MavMenuItem* mavSignout = m_mav->mavMenuItemSignout()) {
    Ref<ButtonText> button = popup->mkButtonText(KstyleGame::SmallSecondary, mavSignout->st(), rect.width,
                                                 kHeightSignout, {mavSignout, &MavMenuItem::command_pick});
    button->setPosition(rect.x, yBottom - kHeightSignout);
    popup->addChild(button);
    yBottom = button->y() - 20;
  }

  // The entries share the height that is left.
  double heightItem = int32_t((yBottom - yTop) / m_mav->rgmavMenuItem()->length()) - KstyleShell::heightDivider;
  Ref<StyleButton> styleButton =
      StyleButtonTx::clone(KstyleShell::Menu->styleButton()).heightDefault(heightItem).finish();
  auto menu =
      make<ViewMenu>(popup, m_mav, KstyleShell::Menu->clone().styleButton(styleButton).finish(), rect.width, -1, false);
  menu->setPosition(rect.x, yTop);
  popup->addChild(menu);
  if (m_mav->fNeedToShowProfileMenuPopup()) addProfileHint(popup);
}

// The head is 40 lower than the card, which leaves 20 above and below: 200 in a card of 240, 96 in
// one of 136. The 70 taken from the text's width covers the 20 at the left, the gap of 24 after
// the head, and 26 at the right.
void ViewButtonMenuMain::addPlayerCard(SpriteView* popup, const Rect& rect) {
  auto content = make<Container>();
  auto head = make<ViewHeadshotMe>(popup, rect.height - 40);
  double widthText = rect.width - head->width() - 70;
  auto name = make<ViewNameMe>(popup, KstyleShell::Name, widthText, Krefpt::Left);
  content->addChild(head);
  std::vector<Layp> rglayp{name};
  // Only the card of 240 passes this test; the phone's card of 136 shows just the name.
  if (rect.height > 200) rglayp.insert(rglayp.end(), {4, make<ViewLevelMe>(popup, widthText, Krefpt::Left)});
  Layr::listV(Krefpt::Center, head, rglayp, content);
  Layr::alignX(Krefpt::Left, head->width() + 24, rglayp);
  Ref<Button> button = popup->mkButton(KstyleGame::Tile, nullptr, rect.width, rect.height,
                                       {m_mav.get(), &MavMenuMain::command_openProfile});
  button->setName("player_card");
  button->setPosition(rect.x, rect.y);
  content->setPosition(rect.x + 20, rect.y + 20);
  // The content lies over the button as a sibling, so it must let presses through to it.
  content->setTouchable(false);
  popup->addChild(button);
  popup->addChild(content);
}

// Adds a speech bubble that points at the profile button, from the side where there is room.
void ViewButtonMenuMain::addProfileHint(SpriteView* popup) {
  bool fAtRight = m_frame.fInfoBarOnTop();
  Rect rcButton = m_frame.rcButtonProfile();
  auto hint = make<Container>();
  hint->setTouchable(false);
  Ref<SpriteSlice> bubble = popup->mkSlice("features/main_menu/hint", Slice3(100, 40), 760, 190, !fAtRight);
  Ref<Label> label = popup->mkLabel(LS("qy.shell.menu.profile_hint"),
                                    KstyleText::BodyMedium->clone().color(0x2B1724).centerXY().finish(), 700, 190);
  // The label is 60 narrower than the bubble. At the right of the button the bubble points left,
  // and the shift keeps the text off its tip.
  label->setX(fAtRight ? 60 : 0);
  hint->addChild(bubble);
  hint->addChild(label);
  // Both sides keep a gap of 10: at the left, 770 is the bubble's 760 plus that gap. The 95 is
  // half its height, which centres it on the button.
  hint->setPosition(fAtRight ? rcButton.right() + 10 : rcButton.x - 770, rcButton.center().y - 95);
  popup->addChild(hint);
}

void ViewButtonMenuMain::onDevMenuVisible() {
  // The view is made anew each time the developers' menu is shown, so the last one goes first,
  // whatever the change was.
  takeAway(m_viewMenuDev);
  if (!m_mav->mavMenuDev()->fVisible() || !m_popup) return;
  Ref<StyleButton> styleButton = StyleButtonTx::clone(KstyleShell::Menu->styleButton()).heightDefault(100).finish();
  m_viewMenuDev = make<ViewMenuFramed>(m_popup, m_mav->mavMenuDev(),
                                       KstyleShell::Menu->clone().xLabel(50).styleButton(styleButton).finish(), 700);
  // Placed 10 to the right of the panel, at x 810, with its lower edge on that of the frame. This
  // needs the height, so the view has to exist first.
  m_viewMenuDev->setPosition(viewButtonMenuMain_cpp::kWidth + 10, m_frame.height - m_viewMenuDev->height());
  m_popup->addChild(m_viewMenuDev);
}

}  // namespace shell
