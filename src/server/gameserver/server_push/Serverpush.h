#pragma once

#include "server/gameserver/connection/Ksocket.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/MsgTag.h"

namespace server {

// The base of messages that the game server sends without a request. A push is a class that says how each of its fields
// is read:
//
//   struct ServerpushOnOffline : Serverpush<MsgTag::kTagMessageOnOffline> {
//     int32_t userid = msgbody.getInteger(Tag::kTagUser);
//   };
//
//   subscribeServerpush<ServerpushOnOffline>({this, &Friends::onOnOffline});
//   void Friends::onOnOffline(const ServerpushOnOffline& serverpush);
//
// For anything beyond initial values of fields, add a constructor
// `explicit ServerpushGifts(const IServerpush& serverpush) : Serverpush(serverpush)`.
//
// Only classes that inherit `SubscriberBase` (or `Subscriptions`) can subscribe, also if they live as long as the run.
// Answers to requests are also passed to the subscribers of their type.
struct IServerpush {
  using Body = IServerpush;
  IServerpush(const MessageBody& msgbody, Ksocket ksocket) : msgbody(msgbody), ksocket(ksocket) {}

  // Games that read their messages themselves subscribe one listener, which takes an IServerpush, to all of their
  // types.
  const MessageBody& getMsgBody() const { return msgbody; }

  MessageBody msgbody;
  Ksocket ksocket;     // the connection on which it came
  bool fHeld = false;  // it has waited for the shell, so its sender may have gone
};

template <MsgTag msgtagPush>
struct Serverpush : IServerpush {
  static constexpr MsgTag msgtag = msgtagPush;
  Serverpush(const IServerpush& serverpush) : IServerpush(serverpush) {}
};

}  // namespace server
