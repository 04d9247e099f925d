#pragma once

#include "games/brannock/model/Collection.h"
#include "games/brannock/model/MatchState.h"
#include "games/brannock/model/Messages.h"
#include "server/gameserver/messages/MessageBody.h"

// Writes and reads the bodies of the game's messages, for both ends. Everything that is read is within its bounds, so
// that nobody else needs to check.
namespace brannock {

// Writes the cards as a child with this tag.
void writeCards(MessageBody& body, const CardIds& cards, Tag tag = Messages::kCustomTagCards);
CardIds readCards(const MessageBody& body, Tag tag = Messages::kCustomTagCards);

void writeDeck(MessageBody& body, const Deck& deck);
Deck readDeck(const MessageBody& body);
// Writes cards, packs and stars. The decks are children beside these.
void writeHoldings(MessageBody& body, const Holdings& holdings);
Collection readCollection(const MessageBody& body);

// Writes a state. Cards on the mat are only included if it tells of a result.
void writeState(MessageBody& body, const MatchState& state);
MatchState readState(const MessageBody& body);

void writeEffect(MessageBody& body, const Effect& effect);
Effect readEffect(const MessageBody& body);

// Reads a number or an enumeration, limited to the range from 0 to `most`.
template <class T>
T readUpTo(const MessageBody& body, Tag tag, T most) {
  int32_t value = body.getInteger(tag);
  return T(value < 0 ? 0 : value > int32_t(most) ? int32_t(most) : value);
}

}  // namespace brannock
