#include "shell/help/mavs/MavHelp.h"

#include "app/shell_communication/Linkshell.h"
#include "platform/network/OpenUrl.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/URLs.h"

// The support site for guests. A build may name one; otherwise it is the web server's public page.
#ifndef CORVELLA_URL_SUPPORT
#define CORVELLA_URL_SUPPORT URLs::urlMain() + "support"
#endif

namespace shell {

void MavHelp::command_openHelpPage() {
  if (Pcache::playerMe()->fGuest()) {
    // `HelperBrowser` would add the session to the address, so it isn't used here.
    platform::openUrl(CORVELLA_URL_SUPPORT);
  } else {
    HelperBrowser::openWindow(URLs::urlMain() + "ext/paratureAccess");
  }
}

void MavHelp::command_openZVU() {
  Linkshell::instance().command_openUniversity();
}

void MavHelp::command_openLiveChat() {
  HelperBrowser::openWindow(URLs::urlMain() + "members/chatsupport.jsp");
}

}  // namespace shell
