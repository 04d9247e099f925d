#pragma once

#include "app/charms/MavReviveCharm.h"
#include "shell/charms/MavCharmManager.h"
#include "shell/mavs/MavShell.h"
#include "shell/mavs/PopupsZV.h"

namespace app {
class MavPendingCharmPayouts;
}

namespace shell {

class MavPartyList;

// The shell of the casino world. It adds the maps, the games menu, parties, tournaments and charms, and decides which
// screens close when another opens. It installs itself as the `Linkshell`.
class MavShellZV : public MavShell {
 public:
  explicit MavShellZV(Autocleaner* owner);

  MavPartyList* mavPartyList() const { return m_mavPartyList; }

  // Pop-ups. Each is null while it is closed.
  PROPERTY(Ref<MavPartyGiftReceived>, mavPartyGiftReceived)
  PROPERTY(Ref<MavHotelfloorUnlocked>, mavHotelfloorUnlocked)
  PROPERTY(Ref<MavSwitchToVellum9>, mavSwitchToVellum9)
  COMMAND(command_switchBackToVellum9, override)

  // Charms.
  MavEquippedCharms* mavEquippedCharms() const { return m_mavEquippedCharms; }
  MavPendingCharmPayouts* mavPendingCharmPayouts() const { return m_mavPendingCharmPayouts; }
  PROPERTY(Ref<MavCharmManager>, mavCharmManager)
  PROPERTY(Ref<MavReviveCharm>, mavReviveCharm)
  COMMAND(command_openCharmManager)
  COMMAND(command_openCharmStore, override)
  COMMAND(command_closeCharmManager)
  void reviveCharm(Charm* charm, bool fOfferSellOption);
  // Closes the revive dialog. If the player has left the charm cracked, it is taken off.
  COMMAND(command_closeReviveCharm)
  void doCharmPayouts() override;
  void handleCharmgiftReturnTheFavor(Charmgift* charmgift) override;
  const Kstarrate* checkLowCharmEquippedWarning(double coinBet) override;

  // Whether the map of games can be closed. It can't in the lobby, which consists only of its maps.
  PROPERTY(bool, fCanCloseCasinoMap)
  COMMAND(command_openWorldmapGames, override)
  COMMAND(command_closeWorldmapGames, override)
  COMMAND(command_openWorldmapSocial, override)
  COMMAND(command_closeWorldmapSocial, override)

  COMMAND(command_gotoLobby, override)
  void gotoDeeplink(std::string_view deeplink) override;
  bool gotoParty(Party* party) override;

  // Opens the menu of a category, in place of one that is open, and selects the game if one is given.
  void openGamesMenu(const Gamecat* gamecat, const DefGame* defGame = nullptr);
  COMMAND(command_openGamesMenuSlots, override)
  COMMAND(command_openGamesMenuVideoPoker, override)
  COMMAND(command_openGamesMenuSolitaire, override)
  COMMAND(command_openGamesMenuBingo, override)
  COMMAND(command_openGamesMenuBlackjack, override)
  COMMAND(command_openGamesMenuPoker, override)
  COMMAND(command_openGamesMenuSports, override)
  COMMAND(command_openGamesMenuMoreGames, override)
  COMMAND(command_openGamesMenuRoulette, override)

  // The other dialogs that are components.
  void close(const Kcomponent* kcomponent) override;
  void openSendScratchCards(Player* player) override;
  void openEnterTournamentGame(Tourney* tourney) override;
  void openTournamentEntryCompletion(Tourney* tourney) override;
  void openPartyBouncer(const SretvalPartyBouncer& sretval) override;
  COMMAND(command_openFantasySuites, override)
  COMMAND(command_openPartyMenu, override)
  COMMAND(command_openCreateParty, override)
  COMMAND(command_openPartyThemeSelector, override)
  COMMAND(command_openChooseTournamentGame, override)
  COMMAND(command_openTournamentResults, override)
  COMMAND(command_openFoodStore, override)
  COMMAND(command_closeCreateParty)
  COMMAND(command_closePartyBouncer, override)
  COMMAND(command_closeChooseTournamentGame, override)
  COMMAND(command_closeEnterTournamentGame, override)
  COMMAND(command_closeTournamentResults, override)
  COMMAND(command_closeTournamentEntryCompletion, override)
  COMMAND(command_closeFoodStore, override)

 private:
  void closePopupWorldmaps();
  void onRoom();
  void onHotelfloor();
  MavCharmManager* charmManager();
  void onGift(const ServerpushGiftReceived& serverpush);
  void onPartyGift(const ServerpushPartyGiftReceived& serverpush);

  bool m_fHasLeftLobby = false, m_fWillOfferSaving = false;
  Ref<MavEquippedCharms> m_mavEquippedCharms;
  Ref<MavPendingCharmPayouts> m_mavPendingCharmPayouts;
  Ref<MavPartyList> m_mavPartyList;
};

}  // namespace shell
