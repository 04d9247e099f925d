#pragma once

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

// Makes the server pay out the coins that it holds for the player. The caller must add them to the client's balance.
struct SretvalCoinAccounts : Sretval {
  Kserror kserror = msgbody.getKserror();
  double dcoinTransfer = msgbody.getLong(Tag::kDBLongCoins, {}).toNumber();
};
struct SreqCoinAccounts : SreqInfo<MsgTag::kTagMessageCoinAccounts, SretvalCoinAccounts> {
  static constexpr int32_t KtypeResidentCashBack = 1, KtypeIncompleteGameRefund = 2;

  explicit SreqCoinAccounts(int32_t ktype) { msg.addInteger(Tag::kDBType, ktype); }
};

// Tells that something has been settled through one of these accounts, even if it brought no coins. Answers, which also
// pass here, have no type.
struct ServerpushCoinAccounts : Serverpush<MsgTag::kTagMessageCoinAccounts> {
  int32_t ktype = msgbody.getInteger(Tag::kDBType, 0);
};

}  // namespace server
