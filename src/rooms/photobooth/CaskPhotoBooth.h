#pragma once

#include "rooms/clubs/CaskClub.h"
#include "rooms/photobooth/views/ViewRoomPhotoBooth.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace rooms {

using MavRoomPhotoBooth = MavRoomSocial;
using CaskPhotoBooth = CaskClubFor<MavRoomPhotoBooth, ViewRoomPhotoBooth>;

}  // namespace rooms
