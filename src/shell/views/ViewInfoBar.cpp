/*
 * Lays out the bar from fixed coordinates, in one set for the column and one for the row, and
 * keeps its parts up to date by subscriptions to the player. The guest's button and the level
 * button are made once and then only shown or hidden. Each balance fetches its amount through a
 * function, fits it into its room and opens its own menu. The bar's position has to be set first,
 * since the profile button's area is converted with it.
 */
#include "shell/views/ViewInfoBar.h"

#include <algorithm>

#include "app/menus/ViewMenu.h"
#include "display/buttons/Button.h"
#include "display/coin_animation/Coinbeam.h"
#include "display/layout/HelperDob.h"
#include "display/layout/Thumb.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/text_rendering/LabelIcon.h"
#include "display/texture_assets/ImageX.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"
#include "shell/ground/KstyleShell.h"
#include "shell/ground/PlayerViews.h"
#include "shell/mavs/MavShell.h"
#include "shell/menus/mavs/ShellMenus.h"
#include "shell/menus/views/ViewButtonMenu.h"

namespace shell {

namespace viewInfoBar_cpp {

// Separates the stacked amounts and the level above them, and is also given to `forThumb` with
// their height.
constexpr double kGap = 20;

// An amount beside its icon, which opens a menu. Long amounts are shrunk, and very long ones abbreviated.
class ViewBalance : public ViewButtonMenu {
 public:
  using Amount = double (*)();

  // `ptMenu` is the top right corner of the menu.
  ViewBalance(Autocleaner* owner, MavMenu* mav, const std::string& txnameIcon, Prop prop, Amount amount,
              const Rect& rect, Point ptMenu)
      : ViewButtonMenu(owner, mav, {0, -40}),
        icon(mkImage(txnameIcon, 84, 84)),
        m_mav(mav),
        m_label(mkLabelNumber(0, KstyleShell::Amount)),
        m_amount(amount),
        m_rcAmount{124, 0, rect.width - 150, rect.height},
        m_ptMenu(ptMenu) {
    // The transparent quad gives the content the full size of the button, whatever the icon and
    // the amount take up.
    auto content = make<Container>();
    content->addChild(mkQuad(rect.width, rect.height, 0, 0));
    icon->setX(20);
    Ref<ImageX> plus = mkImage("shell_new/icons/plus", 46, 46);
    // Must come before the plus is placed, which reads the icon's y. In a button 104 high the icon
    // lies at y = 10 and the plus at (72, 54). The plus ends at x = 118, just before the amount's
    // room at 124.
    Layr::centerY(rect.height / 2, {icon, m_label}, content);
    plus->setPosition(icon->x() + 52, icon->y() + 44);
    content->addChild(plus);
    addButton(KstyleShell::Display, rect, content);
    subscribe(Pcache::playerMe(), prop, {this, &ViewBalance::update}, true);
  }

  const Ref<ImageX> icon;

 private:
  void update() {
    double amount = m_amount();
    m_label->setStyleText(amount < 1e10 ? KstyleShell::Amount : KstyleShell::AmountShort);
    m_label->setValue(amount);
    // Back to full size before measuring, or the last scale would count into the width. With 290
    // of room and a label of 350, 10 * 290 / 350 is 8.28, which is cut to 8, so the scale is 0.8
    // and the label 280 wide. A label that fits stays at 1.
    m_label->setScale(1);
    // The scale changes in steps, since the digits are drawn again for each new size.
    m_label->setScale(std::min(1., std::floor(10 * m_rcAmount.width / m_label->width()) / 10));
    // Aligned after scaling, so that the right edge stays put while the number of digits changes.
    Layr::alignX(Krefpt::Right, m_rcAmount.right(), m_label);
    Layr::centerY(m_rcAmount.height / 2, m_label);
  }

  void buildMenu(SpriteView* popup) override {
    auto menu = make<ViewMenuFramed>(popup, m_mav, KstyleShell::Menu, 700);
    // The menu is made first because its width is needed to align its right edge with the point.
    menu->setPosition(m_ptMenu.x - menu->width(), m_ptMenu.y);
    popup->addChild(menu);
  }

