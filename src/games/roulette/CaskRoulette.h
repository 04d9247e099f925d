/*
 * Joins `MavRoomRoulette` with `ViewRoomRoulette` as one place, and hands the base the names of
 * two manifests.
 */
#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "games/roulette/mavs/MavRoomRoulette.h"
#include "games/roulette/views/ViewRoomRoulette.h"

namespace roulette {

struct CaskRoulette : CaskPlaceFor<MavRoomRoulette, ViewRoomRoulette> {
  CaskRoulette() : CaskPlaceFor({"games/roulette/casino/manifest", "games/shared/manifest"}) {}
};

}  // namespace roulette
