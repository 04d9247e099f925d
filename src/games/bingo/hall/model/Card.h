#pragma once

#include "games/bingo/hall/model/Kpowerups.h"
#include "games/bingo/model/CardPat.h"

namespace bingo::hall {

using Balls = std::vector<Bingval>;
bool fBingvalCalled(const Balls& balls, Bingval bingval);

// A square of a card, or what a message tells of one.
struct Cardslot {
  // Reads card, place and power-up; none when the place lies outside a card.
  static std::optional<Cardslot> fromMessage(const MessageBody& msgbody);
  MessageBody addToMessage(MessageBody parent, Tag tag) const;

  int32_t isquare() const { return iRow * DIMENSION + iCol; }
  bool fFreeSpace() const { return bingval.fFree(); }
  bool fContainsPowerup() const { return kpowerup != Kpowerups::NoPowerup; }
  // True if the square is daubed exactly when its number has been called.
  bool fCorrectlyDaubed(const Balls& balls) const;
  void applyPowerup(Kpowerups kpowerupNew);

  int32_t cardid = 0, iRow = 0, iCol = 0;
  Bingval bingval;
  Kpowerups kpowerup = Kpowerups::NoPowerup;
  int32_t powerupCoins = 0;
  bool fDaubed = false;
  bool fFirstCorrectDaub = false;  // the server has been told
  bool fEnabled = true;            // whether the player may daub it
};

struct Card {
  // Reads a card; squares that the message lacks are empty.
  static Card fromMessage(const MessageBody& msgbody);
  MessageBody addToMessage(MessageBody parent) const;

  Cardslot& getCardslot(int32_t iRow, int32_t iCol) { return rgcardslot[iRow * DIMENSION + iCol]; }
  CardPat daubs() const;
  // The squares with which the card wins under the patterns in force; none if it doesn't.
  std::optional<CardPat> winningSquares(const Balls& balls) const;
  bool fBingo(const Balls& balls) const { return winningSquares(balls).has_value(); }
  bool fPrizeGiven() const { return place > 0; }
  // Puts a power-up on a square. Returns true if that brings a bonus at once, since the square is correctly daubed.
  bool applyPowerupToSquare(int32_t iRow, int32_t iCol, Kpowerups kpowerup, const Balls& balls);

  int32_t cardid = 0;
  bool f10xCard = false;
  std::array<Cardslot, CardPat::kSquares> rgcardslot;

  // The place of the card's bingo among the round's, from 1; 0 without one.
  int32_t place = 0;
  double coinWon = 0;
  // True while bingo can't be called on the card: a claim is under way, or a false one has just been made.
  bool fLocked = false;
};

}  // namespace bingo::hall
