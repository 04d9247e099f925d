/*
 * Holds the state of a drop-down menu: its entries, whether it is visible, and the sum of their
 * notifications. Commands change the visibility together with the duration of the change, and a
 * picked entry acts first and then calls what closes the menu.
 */
#include "app/menus/MavMenu.h"

namespace app {

namespace mavMenu_cpp {
constexpr int32_t kDtickShowHide = 175;
}

MavMenuItem::MavMenuItem(Autocleaner* owner, const FString& st, std::string txname, const Callback<void()>& functionAct,
                         const Callback<void()>& functionClose)
    : Mav(owner), txname(std::move(txname)), m_st(st), m_functionAct(functionAct), m_functionClose(functionClose) {}

void MavMenuItem::command_pick() {
  m_functionAct();
  m_functionClose();
}

MavMenu::MavMenu(Autocleaner* owner, MavMenu* mavMenuParent) : Mav(owner), m_mavMenuParent(mavMenuParent) {
  m_rgmavMenuItem->autocleaner(this);
}

void MavMenu::addMenuItem(MavMenuItem* mavMenuItem) {
  m_rgmavMenuItem->push(mavMenuItem);
  subscribe(mavMenuItem, mavMenuItem->prop_countNotification, {this, &MavMenu::recount}, true);
}

void MavMenu::addMenuItem(const FString& st, std::string txname, const Callback<void()>& functionAct) {
  Callback<void()> functionClose{this, &MavMenu::command_hideMenuAndParentMenus};
  addMenuItem(make<MavMenuItem>(this, st, std::move(txname), functionAct, functionClose).get());
}

void MavMenu::removeMenuItem(MavMenuItem* mavMenuItem) {
  unsubscribeBroadcast(mavMenuItem);
  m_rgmavMenuItem->remove(mavMenuItem);
  // Removing an entry changes no count by itself, and the sum must be taken after it is gone: with
  // 2 and 3, removing the second leaves 2.
  recount();
}

void MavMenu::recount() {
  int32_t count = 0;
  for (MavMenuItem* mavMenuItem : *m_rgmavMenuItem) count += mavMenuItem->countNotification();
  countNotification_(count);
}

void MavMenu::show(bool fVisible, int32_t dtickShowHide) {
  // Set before the visibility, so that whoever reacts to that change reads the new duration and
  // not the last one.
  m_dtickShowHide = dtickShowHide;
  fVisible_(fVisible);
}

void MavMenu::command_showMenu() {
  show(true, mavMenu_cpp::kDtickShowHide);
}

void MavMenu::command_hideMenu() {
  show(false, 0);
}

void MavMenu::command_toggleMenu() {
  show(!fVisible(), mavMenu_cpp::kDtickShowHide);
}

void MavMenu::command_hideMenuAndParentMenus() {
  command_hideMenu();
  // Climbs until a menu has no parent or the parent no longer exists.
  if (m_mavMenuParent) m_mavMenuParent->command_hideMenuAndParentMenus();
}

}  // namespace app
