#pragma once

#include <string>
#include <vector>

#include "base/Geometry.h"
#include "gamekit/cards/model/Card.h"

namespace solitaire::lilypond {

using gamekit::Card;

// The power-ups. Their values are those of the protocol, and part of the keys of their texts.
enum class Ksolitairepowerup : int32_t {
  none,
  undo,
  revealAllCards,
  addWildCardToDeck,
  swapCardsOnBoard,
  swapAllCardsRandomlyOnBoard,
  revealNextThreeCardsInDeckAndPickOne,
  addCardsToDeck,
};
// The power-ups that are dealt and won. Undo isn't among them, since it is always available.
constexpr Ksolitairepowerup kPowerupsDealt[] = {Ksolitairepowerup::revealAllCards,
                                                Ksolitairepowerup::addWildCardToDeck,
                                                Ksolitairepowerup::swapCardsOnBoard,
                                                Ksolitairepowerup::swapAllCardsRandomlyOnBoard,
                                                Ksolitairepowerup::revealNextThreeCardsInDeckAndPickOne,
                                                Ksolitairepowerup::addCardsToDeck};
constexpr int kCardsAdded = 5, kCardsToPickFrom = 3;

// A card of the board or of the draw pile.
struct CardDataLilypond {
  // The size of a card, in the units of the layout.
  static constexpr double kWidth = 80, kHeight = 100;

  bool fWild() const { return !card.fKnown(); }
  bool hasPowerUp() const { return powerUp != Ksolitairepowerup::none; }
  // Whether this card, as the open one, removes the other: if its rank is one higher or lower, where king and ace are
  // neighbours. A wild card removes any.
  bool fCardDataRemoves(const CardDataLilypond& other) const;
  // True if the cards overlap by more than their edges.
  bool fOverlaps(const CardDataLilypond& other) const;
  base::Point center() const;

  Card card;
  int32_t cardIndex = 0;  // distinguishes the cards of the draw pile
  std::string cardName;   // distinguishes the cards of the board
  // The upper left corner, around which the card is turned by `rotation` degrees. A higher `z` lies over a lower one.
  int32_t x = 0, y = 0, z = 0, rotation = 0;
  Ksolitairepowerup powerUp = Ksolitairepowerup::none;
};
using CardDatas = std::vector<CardDataLilypond>;

// The cards that are left on the board.
struct LilypondLayout {
  const CardDataLilypond* getCardByName(std::string_view name) const;
  bool fCovered(const CardDataLilypond& card) const;
  // An uncovered card that the open one removes, or none.
  const CardDataLilypond* getHint(const CardDataLilypond& cardOpen) const;
  int64_t getWinningsForNextCard() const { return rgcoinWinnings.empty() ? 0 : rgcoinWinnings.front(); }
  // Removes a card from the board. Its power-up is won, and the next card's winnings are due.
  CardDataLilypond removeCard(std::string_view name);

  int32_t id = 0;
  CardDatas rgCardData;  // from the bottom up
  std::vector<int64_t> rgcoinWinnings;
  int64_t clearBonus = 0;
  std::vector<Ksolitairepowerup> rgpowerup;  // the power-ups that the player has
};

}  // namespace solitaire::lilypond
