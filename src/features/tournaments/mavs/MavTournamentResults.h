#pragma once

#include <string>
#include <vector>

#include "app/model_view/Mav.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "server/server_objects/slot_tournaments/SreqTournaments.h"
#include "server/server_objects/slot_tournaments/Tourney.h"

namespace tournaments {

using namespace app;

// One entry of the player's, as its row reads.
class MavTournamentDisplay : public Mav {
 public:
  MavTournamentDisplay(Autocleaner* owner, const TourneyResult& result);

  std::string stDate, stType;
  FString stTournament;
  // Either why it has no final place, or that place.
  FString stRank, stRankPlace;
  // A final place has one of these.
  double dWinnings = 0;
  FString stWinnings;
};

class MavTournamentResults : public Mav {
 public:
  explicit MavTournamentResults(Autocleaner* owner);

  // The latest first.
  MvectorOf_RO<MavTournamentDisplay>* rgMavPlayerDisplay() const { return m_rgmavDisplay; }
  // Prizes of tournaments that have ended since the player saw these results last.
  double coinNewlyWon() const { return m_coinNewlyWon; }
  PROPERTY(bool, fReady)
  PROPERTY(bool, fFailed)

  COMMAND(command_getMyTournaments)

 private:
  void onResults(const SretvalMyTournaments& sretval);
  void findNewlyWon(const std::vector<TourneyResult>& rgtourneyResult);

  const Ref<MvectorOf<MavTournamentDisplay>> m_rgmavDisplay = make<MvectorOf<MavTournamentDisplay>>(true);
  double m_coinNewlyWon = 0;
};

}  // namespace tournaments
