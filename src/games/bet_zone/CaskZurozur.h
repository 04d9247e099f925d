#pragma once

#include "games/bet_zone/mavs/MavRoomZurozur.h"
#include "games/bet_zone/views/ViewRoomZurozur.h"
#include "rooms/clubs/CaskClub.h"

namespace bet_zone {

using CaskZurozur = CaskClubFor<MavRoomZurozur, ViewRoomZurozur>;

}  // namespace bet_zone
