#pragma once

#include <map>

#include "app/model_view/Mav.h"
#include "core/broadcasting/Mvector.h"
#include "server/server_objects/slot_tournaments/SreqTournaments.h"
#include "server/server_objects/slot_tournaments/Tourney.h"

namespace tournaments {

using namespace app;

// A tournament as a tile of the chooser.
class MavTournamentGame : public Mav {
 public:
  MavTournamentGame(Autocleaner* owner, Tourney* tourney) : Mav(owner), tourney(tourney) {}

  const Ref<Tourney> tourney;
  bool fTourneyDone() const { return tourney->ktourneystatus == Ktourneystatus::UsedAllCredits; }

  COMMAND(command_enterTourney)
};

// The open tournaments by type, in the server's order.
class MavChooseTournamentGame : public Mav {
 public:
  explicit MavChooseTournamentGame(Autocleaner* owner);

  MvectorOf_RO<MavTournamentGame>* rgMavTournament(const Ktourneyslots* ktourneyslots) const {
    return m_mp_ktourneyslots_rgmav.at(ktourneyslots);
  }
  PROPERTY(bool, fReady)
  // Set if no list could be loaded, and there is none from before.
  PROPERTY(bool, fFailed)

  COMMAND(command_getTournamentList)
  COMMAND(command_openTournamentResults)

 private:
  void onList(const SretvalGetTournaments& sretval);
  void onNoList();
  void list();

  std::map<const Ktourneyslots*, Ref<MvectorOf<MavTournamentGame>>> m_mp_ktourneyslots_rgmav;
};

}  // namespace tournaments
