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
  // For trying the table out: moves that it makes by itself.
  std::deque<DataMove> rgmoveScripted;
};
struct SreqStartGameKlondike : SreqTown<MsgTagKlondike::StartGame, SretvalStartGameKlondike> {
  explicit SreqStartGameKlondike(int32_t coinBet) { msg.addLong(Tag::kDBBet, Long::fromInt(coinBet)); }
};
// The same answer once more, for a client that has missed it.
struct SreqGetDeal : SreqTown<MsgTagKlondike::GetDeal, SretvalStartGameKlondike> {};

using SretvalGamestateKlondike = SretvalSolitaire;
// Also for turning the deck over.
struct SreqTurnCardsFromDrawPile : SreqTown<MsgTagKlondike::TurnCards, SretvalGamestateKlondike> {};
struct SreqMoveCards : SreqTown<MsgTagKlondike::MoveCards, SretvalGamestateKlondike> {
  explicit SreqMoveCards(const DataMove& move) { writeMove(msg, move); }
};

using SretvalFinishGame = SretvalSolitaire;
struct SreqFinishGame : SreqTown<MsgTagKlondike::FinishGame, SretvalFinishGame> {
  explicit SreqFinishGame(bool fVictory) { msg.addBoolean(Tag::kTagResult, fVictory); }
};

}  // namespace solitaire::klondike
