#pragma once

#include "app/room_interface/Outcome.h"
#include "core/data_structures/Long.h"
#include "games/poker/model/TableState.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace poker {

struct ServerpushGameStateUpdate : Serverpush<Messages::kCustomMessageGetGameState> {};
struct ServerpushHoleCards : Serverpush<Messages::kCustomMessageHoleCards> {};

// The answer to the table's requests. The changes that a request makes at the table follow as pushes.
struct SretvalPoker : Sretval {
  Kserror kserror = msgbody.getKserror();
};

// Asks for the pushes with the table's state and the player's cards.
struct SreqWatch : SreqTown<Messages::kCustomMessageWatch, SretvalPoker> {};

struct SretvalBuyIn : SretvalPoker {
  Outcome outcome() const { return fSuccess(kserror) ? Outcome::won() : Outcome::refused(); }
};
struct SreqBuyIn : SreqTown<Messages::kCustomMessageBuyIn, SretvalBuyIn> {
  explicit SreqBuyIn(int64_t coins) { msg.addLong(Tag::kTagMoney, Long::fromInt64(coins)); }
};

struct SreqAct : SreqTown<Messages::kCustomMessageAct, SretvalPoker> {
  SreqAct(int32_t handId, Kaction action, int64_t raiseTo) {
    msg.addInteger(Messages::kHandId, handId);
    msg.addInteger(Tag::kTagAction, int32_t(action));
    msg.addLong(Tag::kTagMoney, Long::fromInt64(raiseTo));
  }
};

struct SretvalCashOut : SretvalPoker {
  double coins = fSuccess(kserror) ? msgbody.getLong(Tag::kTagMoney).toNumber() : 0;
  Outcome outcome() const { return coins >= 0 ? Outcome::won({coins}) : Outcome::unknown(); }
};
struct SreqCashOut : SreqTown<Messages::kCustomMessageCashOut, SretvalCashOut> {};

}  // namespace poker
