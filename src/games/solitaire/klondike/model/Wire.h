#pragma once

#include "games/solitaire/klondike/model/KlondikeTable.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/MsgTag.h"

namespace solitaire::klondike {

using namespace server;

// The game's message types, all on Town. Other games use the same types for other messages.
struct MsgTagKlondike {
  static constexpr MsgTag StartGame = MsgTag::kTagMessageCustomGame1, TurnCards = MsgTag::kTagMessageCustomGame2,
                          MoveCards = MsgTag::kTagMessageCustomGame3, FinishGame = MsgTag::kTagMessageCustomGame4,
                          GetDeal = MsgTag::kTagMessageCustomGame5;
};

void writeDeal(MessageBody& body, const Deal& deal);
// Reads a deal. Throws unless it has each card once.
Deal readDeal(const MessageBody& body);

void writeMove(MessageBody body, const DataMove& move);
DataMove readMove(const MessageBody& body);

}  // namespace solitaire::klondike
