#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "standin/Player.h"

namespace standin {

struct Call;

// Where players are together. A room is made when somebody enters it and ends, with its states and timers, once the
// last has left. Nothing of it is stored.
class Room : public HasStates<Room>, public HasTimers<Room> {
 public:
  World& world;
  const std::string place;  // "casino"
  const int32_t useridOwner;
  const std::string variant;  // see Place

  // In the order in which they came. A copy, so that they may leave while it is walked.
  std::vector<Player*> players() const { return m_rgplayer; }
  // Somebody is here who isn't simulated.
  bool fHasPerson() const;

  // On their Town connections.
  void pushAll(const Message& msg, const Player* except = nullptr);

 private:
  friend class Player;
  friend class World;
  Room(World& world, std::string place, int32_t useridOwner, std::string variant);
  void add(Player& player);
  void remove(Player& player);

  std::vector<Player*> m_rgplayer;
};

// For all places. Who enters is listed already, who leaves isn't any more.
inline Hook<Room&, Player&> onEnter, onLeave;
// Before a place's own `admit`. Who gives the call a result keeps the player out.
inline Hook<Call&> onChangeRoom;

// A row for a place that has rules of its own; all others let everybody in, and have one room for each owner.
//
//   Place{.url = "poker", .variant = &stakesOf, .enter = &sitDown, .leave = &fold}
//
// `request` holds the fields of ChangeRoom, which the Town connection's handshake has too.
struct Place {
  std::string_view url;
  // Why they can't come in. The handshake isn't asked: it has no way to refuse.
  Kserror (*admit)(Player& player, const MessageBody& request) = nullptr;
  // Who gets the same text shares a room: the stakes, say. With the player's id in it, a room is theirs alone.
  std::string (*variant)(Player& player, const MessageBody& request) = nullptr;
  // After and before the hooks for all places.
  void (*enter)(Room& room, Player& player) = nullptr;
  void (*leave)(Room& room, Player& player) = nullptr;
  // Of persons; a full room opens another. Without a number there is space for all.
  int32_t cpersonMost = 0;

  void add() const;
};

// Into the room that the request names; for one who follows somebody, into theirs if that is the same kind of
// room and has space.
void enterAsAsked(Player& player, const MessageBody& request);

}  // namespace standin
