/*
 * Gives a view the room's seats and its owner. Each seat's model watches the room's whole seat
 * list and picks out its own entry.
 */
#include "app/room_interface/mavs/MavRoom.h"

#include "server/server_objects/player_interface/Pcache.h"

namespace app {

MavSeat::MavSeat(Autocleaner* owner, Room* room, int32_t index) : Mav(owner), room(room), index(index) {
  subscribeVector(room->rguseridSeatTakenBy(), {this, &MavSeat::onSeats}, true);
}

void MavSeat::onSeats() {
  // Both properties change while dispatch is paused, so that no listener sees a new player
  // together with the old availability.
  pausePropertyDispatch();
  userid_(room->rguseridSeatTakenBy()->getAt(index));
  fAvailable_(userid() == 0);
  resumePropertyDispatch();
}

void MavSeat::command_take() {
  take();
}

void MavSeat::command_release() {
  vacate();
}

MavRoom::MavRoom(Autocleaner* owner, Room* room) : Mav(owner), room(room) {
  m_rgmavSeat->autocleaner(this);
  // The seats are counted once, here, so the room has to know them before this model is made.
  for (int32_t index = 0; index < room->rguseridSeatTakenBy()->length(); ++index)
    m_rgmavSeat->push(make<MavSeat>(this, room, index));
  if (fHasRoomOwner()) Pcache::getPlayer(this, room->useridOwner, {this, &MavRoom::onRoomOwner});
}

void MavRoom::onRoomOwner(Player* player) {
  playerRoomOwner_(player);
}

}  // namespace app
