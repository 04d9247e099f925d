#pragma once

#include "server/gameserver/connection/Ksocket.h"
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
// One that needs more than its fields' initial values has a constructor
// `explicit ServerpushGifts(const IServerpush& serverpush) : Serverpush(serverpush)`.
//
// Subscribing takes a subscription book, also for a cache that lives as long as the run: inherit `SubscriberBase`.
// Answers to requests reach the subscribers of their type too.
struct IServerpush {
  using Body = IServerpush;
  IServerpush(const MessageBody& msgbody, Ksocket ksocket) : msgbody(msgbody), ksocket(ksocket) {}

  // Games that read their messages themselves subscribe one listener, which takes an IServerpush, to all of them.
  const MessageBody& getMsgBody() const { return msgbody; }

  MessageBody msgbody;
  Ksocket ksocket;  // the connection that brought it
};

template <MsgTag msgtagPush>
struct Serverpush : IServerpush {
  static constexpr MsgTag msgtag = msgtagPush;
  Serverpush(const IServerpush& serverpush) : IServerpush(serverpush) {}
};

}  // namespace server
