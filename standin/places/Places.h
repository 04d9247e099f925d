#pragma once

#include "standin/Room.h"

namespace standin {

// Where a player stands in their room: `player.state<Position>()`. Who comes in isn't placed yet.
struct Position {
  int32_t x = 0, y = 0, z = -1;
};

// Who sits on each of a room's seats, or 0: `room.state<Seats>()`.
struct Seats {
  explicit Seats(Room& room);
  std::vector<int32_t> rguserid;
};

// A row for a place whose rooms have seats.
struct Seating {
  std::string_view url;
  int32_t cseat;
  // One that is taken only for a moment, as a signal to the others, and so may be held beside another.
  int32_t iseatSignal = -1;
  void add() const;
};

// Both tell the others in the room. Who takes a seat gets up from the one they had; false if it isn't to be had.
bool takeSeat(Player& player, int32_t index);
void leaveSeat(Room& room, Player& player);
// Takes the seat that is a signal, and leaves it again.
void flashSeat(Player& player, int32_t index);
// With the seat's index, and whether it was taken or left.
inline Hook<Room&, Player&, int32_t, bool> onSeat;

// Tells all in the room who is there and where, as whenever somebody comes or goes.
void pushPeople(Room& room);

// The server that the rooms of this place and owner are on. The second is the stand-in too.
int32_t serveridOf(std::string_view place, int32_t useridOwner);

}  // namespace standin
