#pragma once

#include "rooms/clubs/CaskClub.h"
#include "rooms/shipwrecklounge/mavs/MavRoomShipwreckLounge.h"
#include "rooms/shipwrecklounge/views/ViewRoomShipwreckLounge.h"

namespace rooms {

using CaskShipwreckLounge = CaskClubFor<MavRoomShipwreckLounge, ViewRoomShipwreckLounge>;

}  // namespace rooms
