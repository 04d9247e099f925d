#pragma once

#include "server/server_objects/Cache.h"
#include "server/server_objects/slot_tournaments/Tourney.h"

namespace server {

// The open and the finished tournaments, as `SreqGetTournaments` last brought them.
class TourneyMan : public Cache<TourneyMan> {
 public:
  using Tourneys = std::vector<Ref<Tourney>>;

  // That of the room in which the player is, or none. Whoever knows the rooms hands the function in.
  static Tourney* tourneyPlaying() { return functionTourneyPlaying(); }
  inline static Callback<Tourney*()> functionTourneyPlaying;

  const Tourneys& getRgTourney(bool fFinished = false) const { return m_rgrgtourney[fFinished]; }
  // Of the open ones; those that he has begun come first.
  Tourneys getRgTourneyInKtourney(const Ktourneyslots* ktourneyslots) const;
  Tourney* getTourneyByID(IdTourney id) const { return find(id, false); }
  Tourney* getTourneyFinishedByID(IdTourney id) const { return find(id, true); }

  void clearRgTourney(bool fFinished = false) { m_rgrgtourney[fFinished].clear(); }
  // Unless one of that id is there.
  void addTourney(Tourney* tourney, bool fFinished = false);

 private:
  Tourney* find(IdTourney id, bool fFinished) const;

  Tourneys m_rgrgtourney[2];
};

}  // namespace server
