/*
 * Checks the matching rule, the shapes of the levels and the refusal of bad boards. The boards
 * come from boardOf() and pass through sent(), so the tests of boards exercise DataBoard's write()
 * and read() together with the layouts.
 */
#include <gtest/gtest.h>

#include "base/Error.h"
#include "games/solitaire/lilypond/model/KmapData.h"
#include "games/solitaire/lilypond/model/Wire.h"
#include "server/gameserver/messages/Tag.h"

namespace solitaire::lilypond::lilypond_test {

DataBoard boardOf(int32_t idLevel) {
  DataBoard board{{.id = idLevel, .rgCardData = placesOfLevel(idLevel)}, {{Card(51)}}};
  // Codes count up from 0, so no card is there twice, and with at most 32 cards none is the 51 of
  // the draw pile.
  for (int32_t code = 0; CardDataLilypond & card : board.layout.rgCardData) card.card = Card(code++);
  return board;
}

DataBoard sent(const DataBoard& board) {
  MessageBody body = MessageBody::makeBody(Tag::kTagData);
  board.write(body);
  return DataBoard::read(body);
}

TEST(Lilypond, soManyPairsMatch) {
  int count = 0;
  for (Card open : Card::deck()) {
    for (Card card : Card::deck()) count += CardDataLilypond{open}.fCardDataRemoves({card});
  }
  // Each of the 52 cards removes two ranks of four suits: 52 * 8 = 416. Without king and ace as
  // neighbours it would be 384.
  EXPECT_EQ(count, 416);
}

TEST(Lilypond, everyLevelLiesOnThePondAndItIsClearWhatCoversWhat) {
  for (int32_t idLevel = 1; idLevel <= kLevels; ++idLevel) {
    // read() throws if a card's middle is off the pond, so this line tests the places.
    CardDatas cards = sent(boardOf(idLevel)).layout.rgCardData;
    EXPECT_TRUE(cards.size() >= 18 && cards.size() <= 32) << idLevel << " has " << cards.size();
    for (const CardDataLilypond& card : cards) {
      // Comparing addresses takes each pair once and no card with itself. Overlapping cards at the
      // same height would both count as uncovered.
      for (const CardDataLilypond& other : cards)
        EXPECT_FALSE(&card < &other && card.z == other.z && card.fOverlaps(other)) << idLevel << " " << card.cardName;
    }
  }
}

TEST(Lilypond, aBoardThatCannotBePlayedIsRefused) {
  void (*const kFaults[])(DataBoard&) = {
      [](DataBoard& board) { board.layout.rgCardData[1].card = Card(0); },
      [](DataBoard& board) { board.layout.rgCardData[1].cardName = "card0"; },
      [](DataBoard& board) { board.layout.rgCardData[1].card = Card(); },
      [](DataBoard& board) { board.layout.rgCardData[1].x = INT32_MAX; },
      [](DataBoard& board) { board.layout.rgcoinWinnings = {-5}; },
      [](DataBoard& board) { board.layout.id = 99; },
      [](DataBoard& board) { board.drawPile.clear(); },
  };
  for (auto spoil : kFaults) {
    // Each fault gets a fresh board of level 1, which is accepted when unspoilt, so the one change
    // must cause the error.
    DataBoard board = boardOf(1);
    spoil(board);
    EXPECT_THROW(sent(board), Error);
  }
}

}  // namespace solitaire::lilypond::lilypond_test
