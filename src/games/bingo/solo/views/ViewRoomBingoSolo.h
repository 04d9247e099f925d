/*
 * Declares the room's view, whose constructor sets up the whole solo bingo screen.
 */
#pragma once

#include "app/room_interface/views/ViewRoom.h"

namespace bingo::solo {

using namespace app;

class MavRoomBingoSolo;

class ViewRoomBingoSolo : public ViewRoom {
 public:
  ViewRoomBingoSolo(Autocleaner* owner, MavRoomBingoSolo* mav);
};

}  // namespace bingo::solo
