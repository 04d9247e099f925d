/*
 * Translates deals and moves to and from message bodies. A deal is written as one child for each
 * card, in the order in which the table deals them.
 */
#include "games/solitaire/klondike/model/Wire.h"

#include <algorithm>

#include "base/Error.h"
#include "server/gameserver/messages/Tag.h"

namespace solitaire::klondike {

void writeDeal(MessageBody& body, const Deal& deal) {
  for (Card card : deal) body.createChild(Tag::kTagCard).addInteger(Tag::kDBValue, card.code());
}

Deal readDeal(const MessageBody& body) {
  Deal deal;
  for (const MessageBody& child : body.getChildren(Tag::kTagCard)) deal.emplace_back(child.getInteger(Tag::kDBValue));
  // The cards may come in whatever order, but a missing, doubled or unknown one makes this fail.
  if (!std::ranges::is_permutation(deal, Card::deck())) throw Error("The deal isn't a deck of cards");
  return deal;
}

void writeMove(MessageBody body, const DataMove& move) {
  body.addInteger(Tag::kDBFromSlot, move.pileFrom.dbvalue);
  body.addInteger(Tag::kDBToSlot, move.pileTo.dbvalue);
  body.addInteger(Tag::kDBPosition, move.iPosition);
  body.addInteger(Tag::kDBValue, move.card.code());
}

// The values are taken as they come. KlondikeTable::resolve can match them with the table, and
// gives none if they don't fit.
DataMove readMove(const MessageBody& body) {
  return {.pileFrom = {body.getInteger(Tag::kDBFromSlot)},
          .pileTo = {body.getInteger(Tag::kDBToSlot)},
          .iPosition = body.getInteger(Tag::kDBPosition),
          .card = Card(body.getInteger(Tag::kDBValue))};
}

}  // namespace solitaire::klondike
