#pragma once

#include "rooms/clubs/CaskClub.h"
#include "rooms/condo/mavs/MavRoomCondo.h"
#include "rooms/condo/views/ViewRoomCondo.h"

namespace rooms {

using CaskCondo = CaskClubFor<MavRoomCondo, ViewRoomCondo>;

}  // namespace rooms
