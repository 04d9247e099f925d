#pragma once

#include "games/solitaire/klondike/model/Wire.h"
#include "games/solitaire/server/SretvalSolitaire.h"

namespace solitaire::klondike {

struct SretvalStartGameKlondike : SretvalSolitaire {
  explicit SretvalStartGameKlondike(const Sretval& sretval) : SretvalSolitaire(sretval) {
    if (!fSuccess(kserror)) return;
    deal = readDeal(msgbody);
    for (const MessageBody& child : msgbody.getChildren(Tag::kTagMoving)) rgmoveScripted.push_back(readMove(child));
  }

  Deal deal;
  // Moves that the table makes by itself. Only sent for trying it out.
  std::deque<DataMove> rgmoveScripted;
};
struct SreqStartGameKlondike : SreqTown<MsgTagKlondike::StartGame, SretvalStartGameKlondike> {
  explicit SreqStartGameKlondike(int32_t coinBet) { msg.addLong(Tag::kDBBet, Long::fromInt(coinBet)); }
};
// Asks for the current deal again, for a client that has missed the answer.
struct SreqGetDeal : SreqTown<MsgTagKlondike::GetDeal, SretvalStartGameKlondike> {};

using SretvalGamestateKlondike = SretvalSolitaire;
// Reports that a card was drawn, or the draw pile turned over.
struct SreqTurnCardsFromDrawPile : SreqTown<MsgTagKlondike::TurnCards, SretvalGamestateKlondike> {};
struct SreqMoveCards : SreqTown<MsgTagKlondike::MoveCards, SretvalGamestateKlondike> {
  explicit SreqMoveCards(const DataMove& move) { writeMove(msg, move); }
};

using SretvalFinishGame = SretvalSolitaire;
struct SreqFinishGame : SreqTown<MsgTagKlondike::FinishGame, SretvalFinishGame> {
  explicit SreqFinishGame(bool fVictory) { msg.addBoolean(Tag::kTagResult, fVictory); }
};

}  // namespace solitaire::klondike
