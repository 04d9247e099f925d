#pragma once

#include <initializer_list>
#include <vector>

#include "server/gameserver/connection/Ksocket.h"
#include "server/gameserver/messages/Message.h"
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
  // Sent right behind the answer.
  std::vector<Message> rgpush;

  MessageBody& result(Kserror kserror);
  MessageBody& ok();
};

using AnswerFunction = void (*)(Call& call);

struct Answer {
  Ksocket ksocket;
  MsgTag msgtag;
  AnswerFunction function;

  // The client awaits an answer to each request, in order, but for the types whose row says otherwise. A game's own
  // types are answered if there is a function.
  bool fSent() const {
    AnswerRule rule = answerRule(msgtag);
    return rule == AnswerRule::Answered || (rule == AnswerRule::GameDecides && function);
  }
};

Answer info(MsgTag msgtag, AnswerFunction function = nullptr);
Answer town(MsgTag msgtag, AnswerFunction function = nullptr);

// What the game server answers. Each feature has its file in `answers/` with one table; nothing else need know of it:
//
//   static const Answers answers{
//       info(MsgTag::kTagMessageLog, [](Call& call) { call.ok(); }),
//       info(MsgTag::kTagMessageSetProperty),  // the client wants no answer
//   };
class Answers {
 public:
  Answers(std::initializer_list<Answer> rganswer);
  static const Answer* find(MsgTag msgtag);
};

}  // namespace standin
