#pragma once

#include <deque>
#include <vector>

#include "games/solitaire/klondike/model/CardDataKlondike.h"

namespace solitaire::klondike {

// All 52 cards: the columns from the left, each from its first card to its exposed one, and then the draw pile, whose
// last card is drawn first.
using Deal = std::vector<Card>;

// A move as the servers name it.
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
  // So many lie face down at the start. Once all are turned the game can't be lost.
  static constexpr int32_t MAX_FLIPPED_CARDS = 21;

  explicit KlondikeTable(const Deal& deal);
  KlondikeTable(const KlondikeTable&) = delete;

  // Their placeholders, from the left.
  const Records& columns() const { return m_columns; }
  const Records& foundations() const { return m_foundations; }
  // The two sides of the draw pile; the top of each is last.
  const Records& undrawn() const { return m_undrawn; }
  const Records& drawn() const { return m_drawn; }
  // The exposed records of all foundations, and then of all columns.
  Records targets() const;
  Record* find(Card card);

  int32_t cardsFlipped() const { return m_cardsFlipped; }
  int32_t deckCycles() const { return m_deckCycles; }
  bool won() const { return m_cardsFlipped == MAX_FLIPPED_CARDS; }
  bool fComplete() const;
  // The player can pick it up.
  bool fPlayable(const Record* record) const;

  // Turns one card, or the whole deck over when there is none.
  void draw();
  // Asks no rule. Returns the card that it has turned face up, if any.
  Record* move(Move move);
  static DataMove describe(Move move);
  // None unless it is legal.
  Move resolve(const DataMove& move);

  // The card itself if it fits, or else the nearest above it in its column that does.
  Record* getCardToMove(Record* cardStatic, Record* cardMoving) const;
  // Where a double tap sends a card.
  Record* getDestination(Record* record) const;
  // A move that gets the game on; none when only a draw is left.
  Move getHint() const;
  // Of a game that is won: the card that its lowest foundation needs.
  Move getAutomaticMove();

 private:
  Record* add(const Record& record, Record* cardAbove = nullptr);

  std::deque<Record> m_records;
  Records m_columns, m_foundations, m_undrawn, m_drawn;
  int32_t m_cardsFlipped = 0, m_deckCycles = 0;
};

}  // namespace solitaire::klondike
