#pragma once

#include "standin/Room.h"

namespace standin {

// A player's position in their room: `player.state<Position>()`. A player who has just come in has none yet.
struct Position {
  int32_t x = 0, y = 0, z = -1;
};

// The players on a room's seats, or 0 for a free one: `room.state<Seats>()`.
struct Seats {
  explicit Seats(Room& room);
  std::vector<int32_t> rguserid;
};

// A row for a place whose rooms have seats.
struct Seating {
  std::string_view url;
  int32_t cseat;
  // The index of a seat that only serves as a signal to others. It is taken for a moment, even by a player who has
  // another seat.
  int32_t iseatSignal = -1;
  void add() const;
};

// Both functions tell the others in the room. A player who takes a seat gives up the one they had. Returns false if the
// seat can't be taken.
bool takeSeat(Player& player, int32_t index);
void leaveSeat(Room& room, Player& player);
// Takes the signal's seat, and gives it up at once.
void flashSeat(Player& player, int32_t index);
// Fired with the index of a seat, and whether it was taken or given up.
inline Hook<Room&, Player&, int32_t, bool> onSeat;

// Tells everybody in the room who is there and where. This is also done whenever somebody comes or goes.
void pushPeople(Room& room);

// Whether a player's level and balance allow the stakes that these details name, by the same rule as in the games menu.
bool fStakesInReach(Player& player, const MessageBody& details);

// The details with which a player's client asks for a game that somebody else is at: for the same stakes, or, where the
// game allows it and those are out of his reach, for lower ones.
MessageBody detailsToJoin(Player& player, const MessageBody& details);

// The id of the server that has the rooms of this place and owner. There are two, and the stand-in is both.
int32_t serveridOf(std::string_view place, int32_t useridOwner);

}  // namespace standin
