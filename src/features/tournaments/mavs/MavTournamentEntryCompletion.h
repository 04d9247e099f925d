#pragma once

#include <string>

#include "app/model_view/Mav.h"
#include "core/display_strings/FString.h"
#include "server/server_objects/slot_tournaments/Tourney.h"

namespace tournaments {

using namespace app;

// Where the player stands at the moment at which his credits are used up.
class MavTournamentEntryCompletion : public Mav {
 public:
  // Without one, the tournament that is being played, if any.
  explicit MavTournamentEntryCompletion(Autocleaner* owner, Tourney* tourney = nullptr);

  FString stGameName = FS("[No Tourney]");
  // Both 0 when the standings lack him.
  int32_t rank = 0, totalPlayers = 0;
  std::string stTimeRemaining() const;

  COMMAND(command_openResults)
  COMMAND(command_openMoreTournaments)

 private:
  double m_dtickRemaining = 0;
};

}  // namespace tournaments
