#pragma once

#include <string_view>

#include "server/gameserver/messages/MsgTag.h"
#include "standin/World.h"

namespace standin {

// One request, and what it is answered with.
struct Call {
  World& world;
  Player& player;
  const Message& request;
  // Of the request's type and without fields. Every field that the client reads must be there: while it is developed, a
  // missing one is an error.
  Message answer;
  // As the row says; for a game's type that is answered only sometimes.
  bool fAnswered;

  // Throws when the player is in none.
  Room& room() const;

  MessageBody& result(Kserror kserror);
  MessageBody& ok();
  // `return call.refuse(Kserror::TooSoon);`
  void refuse(Kserror kserror) { result(kserror); }
};

using AnswerFunction = void (*)(Call& call);

// A row for a request to the game server. The client awaits an answer to each, in order, but for the types whose row in
// MsgTagRows.inc says otherwise. A game's own types are answered if there is a function.
struct Answer {
  Ksocket ksocket;
  MsgTag msgtag;
  AnswerFunction function;
  bool fAnswered;
  std::string_view place = {};

  // Only for players who are there; it holds over a row for all places.
  Answer in(std::string_view urlPlace) const;
  // For one of a game's own types.
  Answer unanswered() const;

  void add() const;
  static const Answer* find(Ksocket ksocket, std::string_view place, MsgTag msgtag);
};

Answer info(MsgTag msgtag, AnswerFunction function = nullptr);
Answer town(MsgTag msgtag, AnswerFunction function = nullptr);

// A row for a chat line that makes something happen instead of being said. It is known by its first word, "/gift"; the
// function gets what follows, and tells whether that made sense.
struct ChatCommand {
  std::string_view word;
  bool (*function)(Player& player, std::string_view stRest);

  void add() const;
  // False for a line that is to be said.
  static bool run(Player& player, std::string_view stLine);
};

}  // namespace standin
