/*
 * Holds the cards of a game and carries out moves on them. Columns and foundations are chains of
 * linked records, while the draw pile is two lists of pointers; move takes a record out of either
 * and links it to the end of a chain. It checks no rules itself: resolve, getCardToMove,
 * getDestination and getHint test with fLegalMove, and getAutomaticMove relies on the game being
 * won.
 */
#include "games/solitaire/klondike/model/KlondikeTable.h"

#include <algorithm>

namespace solitaire::klondike {

KlondikeTable::KlondikeTable(const Deal& deal) {
  auto next = deal.begin();
  // Counted from 0, column n gets n + 1 cards, the last of them face up. That makes 28 cards, 21
  // of them face down.
  for (int32_t icolumn = 0; icolumn < KlondikePileData::kColumns; ++icolumn) {
    Record* last = m_columns.emplace_back(add({.pileOfChain = {icolumn}}));
    for (int32_t i = 0; i <= icolumn; ++i) last = add({.card = *next++, .fFaceUp = i == icolumn}, last);
  }
  while (next != deal.end()) m_undrawn.push_back(add({.card = *next++, .fFaceUp = false}));
  for (int32_t i = 0; i < Card::kSuits; ++i)
    m_foundations.push_back(add({.pileOfChain = KlondikePileData::UndeterminedSuit}));
}

CardDataKlondike* KlondikeTable::add(const Record& record, Record* cardAbove) {
  // A deque leaves its elements where they are when it grows at the end, so the pointers between
  // records stay valid.
  Record* added = &m_records.emplace_back(record);
  added->cardAbove = cardAbove;
  if (cardAbove) cardAbove->cardBelow = added;
  return added;
}

KlondikeTable::Records KlondikeTable::targets() const {
  Records targets;
  targets.reserve(m_foundations.size() + m_columns.size());
  for (Record* head : m_foundations) targets.push_back(head->getCardBottom());
  for (Record* head : m_columns) targets.push_back(head->getCardBottom());
  return targets;
}

CardDataKlondike* KlondikeTable::find(Card card) {
  auto found = std::ranges::find(m_records, card, &Record::card);
  // Placeholders are records too, and an unknown card could match one of them.
  return card.fKnown() && found != m_records.end() ? &*found : nullptr;
}

bool KlondikeTable::fComplete() const {
  return std::ranges::all_of(m_foundations,
                             [](Record* head) { return head->getCardBottom()->value() == Record::kKing; });
}

bool KlondikeTable::fPlayable(const Record* record) const {
  KlondikePileData pile = record->pile();
  if (pile.fDiscardPile()) return !m_drawn.empty() && record == m_drawn.back();
  return !record->fPileCard() && record->fFaceUp && (pile.fColumn() || record->fOnTop());
}

void KlondikeTable::draw() {
  if (!m_undrawn.empty()) {
    m_drawn.emplace_back(m_undrawn.back())->fFaceUp = true;
    m_undrawn.pop_back();
  } else if (!m_drawn.empty()) {
    // Reversing keeps the order of drawing: cards drawn as a, b, c are stored as c, b, a, and a,
    // now last, is drawn first again.
    m_undrawn.assign(m_drawn.rbegin(), m_drawn.rend());
    m_drawn.clear();
    for (Record* record : m_undrawn) record->fFaceUp = false;
    ++m_deckCycles;
  }
}

CardDataKlondike* KlondikeTable::move(Move move) {
  auto [cardStatic, cardMoving] = move;
  Record* uncovered = cardMoving->cardAbove;
  if (uncovered) {
    uncovered->cardBelow = nullptr;
    // A foundation that loses its ace is open to each suit again.
    if (uncovered->fPileCard() && uncovered->pileOfChain.fSuitPile())
      uncovered->pileOfChain = KlondikePileData::UndeterminedSuit;
  } else {
    // Without a card above it, the card comes from the draw pile. An automatic move may take one
    // that hasn't been drawn yet, so both sides are searched.
    std::erase(m_drawn, cardMoving);
    std::erase(m_undrawn, cardMoving);
  }
  // An empty foundation takes on the suit of its ace. A column's placeholder gets the number that
  // it already has.
  if (cardStatic->fPileCard()) cardStatic->pileOfChain = describe(move).pileTo;
  cardMoving->fFaceUp = true;
  cardMoving->cardAbove = cardStatic;
  cardStatic->cardBelow = cardMoving;

  // Placeholders are face up from the start, so emptying a column doesn't count as turning a card.
  if (!uncovered || uncovered->fFaceUp) return nullptr;
  uncovered->fFaceUp = true;
  ++m_cardsFlipped;
  return uncovered;
}

DataMove KlondikeTable::describe(Move move) {
  KlondikePileData pileTo = move.cardStatic->pile();
  if (pileTo.fSuitPile()) pileTo = KlondikePileData::ofSuit(move.cardMoving->card.suit());
  return {move.cardMoving->pile(), pileTo, move.cardMoving->iPosition(), move.cardMoving->card};
}

KlondikeTable::Move KlondikeTable::resolve(const DataMove& data) {
  Record* record = find(data.card);
  if (!record || !fPlayable(record) || record->pile() != data.pileFrom || record->iPosition() != data.iPosition)
    return {};
  for (Record* target : targets()) {
    Move move{target, record};
    if (KlondikePileData::fLegalMove(*target, *record) && describe(move).pileTo == data.pileTo) return move;
  }
  return {};
}

CardDataKlondike* KlondikeTable::getCardToMove(Record* cardStatic, Record* cardMoving) const {
  // Goes up the chain until a card fits. A face-down card or the placeholder isn't playable and
  // ends the search.
  for (; cardMoving && fPlayable(cardMoving); cardMoving = cardMoving->cardAbove) {
    if (KlondikePileData::fLegalMove(*cardStatic, *cardMoving)) return cardMoving;
  }
  return nullptr;
}

CardDataKlondike* KlondikeTable::getDestination(Record* record) const {
  KlondikePileData pile = record->pile();
  // An ace on a foundation would also fit on the other empty ones, and would only wander between
  // them.
  if (!fPlayable(record) || (record->isAce() && pile.fSuitPile())) return nullptr;
  Records tried;
  if (!record->isAce()) {
    // A card from column 2 tries columns 3 to 6 first. Foundations are numbered from 7, so for
    // their cards the loop adds nothing.
    for (int32_t icolumn = pile.fDiscardPile() ? 0 : pile.dbvalue + 1; icolumn < KlondikePileData::kColumns; ++icolumn)
      tried.push_back(m_columns[icolumn]->getCardBottom());
  }
  for (Record* target : targets()) tried.push_back(target);
  for (Record* target : tried) {
    if (KlondikePileData::fLegalMove(*target, *record)) return target;
  }
  return nullptr;
}

KlondikeTable::Move KlondikeTable::getHint() const {
  Records rgtarget = targets();
  for (Record* head : m_columns) {
    for (Record* record = head->cardBelow; record; record = record->cardBelow) {
      // Moving a card to another column is worth a hint only if it turns a card or empties the
      // column. An exposed card may also go to a foundation.
      bool fFirst = record->cardAbove == head, fUncovers = fFirst || !record->cardAbove->fFaceUp;
      if (!record->fFaceUp || (!fUncovers && !record->fOnTop())) continue;
      for (Record* target : rgtarget) {
        if (!KlondikePileData::fLegalMove(*target, *record)) continue;
        // A king that already heads its column would only leave one gap for another.
        bool fFromOneGapToTheNext = fFirst && target->fPileCard();
        if (target->pile().fSuitPile() || (fUncovers && !fFromOneGapToTheNext)) return {target, record};
      }
    }
  }
  for (Record* target : rgtarget) {
    if (!m_drawn.empty() && KlondikePileData::fLegalMove(*target, *m_drawn.back())) return {target, m_drawn.back()};
  }
  return {};
}

// Taking the lowest foundation makes sure that the wanted card is exposed if it lies in a column.
// If the lowest shows the 5 of hearts, only a black 5 could lie on the 6 of hearts, and both are
// on their foundations already. With equal values the later foundation is chosen. Once all show
// kings, no card has the value 14 and the result is none.
KlondikeTable::Move KlondikeTable::getAutomaticMove() {
  Record* lowest = nullptr;
  for (Record* head : m_foundations) {
    if (!lowest || head->getCardBottom()->value() <= lowest->value()) lowest = head->getCardBottom();
  }
  for (Record& record : m_records) {
    if (record.value() != lowest->value() + 1 || record.pile().fSuitPile()) continue;
    if (lowest->fPileCard() || record.card.suit() == lowest->card.suit()) return {lowest, &record};
  }
  return {};
}

}  // namespace solitaire::klondike
