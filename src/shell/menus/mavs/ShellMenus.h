#pragma once

#include "app/menus/MavMenu.h"

namespace shell {

class MavShell;

// The shell's menus. Which entries they have is decided once, when they are made.

// Reaches what no other click does in an ordinary run.
class MavMenuDev : public MavMenu {
 public:
  MavMenuDev(MavMenu* mavMenuParent, MavShell* mavShell);
};

class MavMenuMain : public MavMenu {
 public:
  explicit MavMenuMain(MavShell* mavShell);

  // It closes with this one.
  MavMenuDev* mavMenuDev() const { return m_mavMenuDev; }
  // Not among the entries. None where a partner signs the player in.
  MavMenuItem* mavMenuItemSignout() const { return m_mavMenuItemSignout; }
  // The player hasn't found the profile menu often enough to know where it is.
  ACCESSOR(bool, fNeedToShowProfileMenuPopup)
  COMMAND(command_openProfile)

 private:
  void onVisible();

  MavShell* const m_mavShell;
  const Ref<MavMenuDev> m_mavMenuDev;
  Ref<MavMenuItem> m_mavMenuItemSignout;
};

class MavMenuProfile : public MavMenu {
 public:
  explicit MavMenuProfile(MavShell* mavShell);

  // Asks anew how much mail is unread.
  void update();
};

class MavMenuCoins : public MavMenu {
 public:
  explicit MavMenuCoins(MavShell* mavShell);
};

class MavMenuGems : public MavMenu {
 public:
  explicit MavMenuGems(MavShell* mavShell);
};

}  // namespace shell
