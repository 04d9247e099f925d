/*
 * Turns the shell's commands into changes of model state: components are loaded or cancelled
 * through their holders, and a dialog comes or goes as its property gets a model or null. Going to
 * the lobby and signing out both pass through PlaceController. The constructor installs the shell
 * as a link last, when the holders, the chat and the room manager exist, so a call through the
 * link finds them ready.
 */
#include "shell/brannock/MavBrannockShell.h"

#include "app/component_factory/Kcomponent.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"
#include "app/startup/CaskBootstrap.h"
#include "server/chat/Chatman.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/session/HelperLogin.h"
#include "shell/mavs/MavRoommgr.h"

namespace shell {

MavBrannockShell::MavBrannockShell(Autocleaner* owner)
    : Mav(owner),
      mavComponentSaveGuest(make<MavComponentMav>(this, Kcomponent::BrannockSaveGuest)),
      mavComponentPaymentCenter(make<MavComponentMav>(this, Kcomponent::PaymentCenter)) {
  // Developers' cheats are sent as lines of chat, so the chat must run.
  Chatman::initInstance(this);
  m_mavRoommgr = make<MavRoommgr>(this, KplaceCorvella::defPlaceInitial());
  BrannockLinkShell::init(this);
}

void MavBrannockShell::command_openSaveGuest() {
  mavComponentSaveGuest->command_load();
}

void MavBrannockShell::command_closeSaveGuest() {
  mavComponentSaveGuest->command_cancelOrDispose();
}

void MavBrannockShell::command_openPaymentCenterForGems() {
  // The component is configured before it is loaded, on every opening. The static_cast checks
  // nothing at run time, so it relies on playerMe() being a Player.
  mavComponentPaymentCenter->configure(&ComponentMavPaymentCenter::buildMavPaymentCenter,
                                       static_cast<Player*>(Pcache::playerMe()), true);
  mavComponentPaymentCenter->command_load();
}

void MavBrannockShell::command_closePaymentCenter() {
  mavComponentPaymentCenter->command_cancelOrDispose();
}

void MavBrannockShell::command_openCheatCoinsAndGems() {
  // A second call while the dialog is open keeps the model it has. A notice behaves differently: a
  // new one replaces the one that is shown.
  if (mavCheatCoinsAndGems()) return;
  mavCheatCoinsAndGems_(
      make<MavCheatCoinsAndGems>(this, Callback<void()>{this, &MavBrannockShell::command_closeCheatCoinsAndGems}));
}

void MavBrannockShell::command_closeCheatCoinsAndGems() {
  replaceMav(prop_mavCheatCoinsAndGems, m_mavCheatCoinsAndGems, nullptr);
}

void MavBrannockShell::showNoticeGems(const FString& stTitle, const FString& stMessage) {
  replaceMav(prop_mavNotice, m_mavNotice,
             make<MavNoticeGems>(this, closing(prop_mavNotice, m_mavNotice), stTitle, stMessage));
}

void MavBrannockShell::command_gotoLobby() {
  PlaceController::switchPlace(KplaceCorvella::BrannockLobby);
}

void MavBrannockShell::command_signout() {
  // Logging out is handed over as a callback, so it waits for PlaceController to run it and
  // doesn't happen in this call by itself.
  PlaceController::instance()->askToLeave([] { HelperLogin::logout(&CaskBootstrap::disconnectForSignout); });
}

}  // namespace shell
