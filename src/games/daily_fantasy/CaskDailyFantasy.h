/*
 * Ties the contest room's mediator to its view, and names the manifest that the place is made
 * with.
 */
#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "games/daily_fantasy/mavs/MavRoomDailyFantasy.h"
#include "games/daily_fantasy/views/ViewRoomDailyFantasy.h"

namespace daily_fantasy {

struct CaskDailyFantasy : CaskPlaceFor<MavRoomDailyFantasy, ViewRoomDailyFantasy> {
  CaskDailyFantasy() : CaskPlaceFor({"games/daily_fantasy/manifest"}) {}
};

}  // namespace daily_fantasy
