#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "games/dodadu/mavs/MavRoomDodadu.h"
#include "games/dodadu/views/ViewRoomDodadu.h"

namespace dodadu {

struct CaskDodadu : CaskPlaceFor<MavRoomDodadu, ViewRoomDodadu> {
  CaskDodadu() : CaskPlaceFor({"games/dodadu/defaults/manifest", "games/shared/manifest"}) {}
};

}  // namespace dodadu
