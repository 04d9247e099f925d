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

// The answer to a change of bets. Unless it is a refusal, it lists all bets of the player that the server has now.
struct SretvalBets : Sretval {
  Kserror kserror = msgbody.getKserror();
};
struct SreqBets : SreqTown<Messages::kCustomMessageBets, SretvalBets> {
  // `numChips` of each change is the number of chips to add, or if negative to take back.
  explicit SreqBets(const Bets& changes) { changes.addToMessage(msg); }
};

struct ServerpushGameState : Serverpush<Messages::kCustomMessageGameState> {
  // Everything that the table has taken from the player and paid him since he came, as one sum.
  double coinsBooked = msgbody.getLong(Messages::kBooked).toNumber();
};

}  // namespace roulette
