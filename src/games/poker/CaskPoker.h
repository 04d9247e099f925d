#pragma once

#include "games/poker/mavs/MavRoomPoker.h"
#include "games/poker/views/ViewRoomPoker.h"
#include "rooms/clubs/CaskClub.h"

namespace poker {

using CaskPoker = CaskClubFor<MavRoomPoker, ViewRoomPoker>;

}  // namespace poker
