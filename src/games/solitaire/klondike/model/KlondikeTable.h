#pragma once

#include <deque>
#include <vector>

#include "games/solitaire/klondike/model/CardDataKlondike.h"

namespace solitaire::klondike {

// The order of all 52 cards: the columns from the left, each with its exposed card last, and then the draw pile, whose
// last card is drawn first.
using Deal = std::vector<Card>;

// A move, as it is sent to the server.
struct DataMove {
  KlondikePileData pileFrom, pileTo;
  int32_t iPosition;
  Card card;
};

// The cards of one game, and what can be done with them.
class KlondikeTable {
 public:
  using Record = CardDataKlondike;
  using Records = std::vector<Record*>;
  struct Move {
    explicit operator bool() const { return cardStatic && cardMoving; }
    Record *cardStatic = nullptr, *cardMoving = nullptr;
  };
  // How many cards lie face down at the start. When all of them have been turned, the game can't be lost any more.
  static constexpr int32_t MAX_FLIPPED_CARDS = 21;

  explicit KlondikeTable(const Deal& deal);
  KlondikeTable(const KlondikeTable&) = delete;

  // The placeholders of the columns, from the left, and of the foundations.
  const Records& columns() const { return m_columns; }
  const Records& foundations() const { return m_foundations; }
  // The two sides of the draw pile, each with its top card last.
  const Records& undrawn() const { return m_undrawn; }
  const Records& drawn() const { return m_drawn; }
  // The exposed records, onto which cards can be put: those of the foundations, and then those of the columns.
  Records targets() const;
  Record* find(Card card);

  int32_t cardsFlipped() const { return m_cardsFlipped; }
  int32_t deckCycles() const { return m_deckCycles; }
  bool won() const { return m_cardsFlipped == MAX_FLIPPED_CARDS; }
  bool fComplete() const;
  // True if the player can pick up the card.
  bool fPlayable(const Record* record) const;

  // Turns a card of the draw pile, or if none is left the whole pile over.
  void draw();
  // Makes a move without checking the rules. Returns the card that has been turned face up by it, if any.
  Record* move(Move move);
  static DataMove describe(Move move);
  // Finds the cards of a move; none unless it is legal.
  Move resolve(const DataMove& move);

  // The card that can be put onto `cardStatic`: the moving card itself, or else the nearest one above it in its column
  // that fits.
  Record* getCardToMove(Record* cardStatic, Record* cardMoving) const;
  // The record onto which a double tap moves a card.
  Record* getDestination(Record* record) const;
  // A useful move; none if only drawing is left.
  Move getHint() const;
  // The next move of a game that is won: the card that the lowest foundation needs.
  Move getAutomaticMove();

 private:
  Record* add(const Record& record, Record* cardAbove = nullptr);

  std::deque<Record> m_records;
  Records m_columns, m_foundations, m_undrawn, m_drawn;
  int32_t m_cardsFlipped = 0, m_deckCycles = 0;
};

}  // namespace solitaire::klondike
