#pragma once

#include "core/broadcasting/Broadcast.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/server_objects/Cache.h"

namespace server {

struct Sretval;

// A message has come into the signed-in player's inbox, or a comment onto his wall.
struct ServerpushNewMail : Serverpush<MsgTag::kTagMessageGetNumberUnreadComments> {
  int32_t cboxmsgUnread = msgbody.getInteger(Tag::kTagUnread);
};

// How many messages of his inbox the signed-in player hasn't read, for badges.
class UnreadMail : public Cache<UnreadMail>, public BroadcastBase {
 public:
  UnreadMail();

  // An open inbox knows better, and sets it.
  PROPERTY_RW(int32_t, cboxmsgUnread)

  // Asks the server.
  void update();

 protected:
  void onDispose() override;

 private:
  void onAnswer(const Sretval& sretval);
  void onNewMail(const ServerpushNewMail& serverpush) { cboxmsgUnread(serverpush.cboxmsgUnread); }
};

}  // namespace server
