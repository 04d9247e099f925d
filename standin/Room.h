#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "standin/Player.h"

namespace standin {

struct Call;

// A room, in which players are together. It is made when somebody enters, and ends when the last player has left,
// together with its states and timers. Nothing of a room is stored.
class Room : public HasStates<Room>, public HasTimers<Room> {
 public:
  World& world;
  const std::string place;  // "casino"
  const int32_t useridOwner;
  const std::string variant;  // which of the place's rooms: see Place

  // The players, in the order in which they came. It is a copy, so that they may leave during a loop.
  std::vector<Player*> players() const { return m_rgplayer; }
  // True if anybody here isn't simulated.
  bool fHasPerson() const;

  // Pushes to everybody in the room, on their Town connections.
  void pushAll(const Message& msg, const Player* except = nullptr);

 private:
  friend class Player;
  friend class World;
  Room(World& world, std::string place, int32_t useridOwner, std::string variant);
  void add(Player& player);
  void remove(Player& player);

  std::vector<Player*> m_rgplayer;
};

// Fired for all places. A player who enters is in the room's list already; one who leaves no longer is.
inline Hook<Room&, Player&> onEnter, onLeave;
// Fired before a place's own `admit`. Whoever sets an error keeps the player out.
inline Hook<Player&, const MessageBody&, Kserror&> onAdmit;
// Fired when a player is let in. Whoever refuses the call sends him elsewhere.
inline Hook<Call&> onChangeRoom;

// A row for a place with rules of its own. All other places let everybody in, and have one room for each owner.
//
//   Place{.url = "poker", .variant = &stakesOf, .enter = &sitDown, .leave = &fold}
//
// `request` holds the fields of ChangeRoom, which the Town connection's handshake has too.
struct Place {
  std::string_view url;
  // Returns why a player can't enter. It isn't asked at the handshake of a connection, which has no way to refuse.
  Kserror (*admit)(Player& player, const MessageBody& request) = nullptr;
  // Returns a text that decides which players share a room: those with the same text, such as the stakes. A text with
  // the player's id makes the room theirs alone.
  std::string (*variant)(Player& player, const MessageBody& request) = nullptr;
  // Called when a player enters, after the hooks for all places, and when one leaves, before them.
  void (*enter)(Room& room, Player& player) = nullptr;
  void (*leave)(Room& room, Player& player) = nullptr;
  // The most persons in a room; when it is full, another is opened. 0 means no limit.
  int32_t cpersonMost = 0;

  void add() const;
};

// Why a player can't go where a request asks; Success if they can. Whoever follows somebody is let into that player's
// room or none.
Kserror refusalOf(Player& player, const MessageBody& request);
// Takes a player to the room that a request names. If they follow somebody, it is that player's room, unless they would
// be refused there: a new connection has to lead somewhere.
void enterAsAsked(Player& player, const MessageBody& request);

}  // namespace standin
