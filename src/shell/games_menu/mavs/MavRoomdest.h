#pragma once

#include "app/model_view/Mav.h"
#include "app/place_navigation/model/DefGame.h"
#include "app/place_navigation/model/DefPlace.h"
#include "app/place_navigation/model/Gameconfig.h"

namespace shell {

class MavGamesMenu;

// The options that the player chooses before he enters a game. Which of them apply depends on the game.
class MavGameconfig : public Mav {
 public:
  MavGameconfig(Autocleaner* owner, const DefGame* defGame);

  const DefGame* const defGame;
  // Null for a game without bet sizes.
  PROPERTY_RW(const Betsize*, betsize)
  PROPERTY_RW(const Kvideopoker*, kvideopoker, Kvideopoker::DeucesWild)
  PROPERTY_RW(const Kpokerblind*, kpokerblind, Kpokerblind::Small)
  PROPERTY_RW(const Kpokerspeed*, kpokerspeed, Kpokerspeed::Normal)
  PROPERTY_RW(bool, fPrivateGame)

  Ref<Gameconfig> buildGameconfig() const;
};

// Why a game can't be entered. If there are several reasons, the first of this list is told.
enum class Klock { None, ComingSoon, MembersOnly, Level, Coins };
Klock lockOf(const DefGame* defGame, const Bettor& bettor, bool fMember, bool fServerUnlocked);

// An entry of the games menu: a game, or a place that stands for one.
class MavRoomdest : public Mav {
 public:
  MavRoomdest(MavGamesMenu* menu, const DefPlace* defPlace, const DefGame* defGame = nullptr);

  const DefPlace* const defPlace;
  const DefGame* const defGame;

  PROPERTY(Klock, klock)
  PROPERTY(bool, fFavorite)
  // Null unless the game is selected.
  PROPERTY(Ref<MavGameconfig>, mavGameconfig)
  // Whether the player is being asked if he really wants to bet so much without a good charm.
  PROPERTY(bool, fLowCharmWarning)

  bool fUnlocked() const { return klock() == Klock::None; }
  FString getLockedMessage() const;
  FString nameUI() const { return defGame ? defGame->nameDisplay() : defPlace->nameUI(); }
  FString stDescription() const { return defGame ? defGame->stDescription() : defPlace->stDescription(); }
  std::string txnameMenu() const { return defGame ? defGame->txnameMenu : std::string(defPlace->txnameMenu); }
  // The picture of the game's screen, or the menu's picture if there is none.
  std::string txnameScreenshot() const;

  COMMAND(command_select)
  COMMAND(command_toggleFavorite)
  COMMAND(command_goto)
  // The player's two answers to the warning.
  COMMAND(command_confirmGoto)
  COMMAND(command_closeLowCharmWarning)

 private:
  friend class MavGamesMenu;
  void setSelected(bool fSelected);
  void updateLock();

  const Weak<MavGamesMenu> m_menu;
  bool m_fLowCharmWarningConfirmed = false;
};

}  // namespace shell
