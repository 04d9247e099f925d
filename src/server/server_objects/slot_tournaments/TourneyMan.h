#pragma once

#include "server/server_objects/Cache.h"
#include "server/server_objects/slot_tournaments/Tourney.h"

namespace server {

// The open and the finished tournaments, as of the last `SreqGetTournaments`.
class TourneyMan : public Cache<TourneyMan> {
 public:
  using Tourneys = std::vector<Ref<Tourney>>;

  // The tournament of the room in which the player is, or null. A higher floor, which knows the rooms, sets the
  // function.
  static Tourney* tourneyPlaying() { return functionTourneyPlaying(); }
  inline static Callback<Tourney*()> functionTourneyPlaying;

  const Tourneys& getRgTourney(bool fFinished = false) const { return m_rgrgtourney[fFinished]; }
  // The open tournaments of that size, with those that he has begun first.
  Tourneys getRgTourneyInKtourney(const Ktourneyslots* ktourneyslots) const;
  Tourney* getTourneyByID(IdTourney id) const { return find(id, false); }
  Tourney* getTourneyFinishedByID(IdTourney id) const { return find(id, true); }

  void clearRgTourney(bool fFinished = false) { m_rgrgtourney[fFinished].clear(); }
  // Does nothing if one with that id is in the list.
  void addTourney(Tourney* tourney, bool fFinished = false);

 private:
  Tourney* find(IdTourney id, bool fFinished) const;

  Tourneys m_rgrgtourney[2];
};

}  // namespace server
