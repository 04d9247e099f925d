/*
 * Turns the commands of the two map models into calls on Linkshell or into a switch of place. The
 * games side also keeps one property in step with the player's level, for a view to follow. On the
 * social side, going to a place closes the map first, through one shared helper.
 */
#include "shell/worldmaps/MavWorldmap.h"

#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"
#include "app/shell_communication/Linkshell.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace shell {

namespace mavWorldmap_cpp {

constexpr int32_t kLevelTournaments = 10;

void gotoPlace(const DefPlace* defPlace) {
  Linkshell::instance().command_closeWorldmapSocial();
  PlaceController::switchPlace(defPlace);
}

}  // namespace mavWorldmap_cpp

MavWorldmapGames::MavWorldmapGames(Autocleaner* owner) : Mav(owner) {
  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_level, {this, &MavWorldmapGames::onLevel}, true);
}

void MavWorldmapGames::onLevel() {
  // The limit itself counts: level 9 gives false, level 10 gives true.
  fOfferSlotTournaments_(Pcache::playerMe()->level() >= mavWorldmap_cpp::kLevelTournaments);
}

// CATEGORY(Bingo) defines command_openBingo, which calls command_openGamesMenuBingo, so a new name
// needs a command in the header and a method of that form in Linkshell.
#define CATEGORY(name)                                   \
  void MavWorldmapGames::command_open##name() {          \
    Linkshell::instance().command_openGamesMenu##name(); \
  }
CATEGORY(Blackjack)
CATEGORY(Bingo)
CATEGORY(Poker)
CATEGORY(Slots)
CATEGORY(Solitaire)
CATEGORY(VideoPoker)
CATEGORY(Sports)
CATEGORY(MoreGames)
#undef CATEGORY

void MavWorldmapGames::command_openTournaments() {
  Linkshell::instance().command_openChooseTournamentGame();
}

void MavWorldmapSocial::command_openFantasySuites() {
  Linkshell::instance().command_openFantasySuites();
}

void MavWorldmapSocial::command_openDanceClub() {
  mavWorldmap_cpp::gotoPlace(KplaceCorvella::Clubs::DanceClub);
}

void MavWorldmapSocial::command_openLounge() {
  mavWorldmap_cpp::gotoPlace(KplaceCorvella::Clubs::ShipwreckLounge);
}

void MavWorldmapSocial::command_openVipLounge() {
  // A non-member never reaches gotoPlace, so the map isn't closed here before the notice.
  if (Pcache::playerMe()->fMember()) return mavWorldmap_cpp::gotoPlace(KplaceCorvella::Clubs::VipRoom);
  Linkshell::instance().showNoticeMember({}, LS("qy.shell.notice.member.place"));
}

void MavWorldmapSocial::command_openPoolside() {
  mavWorldmap_cpp::gotoPlace(KplaceCorvella::Clubs::Poolside);
}

}  // namespace shell
