#pragma once

#include "gamekit/cards/model/Card.h"

namespace solitaire::klondike {

using gamekit::Card;

struct CardDataKlondike;

// The pile in which a card lies. The values are those of the protocol; 0 to 6 are the columns from the left.
struct KlondikePileData {
  static constexpr int32_t kColumns = 7;
  // `UndeterminedSuit` is a foundation that has no ace yet. `Discard` stands for both sides of the draw pile.
  static const KlondikePileData Clubs, Hearts, Spades, Diamonds, UndeterminedSuit, Discard;
  static KlondikePileData ofSuit(gamekit::Ksuit ksuit);

  // Whether a card, together with those that lie on it, may be put onto the exposed record of a column or foundation.
  static bool fLegalMove(const CardDataKlondike& target, const CardDataKlondike& moving);

  bool fColumn() const { return dbvalue >= 0 && dbvalue < kColumns; }
  bool fSuitPile() const { return dbvalue >= Clubs.dbvalue && dbvalue <= UndeterminedSuit.dbvalue; }
  bool fDiscardPile() const { return *this == Discard; }
  bool operator==(const KlondikePileData&) const = default;

  int32_t dbvalue;
};
inline constexpr KlondikePileData KlondikePileData::Clubs{7}, KlondikePileData::Hearts{8}, KlondikePileData::Spades{9},
    KlondikePileData::Diamonds{10}, KlondikePileData::UndeterminedSuit{11}, KlondikePileData::Discard{12};

// A card on the table, or the placeholder at the head of a column or foundation. Each column and foundation is a chain,
// from its placeholder through `cardBelow` to the exposed record, on which another card may be put. Cards of the draw
// pile have no links.
struct CardDataKlondike {
  static constexpr int32_t kAce = 1, kKing = 13;

  bool fPileCard() const { return !card.fKnown(); }
  // The card's rank, where an ace is 1; 0 for a placeholder.
  int32_t value() const { return fPileCard() ? 0 : card.numberAceLow(); }
  bool isAce() const { return value() == kAce; }
  bool fOnTop() const { return !cardBelow; }

  KlondikePileData pile() const { return cardAbove ? cardAbove->pile() : pileOfChain; }
  // The card's place in its pile, from 0.
  int32_t iPosition() const { return cardAbove && !cardAbove->fPileCard() ? cardAbove->iPosition() + 1 : 0; }
  CardDataKlondike* getCardBottom() { return cardBelow ? cardBelow->getCardBottom() : this; }

  Card card;
  bool fFaceUp = true;
  KlondikePileData pileOfChain = KlondikePileData::Discard;  // valid at the head of a chain only
  CardDataKlondike *cardAbove = nullptr, *cardBelow = nullptr;
};

}  // namespace solitaire::klondike
