#pragma once

#include "app/shell_communication/Linkshell.h"
#include "shell/ground/MavComponentMav.h"
#include "shell/mavs/MavCheatCoinsAndGems.h"
#include "shell/mavs/MavNotice.h"

namespace shell {

class MavRoommgr;

// The football product's shell on phones: a room and a few dialogs, without frame, menus or chat. It is installed as
// the `BrannockLinkShell`. Operations that it doesn't override silently do nothing.
class MavBrannockShell : public Mav, public Linkshell {
 public:
  explicit MavBrannockShell(Autocleaner* owner);

  const Ref<MavComponentMav> mavComponentSaveGuest, mavComponentPaymentCenter;
  MavRoommgr* mavRoommgr() const { return m_mavRoommgr; }
  // The models of two dialogs. Each is null while its dialog is closed.
  PROPERTY(Ref<MavNoticeGems>, mavNotice)
  PROPERTY(Ref<MavCheatCoinsAndGems>, mavCheatCoinsAndGems)

  COMMAND(command_openSaveGuest, override)
  COMMAND(command_closeSaveGuest)
  COMMAND(command_openPaymentCenterForGems, override)
  COMMAND(command_closePaymentCenter)
  COMMAND(command_openCheatCoinsAndGems, override)
  COMMAND(command_closeCheatCoinsAndGems)
  COMMAND(command_gotoLobby, override)
  COMMAND(command_signout, override)
  void showNoticeGems(const FString& stTitle = {}, const FString& stMessage = {}) override;
  bool fFullscreenMode() const override { return true; }
  using Linkshell::fFullscreenMode;

 private:
  void onNotOffered(std::string_view) const override {}

  Ref<MavRoommgr> m_mavRoommgr;
};

}  // namespace shell
