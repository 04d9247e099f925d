#pragma once

#include <source_location>

#include "base/Callback.h"
#include "core/display_strings/FString.h"

namespace glaze {
class Container;
}

namespace core {
class Autocleaner;
template <class T>
class MvectorOf;
}  // namespace core

namespace server {
class Actionitem;
class Charmgift;
class Gameplayer;
class Kstarrate;
class Party;
class Player;
class Tourney;
struct SretvalPartyBouncer;
}  // namespace server

namespace app {

class KtabProfile;
class MavBuyItem;
class MavQuickshop;
struct OptionsBuyItem;
struct OptionsQuickshop;

// All that games, rooms and dialogs can ask of the shell, which they don't know:
//
//   Linkshell::instance().showNoticeCoins();
//
// A shell derives from it, overrides what it offers and installs itself. A call that the shell doesn't offer, and any
// call while no shell is installed, is reported and has no effect. Whatever opens a dialog returns at once; the dialog
// comes when it has loaded, and one that is open or loading is not opened again.
class Linkshell : public virtual Object {
 public:
  // Installs a shell, until it is disposed.
  static void init(Linkshell* linkshell);
  static bool fInit();
  static Linkshell& instance();

  // Players.
  virtual void command_openProfile() { notOffered(); }
  virtual void command_closeProfile() { notOffered(); }
  virtual void openProfileTab(Player*, const KtabProfile*) { notOffered(); }
  // Without a point and a container the shell chooses where the player's card stands.
  virtual void openMiniprofile(Player*, double /*x*/ = -1, double /*y*/ = -1, glaze::Container* = nullptr) {
    notOffered();
  }
  virtual void openFriendRequest(Player*) { notOffered(); }
  virtual void openReportUser(Player*) { notOffered(); }
  virtual void openBlockOrReportUser(Player*) { notOffered(); }
  virtual void openWishlist(Player*) { notOffered(); }
  virtual void openSendScratchCards(Player*) { notOffered(); }

  // The account.
  virtual void command_openSaveGuest() { notOffered(); }
  virtual void command_openAccountCenter() { notOffered(); }
  virtual void command_openLevelUp() { notOffered(); }
  virtual void command_signout() { notOffered(); }

  // Notices of what the player lacks, with the shell's own words unless others are given. A notice replaces the one
  // before it.
  virtual void showNoticeCoins(const FString& /*stTitle*/ = {}, const FString& /*stMessage*/ = {}) { notOffered(); }
  virtual void showNoticeGems(const FString& /*stTitle*/ = {}, const FString& /*stMessage*/ = {}) { notOffered(); }
  virtual void showNoticeMember(const FString& /*stTitle*/ = {}, const FString& /*stMessage*/ = {}) { notOffered(); }
  virtual void showNoticeLevel(const FString& /*stTitle*/ = {}, const FString& /*stMessage*/ = {}) { notOffered(); }

  // Shops and payments. A `Player` argument is the one who receives what is bought.
  virtual void command_openOutfitStore() { notOffered(); }
  virtual void command_openCharmStore() { notOffered(); }
  virtual void command_openFoodStore() { notOffered(); }
  virtual void command_closeFoodStore() { notOffered(); }
  virtual void command_openGemCentral() { notOffered(); }
  virtual void command_openCoinSale() { notOffered(); }
  virtual void command_openPaymentCenterForGems() { notOffered(); }
  virtual void command_openPaymentCenterForMembership() { notOffered(); }
  virtual void openGiftStore(Player*) { notOffered(); }
  virtual void openOutfitStoreForGift(Player*) { notOffered(); }
  virtual void openPaymentCenterForGift(Player*, bool /*fGems*/) { notOffered(); }
  // The shell shows purchases and quick shops one at a time, until they end by themselves or with their owner.
  virtual Ref<MavBuyItem> buyItem(Autocleaner*, const OptionsBuyItem&);
  virtual Ref<MavQuickshop> openQuickshop(Autocleaner*, const OptionsQuickshop&);

  // Charms.
  virtual void doCharmPayouts() { notOffered(); }
  virtual void handleCharmgiftReturnTheFavor(Charmgift*) { notOffered(); }
  // The rating that a charm should have for such a bet; null if the player needs no warning.
  virtual const Kstarrate* checkLowCharmEquippedWarning(double coinBet);

