#pragma once

#include "app/room_interface/ComponentPlace.h"

namespace rooms {

// The lobby. It has music but draws nothing, since the player sees the shell's map of games there.
class MavRoomCasino : public MavRoom {
 public:
  MavRoomCasino(Autocleaner* owner, Room* room);

 private:
  void onDispose() override;
};

class ViewRoomCasino : public ViewRoom {
 public:
  ViewRoomCasino(Autocleaner* owner, MavRoomCasino* mav);

 private:
  void onDispose() override;
};

struct CaskCasino : CaskPlaceFor<MavRoomCasino, ViewRoomCasino> {};

}  // namespace rooms
