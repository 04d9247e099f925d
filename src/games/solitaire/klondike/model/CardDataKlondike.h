#pragma once

#include "gamekit/cards/model/Card.h"

namespace solitaire::klondike {

using gamekit::Card;

struct CardDataKlondike;

// Where a card lies. The numbers are those on the wire; 0 to 6 are the columns from the left.
struct KlondikePileData {
  static constexpr int32_t kColumns = 7;
  // `UndeterminedSuit` is a foundation without its ace. `Discard` stands for both sides of the draw pile.
  static const KlondikePileData Clubs, Hearts, Spades, Diamonds, UndeterminedSuit, Discard;
  static KlondikePileData ofSuit(gamekit::Ksuit ksuit);

  // Whether the card, with those that lie on it, may be put on the exposed record of a column or foundation.
  static bool fLegalMove(const CardDataKlondike& target, const CardDataKlondike& moving);

  bool fColumn() const { return dbvalue >= 0 && dbvalue < kColumns; }
  bool fSuitPile() const { return dbvalue >= Clubs.dbvalue && dbvalue <= UndeterminedSuit.dbvalue; }
  bool fDiscardPile() const { return *this == Discard; }
  bool operator==(const KlondikePileData&) const = default;

  int32_t dbvalue;
};
inline constexpr KlondikePileData KlondikePileData::Clubs{7}, KlondikePileData::Hearts{8}, KlondikePileData::Spades{9},
    KlondikePileData::Diamonds{10}, KlondikePileData::UndeterminedSuit{11}, KlondikePileData::Discard{12};

// A card on the table, or the placeholder at the head of a column or foundation. Each of those is a chain: from its
// placeholder through `cardBelow` to the exposed record, on which another card may be put. Cards of the draw pile have
// no links.
struct CardDataKlondike {
  static constexpr int32_t kAce = 1, kKing = 13;

  bool fPileCard() const { return !card.fKnown(); }
  // A placeholder's is 0.
  int32_t value() const { return fPileCard() ? 0 : card.numberAceLow(); }
  bool isAce() const { return value() == kAce; }
  bool fOnTop() const { return !cardBelow; }

  KlondikePileData pile() const { return cardAbove ? cardAbove->pile() : pileOfChain; }
  // In its pile, from 0.
  int32_t iPosition() const { return cardAbove && !cardAbove->fPileCard() ? cardAbove->iPosition() + 1 : 0; }
  CardDataKlondike* getCardBottom() { return cardBelow ? cardBelow->getCardBottom() : this; }

  Card card;
  bool fFaceUp = true;
  KlondikePileData pileOfChain = KlondikePileData::Discard;  // counts at the head
  CardDataKlondike *cardAbove = nullptr, *cardBelow = nullptr;
};

}  // namespace solitaire::klondike
