/*
 * Looks tournaments up by id or by size in two lists, open and finished, and keeps duplicate ids
 * out of each list as it grows.
 */
#include "server/server_objects/slot_tournaments/TourneyMan.h"

namespace server {

TourneyMan::Tourneys TourneyMan::getRgTourneyInKtourney(const Ktourneyslots* ktourneyslots) const {
  Tourneys rgtourney;
  for (const Ref<Tourney>& tourney : getRgTourney()) {
    if (tourney->ktourneyslots != ktourneyslots) continue;
    // Each begun one goes to the very front, so their order is reversed: a, b*, c, d* becomes d*,
    // b*, a, c.
    rgtourney.insert(tourney->fPartialComplete() ? rgtourney.begin() : rgtourney.end(), tourney);
  }
  return rgtourney;
}

Tourney* TourneyMan::find(IdTourney id, bool fFinished) const {
  for (const Ref<Tourney>& tourney : getRgTourney(fFinished)) {
    if (tourney->id == id) return tourney;
  }
  return nullptr;
}

void TourneyMan::addTourney(Tourney* tourney, bool fFinished) {
  if (!find(tourney->id, fFinished)) m_rgrgtourney[fFinished].push_back(tourney);
}

}  // namespace server
