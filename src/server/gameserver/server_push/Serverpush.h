#pragma once

#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/MsgTag.h"

namespace server {

// What the game server tells unasked. A push is a class that says where each of its fields is read:
//
//   struct ServerpushOnOffline : Serverpush<MsgTag::kTagMessageOnOffline> {
//     int32_t userid = msgbody.getInteger(Tag::kTagUser);
//   };
//
//   subscribeServerpush<ServerpushOnOffline>({this, &Friends::onOnOffline});
//   void Friends::onOnOffline(const ServerpushOnOffline& serverpush);
//
// Answers to requests reach the subscribers of their type too.
struct IServerpush {
  using Body = MessageBody;
  IServerpush(const MessageBody& msgbody) : msgbody(msgbody) {}

  // Games that read their messages themselves subscribe one listener, which takes an IServerpush, to all of them.
  const MessageBody& getMsgBody() const { return msgbody; }

  MessageBody msgbody;
};

template <MsgTag msgtagPush>
struct Serverpush : IServerpush {
  static constexpr MsgTag msgtag = msgtagPush;
  using IServerpush::IServerpush;
};

}  // namespace server
