#pragma once

#include "app/room_interface/views/ViewRoom.h"

namespace roulette {
using namespace app;

class MavRoomRoulette;

class ViewRoomRoulette : public ViewRoom {
 public:
  ViewRoomRoulette(Autocleaner* owner, MavRoomRoulette* mav);
};

}  // namespace roulette
