#pragma once

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

// Makes the game server load again what others have changed, such as a payment.
struct SretvalNotifyServer : Sretval {
  Kserror kserror = msgbody.getKserror();
};
struct SreqNotifyServer : SreqInfo<MsgTag::kTagMessageNotifyServer, SretvalNotifyServer> {
  SreqNotifyServer(bool fUpdateGemTotal, bool fUpdateMembership, bool fUpdateCoins) {
    msg.addBoolean(Tag::kDBGems, fUpdateGemTotal);
    msg.addBoolean(Tag::kDBMemberIsCurrent, fUpdateMembership);
    msg.addBoolean(Tag::kDBCoins, fUpdateCoins);
  }
};

}  // namespace server
