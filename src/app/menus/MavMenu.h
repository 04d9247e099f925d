#pragma once

#include <string>

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"

namespace app {

// An entry of a menu: a text, an optional icon, and what happens when it is picked.
class MavMenuItem : public Mav {
 public:
  // Picking the entry calls `functionAct`, then `functionClose`, which closes the menu. Without the latter it stays
  // open.
  MavMenuItem(Autocleaner* owner, const FString& st, std::string txname, const Callback<void()>& functionAct,
              const Callback<void()>& functionClose);

  const std::string txname;
  PROPERTY(FString, st)
  // The number for the entry's badge, such as unread messages.
  PROPERTY(int32_t, countNotification)
  COMMAND(command_pick)

 private:
  const Callback<void()> m_functionAct, m_functionClose;
};

// A drop-down menu.
class MavMenu : public Mav {
 public:
  explicit MavMenu(Autocleaner* owner, MavMenu* mavMenuParent = nullptr);

  PROPERTY(bool, fVisible)
  // The notifications of all entries together.
  PROPERTY(int32_t, countNotification)
  MvectorOf_RO<MavMenuItem>* rgmavMenuItem() const { return m_rgmavMenuItem; }
  // How long the opening or closing takes that follows the last command.
  int32_t dtickShowHide() const { return m_dtickShowHide; }

  COMMAND(command_showMenu)
  // Closes the menu at once, without animation.
  COMMAND(command_hideMenu)
  COMMAND(command_toggleMenu)
  COMMAND(command_hideMenuAndParentMenus)

 protected:
  void addMenuItem(MavMenuItem* mavMenuItem);
  // Adds an entry that closes this menu and those that it was opened from.
  void addMenuItem(const FString& st, std::string txname, const Callback<void()>& functionAct);
  // Takes an entry out. The caller disposes it.
  void removeMenuItem(MavMenuItem* mavMenuItem);

 private:
  void show(bool fVisible, int32_t dtickShowHide);
  void recount();

  const Weak<MavMenu> m_mavMenuParent;
  const Ref<MvectorOf<MavMenuItem>> m_rgmavMenuItem = make<MvectorOf<MavMenuItem>>(true);
  int32_t m_dtickShowHide = 0;
};

}  // namespace app
