#include "games/bingo/hall/model/Card.h"

#include <gtest/gtest.h>

#include "server/gameserver/messages/Tag.h"

namespace bingo::hall {

TEST(BingoHallCard, isReadByColumnsAndWinsByARightlyDaubedWinningSquare) {
  MessageBody body = MessageBody::makeBody(Tag::kDBItems);
  body.addInteger(Tag::kDBID, 7);
  for (int32_t v = 1; v <= CardPat::kSquares; ++v) {
    MessageBody child = body.createChild(Tag::kDBNumber);
    child.addInteger(Tag::kDBValue, v == 13 ? Bingval::VALUE_FREE : v == 25 ? 5000 : v);
    child.addInteger(Tag::kDBPowerID, v == 24 ? 77 : 0);
  }
  Card card = Card::fromMessage(body);
  CardPatController::setBingoToKcardPats(KcardPats::fromNumber(KcardPats::Standard));
  EXPECT_EQ(card.getCardslot(0, 1).bingval.v, 6);
  EXPECT_TRUE(card.getCardslot(4, 4).bingval.fEmpty());
  EXPECT_FALSE(card.getCardslot(3, 4).fContainsPowerup());
  EXPECT_EQ(card.daubs(), CardPat("00000 00000 00100"));

  const Balls none, six{{6}};
  EXPECT_FALSE(card.applyPowerupToSquare(2, 2, Kpowerups::WinningSquares, none));
  card.getCardslot(0, 1).fDaubed = true;
  EXPECT_FALSE(card.applyPowerupToSquare(0, 1, Kpowerups::WinningSquares, none));
  EXPECT_FALSE(card.fBingo(none));
  EXPECT_TRUE(card.applyPowerupToSquare(0, 1, Kpowerups::WinningSquares, six));
  EXPECT_EQ(card.winningSquares(six), CardPat("01000"));

  card.applyPowerupToSquare(1, 0, Kpowerups::FreeDaubs, none);
  EXPECT_TRUE(card.getCardslot(1, 0).fDaubed && card.getCardslot(1, 0).fCorrectlyDaubed(none));
}

}  // namespace bingo::hall
