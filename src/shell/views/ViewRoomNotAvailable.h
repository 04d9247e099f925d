#pragma once

#include "app/room_interface/views/ViewRoom.h"

namespace app {
class MavRoom;
}

namespace shell {

// Stands for a place whose component isn't built yet, and leads out of it.
class ViewRoomNotAvailable : public ViewRoom {
 public:
  ViewRoomNotAvailable(Autocleaner* owner, MavRoom* mav);
};

}  // namespace shell
