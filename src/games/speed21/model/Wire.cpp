/*
 * Turns a deal into a message body and back. The cards travel in the order of play, while the
 * vector of a deal holds them in reverse, so both directions turn the order round. Gold is sent as
 * a flag on the card itself.
 */
#include "games/speed21/model/Wire.h"

#include <algorithm>

#include "base/Error.h"

namespace speed21 {

void writeDeal(MessageBody& body, const Deal& deal) {
  body.addInteger(Speed21Tag::kCustomTagRow, deal.numberOfRows);
  body.addInteger(Tag::kDBTime, deal.gameLengthInSeconds);
  MessageBody deck = body.createChild(Tag::kTagList);
  for (auto card = deal.cardVector.rbegin(); card != deal.cardVector.rend(); ++card) {
    MessageBody child = deck.createChild(Tag::kTagCard);
    child.addInteger(Tag::kDBNumber, card->code());
    child.addBoolean(Speed21Tag::kCustomTagGold, deal.cardIsGold(*card));
  }
}

Deal readDeal(const MessageBody& body) {
  constexpr int32_t kRowsMost = 5, kSecondsMost = 3600;
  Deal deal{body.getInteger(Speed21Tag::kCustomTagRow), body.getInteger(Tag::kDBTime)};
  // The list must be the first child, as writeDeal makes it.
  for (const MessageBody& child : body.getChild(0).getChildren()) {
    Card card(child.getInteger(Tag::kDBNumber));
    // Without duplicates a row has at most two gold cards, which tryCardInRow relies on for its
    // multipliers.
    if (!card.fKnown() || std::ranges::count(deal.cardVector, card))
      throw Error("The deck has ", card.toString(), " too");
    // The index is 0 while no gold card is stored, and 1 after that.
    if (child.getBoolean(Speed21Tag::kCustomTagGold)) deal.rgcardGold[deal.rgcardGold[0].fKnown()] = card;
    deal.cardVector.insert(deal.cardVector.begin(), card);
  }
  if (deal.cardVector.empty()) throw Error("The deck has no cards");
  if (deal.numberOfRows < 1 || deal.numberOfRows > kRowsMost) throw Error("No game has ", deal.numberOfRows, " rows");
  if (deal.gameLengthInSeconds < 1 || deal.gameLengthInSeconds > kSecondsMost)
    throw Error("No game lasts ", deal.gameLengthInSeconds, " seconds");
  return deal;
}

}  // namespace speed21
