/*
 * Turns a deeplink into an action of the shell or a change of place. `gotoLink` tries the table of
 * fixed links first, then the links that carry a game or need the player's own id, and finally
 * reads the text as a place. The first match ends the search. A link that leads nowhere is logged
 * as a warning and otherwise ignored.
 */
#include "shell/mavs/HelperDeeplink.h"

#include "app/place_navigation/model/Gamecat.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/profile_communication/KtabProfile.h"
#include "app/room_interface/PlaceController.h"
#include "core/debugging/Output.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "shell/mavs/MavShellZV.h"

namespace shell {

namespace helperDeeplink_cpp {

// Links that need no argument. A new one takes only a row here, provided its command is a
// `Linkshell` method without parameters.
constexpr struct {
  std::string_view deeplink;
  void (Linkshell::*command)();
} kCommands[] = {
    {"menu/casino?submenu=cat,1", &Linkshell::command_openGamesMenuPoker},
    {"menu/casino?submenu=cat,2", &Linkshell::command_openGamesMenuVideoPoker},
    {"menu/casino?submenu=cat,3", &Linkshell::command_openGamesMenuSlots},
    {"menu/casino?submenu=cat,4", &Linkshell::command_openGamesMenuBlackjack},
    {"menu/casino?submenu=cat,8", &Linkshell::command_openGamesMenuSolitaire},
    {"menu/casino?submenu=cat,9", &Linkshell::command_openGamesMenuBingo},
    {"menu/casino?submenu=cat,14", &Linkshell::command_openGamesMenuSports},
    {"menu/events", &Linkshell::command_openPartyMenu},
    {"menu/coin_default", &Linkshell::command_openCoinSale},
    {"menu/shop", &Linkshell::command_openOutfitStore},
    {"menu/hotel", &Linkshell::command_openFantasySuites},
    {"menu/help", &Linkshell::command_openHelp},
    {"payment/upgrade", &Linkshell::command_openPaymentCenterForMembership},
};

// The slash at the end belongs to the prefix, so what follows it is the bare server URL of the
// game: "slotmachine_gpu/abc" yields "abc".
constexpr std::string_view kSlotMachine = "menu/casino?submenu=game,slotmachine_gpu/";

}  // namespace helperDeeplink_cpp

void HelperDeeplink::gotoLink(std::string_view deeplink, MavShellZV* mavShell) {
  using namespace helperDeeplink_cpp;
  for (const auto& row : kCommands) {
    // The whole text must be equal, so the row for "cat,1" doesn't catch "cat,14", and the order
    // of the rows doesn't matter.
    if (row.deeplink == deeplink) return (mavShell->*row.command)();
  }
  if (deeplink.starts_with(kSlotMachine)) {
    const DefGame* defGame = DefGame::fromServerUrl(deeplink.substr(kSlotMachine.size()));
    if (!defGame) return Output::warn("HelperDeeplink", "Could not link to slot machine: ", deeplink);
    return mavShell->openGamesMenu(KgamecatCorvella::Slots, defGame);
  }
  // Only the start is compared, so anything may follow "roulette" in the link.
  if (deeplink.starts_with("menu/casino?submenu=roulette")) return mavShell->command_openGamesMenuRoulette();
  if (deeplink == "profile/inventory") return mavShell->openProfileTab(Pcache::playerMe(), KtabProfile::Inventory);
  if (deeplink == "profile/friends") return mavShell->openProfileTab(Pcache::playerMe(), KtabProfile::Friends);
  // A condo needs an owner, and this link means the player's own. It must be handled before the
  // general places below, which are entered without an owner and refuse the condo.
  if (deeplink == "condo")
    return PlaceController::switchPlace(KplaceCorvella::Condo, nullptr, nullptr, Pcache::useridMe());

  const DefPlace* defPlace = DefPlace::parseDeeplink(deeplink);
  if (!defPlace) return Output::warn("HelperDeeplink", "Unknown deeplink: ", deeplink);
  // The condo can still turn up here if `parseDeeplink` finds it under a text other than plain
  // "condo". Such a link names no owner to pass on, just as a game place would lack its game.
  if (defPlace->fGamePlace || defPlace == KplaceCorvella::Condo) {
    return Output::warn("HelperDeeplink", "This place can't be entered without a game or an owner: ", deeplink);
  }
  PlaceController::switchPlace(defPlace);
}

}  // namespace shell
