#include "games/bingo/hall/model/Card.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "server/gameserver/messages/Tag.h"

namespace bingo::hall {

bool fBingvalCalled(const Balls& balls, Bingval bingval) {
  return std::ranges::find(balls, bingval) != balls.end();
}

std::optional<Cardslot> Cardslot::fromMessage(const MessageBody& msgbody) {
  Cardslot cardslot{.cardid = msgbody.getInteger(Tag::kDBID),
                    .iRow = msgbody.getInteger(Tag::kDBY),
                    .iCol = msgbody.getInteger(Tag::kDBX),
                    .kpowerup = fromValue(msgbody.getInteger(Tag::kDBValue))};
  auto fInside = [](int32_t i) { return i >= 0 && i < DIMENSION; };
  return fInside(cardslot.iRow) && fInside(cardslot.iCol) ? std::optional(cardslot) : std::nullopt;
}

MessageBody Cardslot::addToMessage(MessageBody parent, Tag tag) const {
  MessageBody child = parent.createChild(tag);
  child.addInteger(Tag::kDBID, cardid);
  child.addInteger(Tag::kDBX, iCol);
  child.addInteger(Tag::kDBY, iRow);
  child.addInteger(Tag::kDBValue, int32_t(kpowerup));
  return child;
}

bool Cardslot::fCorrectlyDaubed(const Balls& balls) const {
  return fFreeSpace() || fDaubsItself(kpowerup) || fDaubed == fBingvalCalled(balls, bingval);
}

void Cardslot::applyPowerup(Kpowerups kpowerupNew) {
  if (fFreeSpace()) return;
  kpowerup = kpowerupNew;
  if (fDaubsItself(kpowerup)) {
    fDaubed = true;
    fEnabled = false;
  }
}

Card Card::fromMessage(const MessageBody& msgbody) {
  Card card{.cardid = msgbody.getInteger(Tag::kDBID)};
  for (int32_t ichild = 0; ichild < CardPat::kSquares; ++ichild) {
    int32_t iRow = ichild % DIMENSION, iCol = ichild / DIMENSION;
    Cardslot& cardslot = card.getCardslot(iRow, iCol) = {card.cardid, iRow, iCol};
    if (ichild >= msgbody.getNumberChildren()) {
      Output::warn("Card", "BINGO ERROR: Child is null at [", iRow, ",", iCol, "].");
      continue;
    }
    MessageBody child = msgbody.getChild(ichild);
    cardslot.bingval = Bingval::mk(child.getInteger(Tag::kDBValue));
    cardslot.fDaubed = cardslot.fFreeSpace();
    cardslot.fEnabled = cardslot.bingval.fBall();
    cardslot.applyPowerup(fromValue(child.getInteger(Tag::kDBPowerID)));
  }
  return card;
}

MessageBody Card::addToMessage(MessageBody parent) const {
  MessageBody body = parent.createChild(Tag::kDBItems);
  body.addInteger(Tag::kDBID, cardid);
  for (int32_t ichild = 0; ichild < CardPat::kSquares; ++ichild) {
    const Cardslot& cardslot = rgcardslot[ichild % DIMENSION * DIMENSION + ichild / DIMENSION];
    MessageBody child = body.createChild(Tag::kDBNumber);
    child.addInteger(Tag::kDBValue, cardslot.bingval.v);
    child.addInteger(Tag::kDBPowerID, int32_t(cardslot.kpowerup));
  }
  return body;
}

CardPat Card::daubs() const {
  CardPat cardpat;
  for (const Cardslot& cardslot : rgcardslot) cardpat.daubCoord(cardslot.iRow, cardslot.iCol, cardslot.fDaubed);
  return cardpat;
}

std::optional<CardPat> Card::winningSquares(const Balls& balls) const {
  if (CardPatController::fBingo(daubs())) return CardPatController::cardpatLastBingo;
  for (const Cardslot& cardslot : rgcardslot) {
    if (cardslot.kpowerup == Kpowerups::WinningSquares && cardslot.fDaubed && cardslot.fCorrectlyDaubed(balls)) {
      return CardPat::fromBits(1u << cardslot.isquare());
    }
  }
  return std::nullopt;
}

bool Card::applyPowerupToSquare(int32_t iRow, int32_t iCol, Kpowerups kpowerup, const Balls& balls) {
  Cardslot& cardslot = getCardslot(iRow, iCol);
  bool fWasRight = !cardslot.fFreeSpace() && cardslot.fDaubed && cardslot.fCorrectlyDaubed(balls);
  cardslot.applyPowerup(kpowerup);
  return fWasRight && fBonus(kpowerup);
}

}  // namespace bingo::hall
