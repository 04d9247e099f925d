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

// An entry of the player's in a tournament, as texts for its row.
class MavTournamentDisplay : public Mav {
 public:
  MavTournamentDisplay(Autocleaner* owner, const TourneyResult& result);

  std::string stDate, stType;
  FString stTournament;
  // `stRank` says why there is no final place yet, `stRankPlace` is that place. One of them is empty.
  FString stRank, stRankPlace;
  // The prize for a final place, in coins or as a text.
  double dWinnings = 0;
  FString stWinnings;
};

class MavTournamentResults : public Mav {
 public:
  explicit MavTournamentResults(Autocleaner* owner);

  // The entries, the latest first.
  MvectorOf_RO<MavTournamentDisplay>* rgMavPlayerDisplay() const { return m_rgmavDisplay; }
  // The coins won in tournaments that have ended since the player last saw these results.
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
