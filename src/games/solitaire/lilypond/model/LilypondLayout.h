#pragma once

#include <string>
#include <vector>

#include "base/Geometry.h"
#include "gamekit/cards/model/Card.h"

namespace solitaire::lilypond {

using gamekit::Card;

// The numbers are those on the wire, and stand in the keys of their texts.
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
// Those that are dealt and won; undo is always there.
constexpr Ksolitairepowerup kPowerupsDealt[] = {Ksolitairepowerup::revealAllCards,
                                                Ksolitairepowerup::addWildCardToDeck,
                                                Ksolitairepowerup::swapCardsOnBoard,
                                                Ksolitairepowerup::swapAllCardsRandomlyOnBoard,
                                                Ksolitairepowerup::revealNextThreeCardsInDeckAndPickOne,
                                                Ksolitairepowerup::addCardsToDeck};
constexpr int kCardsAdded = 5, kCardsToPickFrom = 3;

// A card of the board or of the draw pile.
struct CardDataLilypond {
  // In layout units.
  static constexpr double kWidth = 80, kHeight = 100;

  bool fWild() const { return !card.fKnown(); }
  bool hasPowerUp() const { return powerUp != Ksolitairepowerup::none; }
  // Asked of the open card: one rank up or down, where king and ace adjoin. The wild card removes any.
  bool fCardDataRemoves(const CardDataLilypond& other) const;
  // By more than their edges.
  bool fOverlaps(const CardDataLilypond& other) const;
  base::Point center() const;

  Card card;
  int32_t cardIndex = 0;  // tells the cards of the draw pile apart
  std::string cardName;   // and those of the board
  // Its upper left corner, about which it is turned by so many degrees. A higher card lies over a lower one.
  int32_t x = 0, y = 0, z = 0, rotation = 0;
  Ksolitairepowerup powerUp = Ksolitairepowerup::none;
};
using CardDatas = std::vector<CardDataLilypond>;

// The board, as much as is left of it.
struct LilypondLayout {
  const CardDataLilypond* getCardByName(std::string_view name) const;
  bool fCovered(const CardDataLilypond& card) const;
  // An uncovered card that the open one removes, or none.
  const CardDataLilypond* getHint(const CardDataLilypond& cardOpen) const;
  int64_t getWinningsForNextCard() const { return rgcoinWinnings.empty() ? 0 : rgcoinWinnings.front(); }
  // Takes it off the board. Its power-up is won, and the winnings move on to those of the next card.
  CardDataLilypond removeCard(std::string_view name);

  int32_t id = 0;
  CardDatas rgCardData;  // the lowest first
  std::vector<int64_t> rgcoinWinnings;
  int64_t clearBonus = 0;
  std::vector<Ksolitairepowerup> rgpowerup;  // that the player holds
};

}  // namespace solitaire::lilypond