  const Ref<MavMenu> m_mav;
  const Ref<LabelNumber> m_label;
  // A plain function pointer, so the lambdas given for it can't capture anything, and must return
  // exactly a double.
  const Amount m_amount;
  // Ends 26 before the button's right edge: a button of 440 leaves 290 for the amount, one of 500
  // leaves 350.
  const Rect m_rcAmount;
  const Point m_ptMenu;
};

}  // namespace viewInfoBar_cpp

ViewInfoBar::ViewInfoBar(Autocleaner* owner, MavShell* mav, const Frame& frame)
    : ViewArea(owner, frame.rcInfoBar().width, frame.rcInfoBar().height), fVertical(!frame.fInfoBarOnTop()) {
  using viewInfoBar_cpp::ViewBalance;
  setPosition(frame.rcInfoBar().x, frame.rcInfoBar().y);
  // The frame gives the area in the root's coordinates, and subtracting this view's position makes
  // it local.
  addSaveGuest(mav, frame.rcButtonProfile().moved(-x(), -y()));
  // In the column, the level leaves room for the amounts to be pressed.
  double heightBalance = forThumb(124, viewInfoBar_cpp::kGap), yGems = 758 - heightBalance,
         yCoins = yGems - viewInfoBar_cpp::kGap - heightBalance;
  // The amounts are stacked upwards from a fixed bottom at 758, and the level takes what is left
  // from 270 on. With amounts 124 high, gems start at 634 and coins at 490, and the level is 200
  // high.
  addLevel(mav, fVertical ? Rect{20, 270, 440, yCoins - viewInfoBar_cpp::kGap - 270} : Rect{460, 24, 400, 220});

  PlayerMe* playerMe = Pcache::playerMe();
  auto addBalance = [&](const char* name, MavMenu* mavMenu, const char* txname, Prop prop, ViewBalance::Amount amount,
                        const Rect& rect) {
    auto view = make<ViewBalance>(this, mavMenu, txname, prop, amount, rect, Point{rect.right(), rect.bottom() + 10});
    view->setName(name);
    addChild(view);
    // Whenever the menu opens or closes, its balance is added again and so becomes the topmost
    // child, which keeps its siblings from covering it.
    subscribe(mavMenu, mavMenu->prop_fVisible, {this, &ViewInfoBar::toFront, view.get()});
    return view;
  };
  auto coins = addBalance(
      "coins", mav->mavMenuCoins(), "shared/icons/coin_large", playerMe->prop_coinBalanceDisplay,
      [] { return Pcache::playerMe()->coinBalanceDisplay(); },
      fVertical ? Rect{20, yCoins, 440, heightBalance} : Rect{880, 24, 500, 104});
  addBalance(
      "gems", mav->mavMenuGems(), "shared/icons/gem_large", playerMe->prop_gemBalanceDisplay,
      []() -> double { return Pcache::playerMe()->gemBalanceDisplay(); },
      fVertical ? Rect{20, yGems, 440, heightBalance} : Rect{880, 140, 500, 104});
  // A static, so the bar that was built last sets it.
  Coinbeam::dobCoinDestDefault = coins->icon.get();
}

// Both shapes keep 20 free at the far end: the column's area ends at height() - 20, the row's at
// width() - 20. In the row it starts 20 after the amounts, which end at 1380.
Rect ViewInfoBar::rcCharms() const {
  return fVertical ? Rect{20, 790, width() - 40, height() - 810} : Rect{1400, 24, width() - 1420, 220};
}

void ViewInfoBar::addSaveGuest(MavShell* mav, const Rect& rect) {
  Ref<LabelIcon> label = mkLabelIcon("features/main_menu/icons/save", LS("qy.shell.save_character"),
                                     KstyleText::SmallButton, -1, -1, 6, true);
  HelperDob::shrinkToFit(label, rect.width - 60, rect.height - 50);
  addChild(m_buttonSaveGuest =
               mkButton(KstyleShell::Call, label, rect.width, rect.height, {mav, &Linkshell::command_openSaveGuest}));
  m_buttonSaveGuest->setPosition(rect.x, rect.y);
  // Subscribed last, because `onGuest` uses the button without testing it.
  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_fGuest, {this, &ViewInfoBar::onGuest}, true);
}

void ViewInfoBar::onGuest() {
  m_buttonSaveGuest->setVisible(Pcache::playerMe()->fGuest());
}

// Shows the level, or in its place the button that collects a new one, where it doesn't cover a game.
void ViewInfoBar::addLevel(MavShell* mav, const Rect& rect) {
  Ref<SpriteSlice> ground = mkSlice("shell_new/buttons/display/up", Slice9(40, 40, 40, 40), rect.width, rect.height);
  ground->setPosition(rect.x, rect.y);
  addChild(ground);
  Layr::centerXY(ground, make<ViewLevelMe>(this, rect.width - 70, Krefpt::Center).get(), this);

  auto content = make<Container>();
  Ref<Label> title = mkLabel(LS("qy.shell.level_up"), KstyleShell::Title->clone().color(0xFFFFFF).finish());
  m_labelLevelUp = mkLabel(LS("qy.shell.level_up.collect"), KstyleText::SmallButton->clone().size(40).finish());
  Layr::listV(Krefpt::Top, 0, {title, m_labelLevelUp}, content);
  // The shared axis is half the wider text, so neither starts left of 0: with widths of 300 and
  // 200 it is 150, and they start at 0 and 50. Both are then shrunk as one.
  Layr::centerX(std::max(title->width(), m_labelLevelUp->width()) / 2, {title, m_labelLevelUp});
  HelperDob::shrinkToFit(content, rect.width - 50, -1);
  // Added after the level's ground and text, so that it covers them while it is visible.
  addChild(m_buttonLevelUp = mkButton(KstyleShell::Collect, content, rect.width, rect.height,
                                      {mav, &Linkshell::command_openLevelUp}));
  m_buttonLevelUp->setPosition(rect.x, rect.y);
  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_dlevelEarned, {this, &ViewInfoBar::onLevelsEarned}, true);
}

void ViewInfoBar::onLevelsEarned() {
  m_buttonLevelUp->setVisible(Pcache::playerMe()->dlevelEarned() > 0);
  // An older pulse must end first, or two tweeners would work on the same alpha. The new one
  // starts at 1, wherever the old one stopped.
  if (m_tweenerLevelUp) m_tweenerLevelUp->dispose();
  if (!m_buttonLevelUp->fVisible()) return;
  m_tweenerLevelUp = mkTweener(m_labelLevelUp, 600, &EasingSine::easeInOut);
  m_tweenerLevelUp->tweenFromTo("alpha", 1, 0.45)->setPingPong(true)->setCountPlayback(0)->start();
}

}  // namespace shell
