#pragma once

#include "games/lottery/mavs/MavRoomLottery.h"
#include "games/lottery/views/ViewRoomLottery.h"
#include "rooms/clubs/CaskClub.h"

namespace lottery {

using CaskLottery = CaskClubFor<MavRoomLottery, ViewRoomLottery>;

}  // namespace lottery
