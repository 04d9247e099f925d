#pragma once

#include "games/live_betting/mavs/MavRoomLiveBetting.h"
#include "games/live_betting/views/ViewRoomLiveBetting.h"
#include "rooms/clubs/CaskClub.h"

namespace live_betting {

using CaskLiveBetting = CaskClubFor<MavRoomLiveBetting, ViewRoomLiveBetting>;

}  // namespace live_betting
