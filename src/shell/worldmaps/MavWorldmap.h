#pragma once

#include "app/model_view/Mav.h"

namespace shell {

// The map of the casino floor, where the player picks a category of games.
class MavWorldmapGames : public Mav {
 public:
  explicit MavWorldmapGames(Autocleaner* owner);

  PROPERTY(bool, fOfferSlotTournaments)
  COMMAND(command_openBlackjack)
  COMMAND(command_openBingo)
  COMMAND(command_openPoker)
  COMMAND(command_openSlots)
  COMMAND(command_openSolitaire)
  COMMAND(command_openVideoPoker)
  COMMAND(command_openSports)
  COMMAND(command_openMoreGames)
  COMMAND(command_openTournaments)

 private:
  void onLevel();
};

// The map of the resort, where the player picks a place to meet others.
class MavWorldmapSocial : public Mav {
 public:
  using Mav::Mav;

  COMMAND(command_openFantasySuites)
  COMMAND(command_openDanceClub)
  COMMAND(command_openLounge)
  COMMAND(command_openVipLounge)
  COMMAND(command_openPoolside)
};

}  // namespace shell