  // Getting about.
  virtual void command_gotoLobby() { notOffered(); }
  void command_gotoCasinoLobby() { command_gotoLobby(); }
  virtual void gotoDeeplink(std::string_view) { notOffered(); }
  virtual void command_openWorldmapGames() { notOffered(); }
  virtual void command_closeWorldmapGames() { notOffered(); }
  virtual void command_openWorldmapSocial() { notOffered(); }
  virtual void command_closeWorldmapSocial() { notOffered(); }
  virtual void command_openFantasySuites() { notOffered(); }
  virtual void command_openGamesMenuSlots() { notOffered(); }
  virtual void command_openGamesMenuVideoPoker() { notOffered(); }
  virtual void command_openGamesMenuSolitaire() { notOffered(); }
  virtual void command_openGamesMenuBingo() { notOffered(); }
  virtual void command_openGamesMenuBlackjack() { notOffered(); }
  virtual void command_openGamesMenuPoker() { notOffered(); }
  virtual void command_openGamesMenuSports() { notOffered(); }
  virtual void command_openGamesMenuMoreGames() { notOffered(); }
  virtual void command_openGamesMenuRoulette() { notOffered(); }

  // Parties.
  virtual void command_openPartyMenu() { notOffered(); }
  virtual void command_openCreateParty() { notOffered(); }
  virtual void command_openPartyThemeSelector() { notOffered(); }
  virtual void command_closePartyBouncer() { notOffered(); }
  virtual void openPartyBouncer(const SretvalPartyBouncer&) { notOffered(); }
  // Returns false if the player can't pay the entrance, and has been told so.
  virtual bool gotoParty(Party*);

  // Leaderboards and tournaments.
  virtual void command_openLeaderboard() { notOffered(); }
  virtual void command_closeLeaderboard() { notOffered(); }
  virtual void command_openChooseTournamentGame() { notOffered(); }
  virtual void command_closeChooseTournamentGame() { notOffered(); }
  virtual void command_closeEnterTournamentGame() { notOffered(); }
  virtual void command_closeTournamentEntryCompletion() { notOffered(); }
  virtual void command_openTournamentResults() { notOffered(); }
  virtual void command_closeTournamentResults() { notOffered(); }
  virtual void openEnterTournamentGame(Tourney*) { notOffered(); }
  virtual void openTournamentEntryCompletion(Tourney*) { notOffered(); }

  // The room.
  virtual void command_openCamera() { notOffered(); }
  virtual void command_openJukebox() { notOffered(); }
  virtual void doAvatarAnimation(Actionitem*) { notOffered(); }
  virtual void takePhotoOfRoom(double /*x*/, double /*y*/, double /*scale*/, const Callback<void()>& = nullptr) {
    notOffered();
  }
  // Opens a sidebar with players, and returns its vector, which the caller keeps current. The sidebar goes when the
  // player leaves the room.
  virtual MvectorOf<Gameplayer>* openSidebarGameplayers(const FString& stTitle);

  // The client itself.
  virtual void command_openWhatsNew() { notOffered(); }
  virtual void command_closeWhatsNew() { notOffered(); }
  virtual void command_openHelp() { notOffered(); }
  virtual void command_openUniversity() { notOffered(); }
  virtual void command_switchBackToVellum9() { notOffered(); }
  virtual bool fFullscreenMode() const;
  virtual void fFullscreenMode(bool) { notOffered(); }

  // For developers.
  virtual void command_openTestRunner() { notOffered(); }
  virtual void command_openCheatCoinsAndGems() { notOffered(); }
  virtual void openAvatarTest(Player*) { notOffered(); }

 protected:
  // Called for each operation that this shell doesn't override. Writes an error, unless a shell means to offer less.
  virtual void onNotOffered(std::string_view stOperation) const;
  void notOffered(const std::source_location& where = std::source_location::current()) const;
};

// The shell of the football game, which offers the same. Inside the casino its calls reach the casino's shell.
struct BrannockLinkShell {
  static void init(Linkshell* linkshell);
  static Linkshell& instance();
};

}  // namespace app
