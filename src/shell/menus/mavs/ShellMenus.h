#pragma once

#include "app/menus/MavMenu.h"

namespace shell {

class MavShell;

// The shell's menus. Their entries are chosen once, when the menus are made.

// The developers' menu, for screens that can't be reached otherwise in a normal run.
class MavMenuDev : public MavMenu {
 public:
  MavMenuDev(MavMenu* mavMenuParent, MavShell* mavShell);
};

class MavMenuMain : public MavMenu {
 public:
  explicit MavMenuMain(MavShell* mavShell);

  // The developers' menu, which closes with this one.
  MavMenuDev* mavMenuDev() const { return m_mavMenuDev; }
  // The item that signs out, which is not among the entries. Null if a partner's page signs the player in.
  MavMenuItem* mavMenuItemSignout() const { return m_mavMenuItemSignout; }
  // Whether the player is to be shown where the profile menu is, since he hasn't opened it often enough.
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

  // Asks the server how many messages are unread.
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
