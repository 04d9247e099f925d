#pragma once

#include "app/model_view/Mav.h"

namespace shell {

// The casino floor, from which the player picks a kind of game.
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

// The resort, from which he picks a place to meet others.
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
