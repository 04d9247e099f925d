/*
 * Declares the dialog shown after a finished entry, which builds its texts and buttons straight
 * from the model in its constructor.
 */
#pragma once

#include "features/tournaments/views/DialogTournament.h"

namespace tournaments {

class MavTournamentEntryCompletion;

class DialogTournamentEntryCompletion : public DialogTournament {
 public:
  DialogTournamentEntryCompletion(Autocleaner* owner, MavTournamentEntryCompletion* mav);

 private:
  void buildTexts(const MavTournamentEntryCompletion& mav);
  void buildButtons(MavTournamentEntryCompletion* mav);
};

}  // namespace tournaments
