/*
 * Checks the pay rules of the slot machines in three ways. The mean pay of a line is worked out
 * exactly, by going through all symbols of one reel after another. Whole spins are then tried at
 * random with a fixed seed and compared with the expected return within a wide margin. Last, each
 * kind of luck is played on every machine, and the winnings must agree with the symbols on the
 * board.
 */
#include "standin/slots/Machine.h"

#include <gtest/gtest.h>

namespace standin {

// What a line pays on average, in bets per line. The reels from `ireel` on can show everything that is on their strips,
// and the others show the only row of `board`.
double meanPay(const ConfigSlotMachine& config, const Paytable& paytable, Board board, int ireel = 0) {
  using namespace slotmachine;
  // A match that ended before this reel can't change any more, so the remaining reels needn't be
  // tried.
  Match match = matchOf(board, {});
  if (match.creel < ireel || ireel == kReels) return paytable.of(match);
  double pay = 0, cells = 0;
  for (const ModelReelPosition& position : config.positions[ireel]) {
    // Pellora fills the reels that are still open, so it is left out of the mean, and its cells
    // don't count. Each strip needs another symbol, or this would divide by zero.
    if (position.posType == KposType::Pellora) continue;
    board[ireel] = {position.posType};
    // A piece counts once for each cell that it covers: weight 3 with 2 rows counts as 6.
    pay += position.weight * position.rows * meanPay(config, paytable, board, ireel + 1);
    cells += position.weight * position.rows;
  }
  return pay / cells;
}

TEST(SlotRules, linesReturnTheirShareWithAnyStrips) {
  for (const ConfigSlotMachine& machine : ConfigSlotMachine::all()) {
    Paytable paytable = tunedPaytable(machine, 0.8);
    const ConfigSlotMachine config = withStripsAsDealt(machine);
    // The full jackpot is taken out of the table before the mean is computed, and a fixed share is
    // added for it instead.
    double planted = std::exchange(paytable.at(KposType::Jackpot, slotmachine::kReels), 0) ? 0.005 : 0;
    EXPECT_NEAR(meanPay(config, paytable, Board(slotmachine::kReels, {KposType::Pellora})) + planted, 0.8, 0.01)
        << config.key;
  }
}

// So few spins only reveal a machine that is completely wrong. The exact returns are in standin/returns.md.
TEST(SlotRules, returnAboutAsMuchAsIsBetAlsoOnSpecialDaysAndWhoeverChangesTheBet) {
  for (const char* key : {"davudede_jackpot", "millennium_city"}) {
    Machine machine(ConfigSlotMachine::fromKey(key));
    Random random(1);
    for (Machine::Stake stake : {Machine::Stake{100}, {100, 0, true}, {100, 0, false, true}})
      EXPECT_NEAR(machine.tryOut(random, 40'000, stake), 0.96, 0.09) << key;
  }
}

TEST(SlotRules, moreOfAKindPayMoreAndFeaturesComeWithTheirSymbols) {
  using Luck = Machine::Luck;
  Random random(1);
  for (const ConfigSlotMachine& config : ConfigSlotMachine::all()) {
    Machine machine(config);
    for (const auto& pays : machine.paytable.pays) {
      // A symbol whose last pay is 0 doesn't pay on lines and is exempt.
      EXPECT_TRUE(pays[2] == 0 || (pays[0] <= pays[1] && pays[1] < pays[2])) << config.key;
    }
    for (Luck luck : {Luck::Plain, Luck::FreeSpins, Luck::Bonus, Luck::Pellora, Luck::Progressive}) {
      for (int i = 0; i < 5; ++i) {
        std::vector<DataSpinResult> results = machine.play(random, {.betPerLine = 1, .coinsProgressive = 777}, luck);
        const DataSpinResult& paid = results[0];
        auto count = [&](KposType kpos) { return cellsOf(paid.boards[0], kpos).size(); };
        // Three scatters bring eight free spins, which makes nine results with the paid one.
        EXPECT_EQ(results.size(), count(KposType::Scatter) >= 3 ? 9u : 1u) << config.key;
        EXPECT_EQ(paid.winnings().getValue(KpayoutType::kBonusGame) > 0, count(KposType::BonusGame) >= 3) << config.key;
        EXPECT_EQ(paid.fFoundPellora(), count(KposType::Pellora) > 0) << config.key;
        EXPECT_EQ(paid.winnings().getValue(KpayoutType::kProgressive), luck == Luck::Progressive ? 777 : 0);
      }
    }
  }
}

}  // namespace standin
