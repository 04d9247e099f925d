#include "features/tournaments/mavs/MavTournamentEntryCompletion.h"

#include "app/place_navigation/model/DefGame.h"
#include "app/shell_communication/Linkshell.h"
#include "server/server_objects/slot_tournaments/Tourney.h"
#include "server/server_objects/slot_tournaments/TourneyMan.h"
#include "services/localization/TimeHelper.h"

namespace tournaments {

MavTournamentEntryCompletion::MavTournamentEntryCompletion(Autocleaner* owner, Tourney* tourney) : Mav(owner) {
  if (!tourney) tourney = TourneyMan::tourneyPlaying();
  if (!tourney) return;
  m_dtickRemaining = tourney->getMillisecondsLeft();
  if (const Tourneyscore* score = tourney->tourneyscoreMe()) {
    rank = score->itourneyscore + 1;
    totalPlayers = int32_t(tourney->rgtourneyscore.size());
  }
  if (const DefGame* defGame = DefGame::fromGameid(tourney->gameid)) stGameName = defGame->nameDisplay();
}

std::string MavTournamentEntryCompletion::stTimeRemaining() const {
  return TimeHelper::formatTimeRemaining(m_dtickRemaining, false, true, true);
}

void MavTournamentEntryCompletion::command_openResults() {
  Linkshell::instance().command_openTournamentResults();
}

void MavTournamentEntryCompletion::command_openMoreTournaments() {
  Linkshell::instance().command_openChooseTournamentGame();
}

}  // namespace tournaments
