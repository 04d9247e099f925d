#pragma once

#include "rooms/clubs/CaskClub.h"
#include "rooms/poolside/mavs/MavRoomPoolside.h"
#include "rooms/poolside/views/ViewRoomPoolside.h"

namespace rooms {

using CaskPoolside = CaskClubFor<MavRoomPoolside, ViewRoomPoolside>;

}  // namespace rooms
