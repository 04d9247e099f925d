#pragma once

#include <string_view>

#include "server/gameserver/messages/MsgTag.h"
#include "standin/World.h"

namespace standin {

// A request to the game server, and the answer that is being written.
struct Call {
  World& world;
  Player& player;
  const Message& request;
  // The answer. It has the request's type and no fields yet. Every field that the client reads must be written: a
  // missing one is reported as an error.
  Message answer;
  // Whether the answer is sent. The request's row decides that; a function may change it for a game's type that is only
  // answered sometimes.
  bool fAnswered;

  // The player's room. Throws when they are in none.
  Room& room() const;

  MessageBody& result(Kserror kserror);
  MessageBody& ok();
  // Answers with an error: `return call.refuse(Kserror::TooSoon);`
  void refuse(Kserror kserror) { result(kserror); }
};

using AnswerFunction = void (*)(Call& call);

// A row for a request to the game server. The client awaits an answer to each request, in their order. The exceptions
// are named in MsgTagRows.inc. A game's own types are answered if there is a function for them.
struct Answer {
  Ksocket ksocket;
  MsgTag msgtag;
  AnswerFunction function;
  bool fAnswered;
  std::string_view place = {};

  // Limits the row to players in one place. There it replaces a row for all places.
  Answer in(std::string_view urlPlace) const;
  // Makes a game's own type one that isn't answered.
  Answer unanswered() const;

  void add() const;
  static const Answer* find(Ksocket ksocket, std::string_view place, MsgTag msgtag);
};

Answer info(MsgTag msgtag, AnswerFunction function = nullptr);
Answer town(MsgTag msgtag, AnswerFunction function = nullptr);

// A row for a chat command: a line that makes something happen instead of being said. The command is the first word,
// "/gift"; the function gets the rest, and returns whether that made sense.
struct ChatCommand {
  std::string_view word;
  bool (*function)(Player& player, std::string_view stRest);

  void add() const;
  // Runs the command of a line. Returns false if there is none, so that the line is to be said.
  static bool run(Player& player, std::string_view stLine);
};

}  // namespace standin
