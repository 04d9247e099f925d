#include "standin/klondike/Klondike.h"

#include <gtest/gtest.h>

#include "standin/Random.h"

namespace standin::klondike_test {

using namespace klondike_rules;
using solitaire::klondike::KlondikeTable;

TEST(Klondike, aGreedyPlayerGetsMostOfHisBetsBackAndEveryWonGameFinishes) {
  constexpr int kGames = 600;
  Random random(11);
  int64_t hundredths = 0;
  for (int igame = 0; igame < kGames; ++igame) {
    std::array deck = gamekit::Card::deck();
    random.shuffle(deck);
    KlondikeTable table({deck.begin(), deck.end()});
    playGreedily(table);
    hundredths += payForCards(table.cardsFlipped());
    if (!table.won()) continue;
    hundredths += kPayForVictory;
    while (KlondikeTable::Move move = table.getAutomaticMove()) {
      ASSERT_TRUE(move.cardMoving->fOnTop());
      table.move(move);
    }
    ASSERT_TRUE(table.fComplete());
  }
  EXPECT_NEAR(double(hundredths) / kGames, 88, 3);
}

}  // namespace standin::klondike_test
