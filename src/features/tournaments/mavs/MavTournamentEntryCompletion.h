#pragma once

#include <string>

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"
#include "server/server_objects/slot_tournaments/Tourney.h"

namespace tournaments {

using namespace app;

// The player's place in the tournament, at the moment when his credits are used up.
class MavTournamentEntryCompletion : public Mav {
 public:
  // If no tournament is given, the one that is being played is used, if any.
  explicit MavTournamentEntryCompletion(Autocleaner* owner, Tourney* tourney = nullptr);

  FString stGameName = FS("[No Tourney]");
  // The player's rank, and among how many. Both are 0 if he isn't in the standings.
  int32_t rank = 0, totalPlayers = 0;
  std::string stTimeRemaining() const;
  // Whether the tournament has ended. A player who stays at the machine can open the dialog again.
  bool fOver() const { return m_dtickRemaining < 1000; }

  COMMAND(command_openResults)
  COMMAND(command_openMoreTournaments)

 private:
  double m_dtickRemaining = 0;
};

}  // namespace tournaments
