/*
 * Maps suits to foundations and holds the test of whether a move is legal, on which the table's
 * destinations and hints rest.
 */
#include "games/solitaire/klondike/model/CardDataKlondike.h"

namespace solitaire::klondike {

KlondikePileData KlondikePileData::ofSuit(gamekit::Ksuit ksuit) {
  // Indexed by the suit's number, so the order must follow that of Ksuit.
  constexpr KlondikePileData kBySuit[] = {Spades, Hearts, Diamonds, Clubs};
  return kBySuit[int(ksuit)];
}

bool KlondikePileData::fLegalMove(const CardDataKlondike& target, const CardDataKlondike& moving) {
  KlondikePileData pileFrom = moving.pile(), pileTo = target.pile();
  if (moving.fPileCard() || !moving.fFaceUp || !target.fOnTop()) return false;
  if (pileTo.fDiscardPile() || pileTo == pileFrom) return false;
  // Only single cards can be moved to a foundation, or from one.
  if ((pileFrom.fSuitPile() || pileTo.fSuitPile()) && !moving.fOnTop()) return false;

  // A placeholder has value 0, so an empty foundation takes an ace, 0 + 1, of whichever suit;
  // later cards must match the suit.
  if (pileTo.fSuitPile())
    return moving.value() == target.value() + 1 && (target.fPileCard() || target.card.suit() == moving.card.suit());
  if (target.fPileCard()) return moving.value() == CardDataKlondike::kKing;
  return moving.value() == target.value() - 1 && moving.card.fRed() != target.card.fRed();
}

}  // namespace solitaire::klondike
