/*
 * Checks the rules and the table's choices on deals made to order. dealShowing puts the wanted
 * cards where the columns expose them. The tests then set up a position with move, which checks no
 * rules, and ask for a destination, a card to move or a hint.
 */
#include "games/solitaire/klondike/model/KlondikeTable.h"

#include <gtest/gtest.h>
#include <utility>

#include <algorithm>

namespace solitaire::klondike::klondike_table_test {

int countPairsThatFit(KlondikePileData pile) {
  int count = 0;
  for (Card lying : Card::deck()) {
    for (Card moving : Card::deck())
      count += KlondikePileData::fLegalMove({.card = lying, .pileOfChain = pile}, {.card = moving});
  }
  return count;
}

// A deal in which the columns show these cards, from the left.
Deal dealShowing(std::vector<const char*> exposed) {
  std::array deck = Card::deck();
  Deal deal(deck.begin(), deck.end());
  // Column n ends at index n * (n + 3) / 2 of the deal: 0, 2, 5 and so on up to 27. Swapping keeps
  // each card in the deal once.
  for (std::size_t icolumn = 0; icolumn < exposed.size(); ++icolumn)
    std::swap(deal[icolumn * (icolumn + 3) / 2], *std::ranges::find(deal, Card::parse(exposed[icolumn])));
  return deal;
}

TEST(KlondikeTable, soManyPairsFit) {
  // Each of the 48 cards above an ace takes the two cards of the other colour that are one lower.
  EXPECT_EQ(countPairsThatFit({0}), 96);
  // Each of the 48 cards below a king takes just the next one of its suit.
  EXPECT_EQ(countPairsThatFit(KlondikePileData::Hearts), 48);
}

TEST(KlondikeTable, aDoubleTapTriesLaterColumnsThenFoundationsThenAll) {
  KlondikeTable table(dealShowing({"3c", "9d", "2h", "Ah", "3s", "8s", "2c"}));
  auto card = [&](const char* st) { return table.find(Card::parse(st)); };
  EXPECT_EQ(table.getDestination(card("Ah")), table.foundations()[0]);
  table.move({table.foundations()[0], card("Ah")});
  EXPECT_EQ(table.getDestination(card("Ah")), nullptr);
  // 2h lies in column 2, so 3s in column 4 comes before both the ace on its foundation and 3c in
  // column 0.
  EXPECT_EQ(table.getDestination(card("2h")), card("3s"));
  table.move({card("3s"), card("2h")});
  EXPECT_EQ(table.getDestination(card("2h")), card("Ah"));
  EXPECT_EQ(table.getDestination(card("8s")), card("9d"));
  EXPECT_EQ(table.cardsFlipped(), 2);
}

TEST(KlondikeTable, aCardHandsItsMoveToOneAboveIt) {
  KlondikeTable table(dealShowing({"Kh", "9d", "8s", "10c", "Qs"}));
  auto card = [&](const char* st) { return table.find(Card::parse(st)); };
  table.move({card("9d"), card("8s")});
  EXPECT_EQ(table.getCardToMove(card("10c"), card("8s")), card("9d"));
  // Neither 8s nor 9d fits on a king, and the card above 9d is face down, which ends the search.
  EXPECT_EQ(table.getCardToMove(card("Kh"), card("8s")), nullptr);
}

TEST(KlondikeTable, aKingAtTheHeadIsNotHintedIntoAGap) {
  KlondikeTable table(dealShowing({"Qs", "Kh", "4c", "4d", "4h", "8c", "8d"}));
  auto card = [&](const char* st) { return table.find(Card::parse(st)); };
  table.move({card("Kh"), card("Qs")});
  EXPECT_EQ(table.getHint().cardStatic, table.columns()[0]);
  CardDataKlondike* turned = table.move(table.getHint());
  table.move({card("4c"), turned});  // anywhere, to open another gap
  // Kh now heads column 0, so moving it to the gap in column 1 would uncover nothing.
  EXPECT_NE(table.getHint().cardMoving, card("Kh"));
}

}  // namespace solitaire::klondike::klondike_table_test
