/*
 * Joins the poker room's model and view into one place, and passes its base the shared manifest
 * and the game's own.
 */
#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "games/fivecarddraft/mavs/MavRoomFerrowickPoker.h"
#include "games/fivecarddraft/views/ViewRoomFerrowickPoker.h"

namespace fivecarddraft {

struct CaskFerrowickPoker : CaskPlaceFor<MavRoomFerrowickPoker, ViewRoomFerrowickPoker> {
  CaskFerrowickPoker() : CaskPlaceFor({"games/shared/manifest", "games/ferrowick_poker/manifest"}) {}
};

}  // namespace fivecarddraft
