#pragma once

#include "app/model_view/Mav.h"
#include "app/room_interface/Room.h"
#include "server/server_objects/player_interface/Player.h"

namespace server {
class Actionitem;
}

namespace app {

// One of a room's seats.
class MavSeat : public Mav {
 public:
  using Completed = Callback<void(bool fSuccess)>;
  MavSeat(Autocleaner* owner, Room* room, int32_t index);

  const Ref<Room> room;
  const int32_t index;
  // The id of the player who sits there, or 0.
  PROPERTY(int32_t, userid)
  PROPERTY(bool, fAvailable)

  void take(const Completed& functionComplete = nullptr) { room->changeSeat(this, index, true, functionComplete); }
  void vacate(const Completed& functionComplete = nullptr) { room->changeSeat(this, index, false, functionComplete); }
  COMMAND(command_take)
  COMMAND(command_release)

 private:
  void onSeats();
};

// The base of the Mavs of places. One is made only for a room that is connected.
class MavRoom : public Mav {
 public:
  MavRoom(Autocleaner* owner, Room* room);

  const Ref<Room> room;
  MvectorOf_RO<MavSeat>* rgmavSeat() const { return m_rgmavSeat; }
  bool fHasRoomOwner() const { return room->useridOwner > 0; }
  // The player whose suite or party it is. Null until his record has come.
  PROPERTY(Ref<Player>, playerRoomOwner)

  // Lets the player's own avatar perform this now, in rooms that show avatars. The others have been told already.
  virtual void addMavAnimFromMe(Actionitem*) {}

 private:
  void onRoomOwner(Player* player);

  const Ref<MvectorOf<MavSeat>> m_rgmavSeat = make<MvectorOf<MavSeat>>(true);
};

}  // namespace app
