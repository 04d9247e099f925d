#include "games/bingo/solo/model/BingoSoloStatics.h"

#include <gtest/gtest.h>

#include "games/bingo/solo/model/KmsgtagBingoSolo.h"

namespace bingo::solo {

TEST(BingoSolo, targetsGiveBallsAndFillTheMeter) {
  BingoSoloStatics round{.rgtarget = {{5, 25}, {10, 30}, {20, 40}}};
  const struct {
    int32_t claimed, total, bonus, toGo;
    double meter;
  } cases[] = {{3, 25, 0, 2, 0.6},  {5, 30, 5, 5, 1},  {6, 30, 0, 4, 0.2}, {10, 40, 10, 0, 1},
               {15, 40, 0, 0, 0.5}, {20, 40, 0, 0, 1}, {21, 40, 0, 0, 0}};
  for (const auto& each : cases) {
    SCOPED_TRACE(round.numBingosClaimed = each.claimed);
    EXPECT_EQ(round.getNumTotalBallsCurrent(), each.total);
    EXPECT_EQ(round.getNumBonusBalls(), each.bonus);
    EXPECT_EQ(round.getNumBingosToNextBonus(), each.toGo);
    EXPECT_DOUBLE_EQ(round.getBonusMeterPercent(), each.meter);
  }
  EXPECT_EQ(BingoSoloStatics().getNumTotalBallsCurrent(), 25);
}

TEST(BingoSolo, rivalsAreRankedBallByBallAndNonsenseIsDropped) {
  using K = KmsgtagBingoSolo;
  constexpr int32_t kMe = 1001, kRival = 101;
  MessageBody body = MessageBody::makeBody(Tag::kDBItems), players = body.createChild(K::TagOtherPlayers);
  for (int32_t userid : {kMe, kRival}) {
    MessageBody player = players.createChild(Tag::kDBUsers);
    player.addInteger(Tag::kDBUserId, userid);
    for (auto [numBall, cbingo] : {std::pair{5, 2}, {2, 1}, {2, 9}, {INT32_MAX, 1}}) {
      MessageBody result = player.createChild(K::TagCards);
      result.addInteger(Tag::kDBNumber, numBall);
      result.addInteger(Tag::kDBTotal, cbingo);
    }
  }
  for (int32_t v : {12, 0, 99, 7})
    body.createChild(K::TagNumbers).createChild(K::TagNumber).addInteger(Tag::kDBValue, v);

  BingoSoloStatics round = BingoSoloStatics::parseBuyCards(body, kMe);
  EXPECT_EQ(round.rgbingvalCalled, (std::vector<Bingval>{{12}, {7}}));
  EXPECT_FALSE(round.fSound());
  const std::vector<OtherPlayer>& board = round.rgOtherplayerLeaderboard;
  ASSERT_EQ(board.size(), 2u);

  round.numBingosClaimed = 2;
  round.updateLeaderboard(3);
  EXPECT_EQ(board[0].userid, kMe);
  EXPECT_EQ(board[1].numBingosClaimed, 1);
  EXPECT_DOUBLE_EQ(board[1].percentComplete, 0.6);
  round.updateLeaderboard(INT32_MAX);
  EXPECT_EQ(board[0].userid, kRival);
  EXPECT_EQ(board[0].numBingosClaimed, 3);
}

}  // namespace bingo::solo
