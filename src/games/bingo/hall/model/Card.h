#pragma once

#include "games/bingo/hall/model/Kpowerups.h"
#include "games/bingo/model/CardPat.h"

namespace bingo::hall {

using Balls = std::vector<Bingval>;
bool fBingvalCalled(const Balls& balls, Bingval bingval);

// A square of a card, or what a message tells of one.
struct Cardslot {
  // Its card, its place and its power-up. None when the place lies outside a card.
  static std::optional<Cardslot> fromMessage(const MessageBody& msgbody);
  MessageBody addToMessage(MessageBody parent, Tag tag) const;

  int32_t isquare() const { return iRow * DIMENSION + iCol; }
  bool fFreeSpace() const { return bingval.fFree(); }
  bool fContainsPowerup() const { return kpowerup != Kpowerups::NoPowerup; }
  // It is daubed if its number has been called, and not otherwise.
  bool fCorrectlyDaubed(const Balls& balls) const;
  void applyPowerup(Kpowerups kpowerupNew);

  int32_t cardid = 0, iRow = 0, iCol = 0;
  Bingval bingval;
  Kpowerups kpowerup = Kpowerups::NoPowerup;
  int32_t powerupCoins = 0;
  bool fDaubed = false;
  bool fFirstCorrectDaub = false;  // has been sent
  bool fEnabled = true;            // the player may change it
};

struct Card {
  // A square that the message lacks is empty.
  static Card fromMessage(const MessageBody& msgbody);
  MessageBody addToMessage(MessageBody parent) const;

  Cardslot& getCardslot(int32_t iRow, int32_t iCol) { return rgcardslot[iRow * DIMENSION + iCol]; }
  CardPat daubs() const;
  // The squares by which it wins under the patterns in force, if it does.
  std::optional<CardPat> winningSquares(const Balls& balls) const;
  bool fBingo(const Balls& balls) const { return winningSquares(balls).has_value(); }
  bool fPrizeGiven() const { return place > 0; }
  // Tells whether a bonus has landed on a square that is rightly daubed already, and is due at once.
  bool applyPowerupToSquare(int32_t iRow, int32_t iCol, Kpowerups kpowerup, const Balls& balls);

  int32_t cardid = 0;
  bool f10xCard = false;
  std::array<Cardslot, CardPat::kSquares> rgcardslot;

  // Of its bingo, from 1.
  int32_t place = 0;
  double coinWon = 0;
  // A claim is under way, or a false one has just been made.
  bool fLocked = false;
};

}  // namespace bingo::hall
