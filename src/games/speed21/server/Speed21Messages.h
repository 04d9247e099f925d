/*
 * Defines the requests of a game and how their answers are understood. A request fills its message
 * on construction. An answer is decoded by the initialisers of its fields: the status comes first,
 * as it belongs to the base, and the other values are read only if it reports no failure.
 */
#pragma once

#include "app/room_interface/Outcome.h"
#include "games/speed21/model/Wire.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace speed21 {

struct SretvalSpeed21 : Sretval {
  bool fFailed() const { return status > 0; }
  int32_t status = msgbody.getInteger(Tag::kTagStatus);
};

struct SretvalStartGame : SretvalSpeed21 {
  app::Outcome outcome() const { return fFailed() ? app::Outcome::refused() : app::Outcome::won(); }
  // readDeal throws on a deal that can't be played, so constructing the answer can throw too.
  Deal deal = fFailed() ? Deal() : readDeal(msgbody);
};
struct SreqStartGame : SreqTown<MsgTagSpeed21::StartGame, SretvalStartGame> {
  SreqStartGame(int32_t betAmount, const PowerUp& powerUp) {
    msg.addLong(Tag::kDBBet, Long::fromInt(betAmount));
    msg.addInteger(Tag::kDBPowerID, powerUp.option);
    msg.addInteger(Tag::kDBGems, powerUp.gems);
  }
};
// Asks for the current deal again, for a client that has missed the answer.
struct SreqGetDeal : SreqTown<MsgTagSpeed21::GetDeal, SretvalStartGame> {};

struct SretvalMoveCard : SretvalSpeed21 {
  app::Outcome outcome() const {
    constexpr double kCoinsMost = 1e9;
    if (fFailed()) return app::Outcome::refused();
    // An amount that is negative, above the limit or not a number makes the outcome unknown rather
    // than won.
    return coinsWon >= 0 && coinsWon <= kCoinsMost ? app::Outcome::won({coinsWon}) : app::Outcome::unknown();
  }

  int32_t score = fFailed() ? 0 : msgbody.getInteger(Tag::kDBScore);
  double coinsWon = fFailed() ? 0 : msgbody.getLong(Tag::kDBWin).toNumber();
};
struct SreqMoveCard : SreqTown<MsgTagSpeed21::MoveCard, SretvalMoveCard> {
  // The total is the client's own result for the row, which is 21 for a wild card.
  explicit SreqMoveCard(const Speed21GameLogic::Play& play) {
    msg.addInteger(Tag::kDBNumber, play.card.code());
    msg.addInteger(Speed21Tag::kCustomTagRow, play.rowIndex);
    msg.addInteger(Tag::kDBTotal, play.total);
  }
};

using SretvalFinishGame = SretvalMoveCard;
struct SreqFinishGame : SreqTown<MsgTagSpeed21::FinishGame, SretvalFinishGame> {};

}  // namespace speed21
