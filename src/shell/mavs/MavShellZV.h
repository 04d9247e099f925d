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

// The shell of the casino world: adds the maps, the games menu, parties, tournaments and charms, and decides which
// screens close when another opens. It installs itself behind `Linkshell`.
class MavShellZV : public MavShell {
 public:
  explicit MavShellZV(Autocleaner* owner);

  MavPartyList* mavPartyList() const { return m_mavPartyList; }

  // Pop-ups; none while they are closed.
  PROPERTY(Ref<MavPartyGiftReceived>, mavPartyGiftReceived)
  PROPERTY(Ref<MavHotelfloorUnlocked>, mavHotelfloorUnlocked)
  PROPERTY(Ref<MavSwitchToVellum9>, mavSwitchToVellum9)
  COMMAND(command_switchBackToVellum9)

  // Charms.
  MavEquippedCharms* mavEquippedCharms() const { return m_mavEquippedCharms; }
  MavPendingCharmPayouts* mavPendingCharmPayouts() const { return m_mavPendingCharmPayouts; }
  PROPERTY(Ref<MavCharmManager>, mavCharmManager)
  PROPERTY(Ref<MavReviveCharm>, mavReviveCharm)
  COMMAND(command_openCharmManager)
  COMMAND(command_openCharmStore)
  COMMAND(command_closeCharmManager)
  void reviveCharm(Charm* charm, bool fOfferSellOption);
  // A charm that the player has left cracked is taken off.
  COMMAND(command_closeReviveCharm)
  void doCharmPayouts() override;
  void handleCharmgiftReturnTheFavor(Charmgift* charmgift) override;
  const Kstarrate* checkLowCharmEquippedWarning(double coinBet) override;

  // Not in the lobby, which is nothing but its maps.
  PROPERTY(bool, fCanCloseCasinoMap)
  COMMAND(command_openWorldmapGames)
  COMMAND(command_closeWorldmapGames)
  COMMAND(command_openWorldmapSocial)
  COMMAND(command_closeWorldmapSocial)

  COMMAND(command_gotoLobby)
  void gotoDeeplink(std::string_view deeplink) override;
  bool gotoParty(Party* party) override;

  // Replaces a games menu that is open. The game, if any, is selected.
  void openGamesMenu(const Gamecat* gamecat, const DefGame* defGame = nullptr);
  COMMAND(command_openGamesMenuSlots)
  COMMAND(command_openGamesMenuVideoPoker)
  COMMAND(command_openGamesMenuSolitaire)
  COMMAND(command_openGamesMenuBingo)
  COMMAND(command_openGamesMenuBlackjack)
  COMMAND(command_openGamesMenuPoker)
  COMMAND(command_openGamesMenuSports)
  COMMAND(command_openGamesMenuMoreGames)
  COMMAND(command_openGamesMenuRoulette)

  // The other dialogs that are components.
  void close(const Kcomponent* kcomponent) override;
  void openSendScratchCards(Player* player) override;
  void openEnterTournamentGame(Tourney* tourney) override;
  void openTournamentEntryCompletion(Tourney* tourney) override;
  void openPartyBouncer(const SretvalPartyBouncer& sretval) override;
  COMMAND(command_openFantasySuites)
  COMMAND(command_openPartyMenu)
  COMMAND(command_openCreateParty)
  COMMAND(command_openPartyThemeSelector)
  COMMAND(command_openChooseTournamentGame)
  COMMAND(command_openTournamentResults)
  COMMAND(command_openFoodStore)
  COMMAND(command_closeCreateParty)
  COMMAND(command_closePartyBouncer)
  COMMAND(command_closeChooseTournamentGame)
  COMMAND(command_closeEnterTournamentGame)
  COMMAND(command_closeTournamentResults)
  COMMAND(command_closeTournamentEntryCompletion)
  COMMAND(command_closeFoodStore)

 private:
  void closePopupWorldmaps();
  void onRoom();
  void onHotelfloor();
  MavCharmManager* charmManager();
  void onGift(const ServerpushGiftReceived& serverpush);
  void onPartyGift(const ServerpushPartyGiftReceived& serverpush);

  Ref<MavEquippedCharms> m_mavEquippedCharms;
  Ref<MavPendingCharmPayouts> m_mavPendingCharmPayouts;
  Ref<MavPartyList> m_mavPartyList;
};

}  // namespace shell
