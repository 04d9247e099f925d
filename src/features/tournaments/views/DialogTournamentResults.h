/*
 * Builds a tournament dialog whose content comes from a MavTournamentResults, which is handed on
 * to build() and not kept here.
 */
#pragma once

#include "features/tournaments/views/DialogTournament.h"

namespace tournaments {

class MavTournamentResults;

class DialogTournamentResults : public DialogTournament {
 public:
  DialogTournamentResults(Autocleaner* owner, MavTournamentResults* mav);

 private:
  void build(MavTournamentResults* mav);
};

}  // namespace tournaments
