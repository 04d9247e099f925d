#pragma once

#include "core/broadcasting/Broadcast.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/server_objects/Cache.h"

namespace server {

struct Sretval;

// The signed-in player has a new message in his inbox, or a new comment on his wall.
struct ServerpushNewMail : Serverpush<MsgTag::kTagMessageGetNumberUnreadComments> {
  int32_t cboxmsgUnread = msgbody.getInteger(Tag::kTagUnread);
};

// The number of unread messages in the signed-in player's inbox, for badges.
class UnreadMail : public Cache<UnreadMail>, public BroadcastBase {
 public:
  UnreadMail();

  // An open inbox knows the number best, and sets it.
  PROPERTY_RW(int32_t, cboxmsgUnread)

  // Asks the server for the number.
  void update();

 protected:
  void onDispose() override;

 private:
  void onAnswer(const Sretval& sretval);
  void onNewMail(const ServerpushNewMail& serverpush);
};

}  // namespace server
