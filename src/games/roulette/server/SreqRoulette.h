#pragma once

#include "core/data_structures/Long.h"
#include "games/roulette/model/GameState.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace roulette {

struct SretvalJoinGame : Sretval {
  int32_t status = getCode(msgbody.getKserror());
  Long maxBet = status ? Long() : msgbody.getLong(Tag::kTagMoney);
};
struct SreqJoinGame : SreqTown<Messages::kCustomMessageJoinGame, SretvalJoinGame> {};

struct SretvalGameState : Sretval {
  GameState gamestate = fSuccess(msgbody.getKserror()) ? GameState::fromMessage(msgbody) : GameState();
};
struct SreqGameStatus : SreqTown<Messages::kCustomMessageGameStatus, SretvalGameState> {};

// Unless it is refused, it lists all the player's bets as the server now has them.
struct SretvalBets : Sretval {
  Kserror kserror = msgbody.getKserror();
};
struct SreqBets : SreqTown<Messages::kCustomMessageBets, SretvalBets> {
  // Their counts are the chips to add, or to take back.
  explicit SreqBets(const Bets& changes) { changes.addToMessage(msg); }
};

struct ServerpushGameState : Serverpush<Messages::kCustomMessageGameState> {
  // The sum of all that the table has taken from the player and paid him since he came.
  double coinsBooked = msgbody.getLong(Messages::kBooked).toNumber();
};

}  // namespace roulette
