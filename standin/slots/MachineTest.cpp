#include "standin/slots/Machine.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>

namespace standin {

// So few spins only tell a machine that is far off. The true figure for all of them:
//   SPINS=1000000 build/release/tests --gtest_filter='SlotRules.Return*'
TEST(SlotRules, ReturnAboutAsMuchAsIsBet) {
  const char* stSpins = std::getenv("SPINS");
  for (const ConfigSlotMachine& config : ConfigSlotMachine::all()) {
    if (!stSpins && config.key != "davudede_jackpot" && config.key != "millennium_city") continue;
    core::PRandom random(config.gameID);
    double share = Machine(config).tryOut(random, stSpins ? std::atoi(stSpins) : 15'000);
    EXPECT_NEAR(share, 0.95, stSpins ? 0.03 : 0.08) << config.key;
    if (stSpins) std::printf("%.1f %% %s\n", 100 * share, config.key.data());
  }
}

TEST(SlotRules, MoreOfAKindPayMoreAndFeaturesComeWithTheirSymbols) {
  using Luck = Machine::Luck;
  core::PRandom random(1);
  for (const ConfigSlotMachine& config : ConfigSlotMachine::all()) {
    Machine machine(config);
    for (const auto& pays : machine.paytable.pays) {
      EXPECT_TRUE(pays[2] == 0 || (0 < pays[0] && pays[0] < pays[1] && pays[1] < pays[2])) << config.key;
    }
    for (Luck luck : {Luck::Plain, Luck::FreeSpins, Luck::Bonus, Luck::Pellora, Luck::Progressive}) {
      for (int i = 0; i < 5; ++i) {
        std::vector<DataSpinResult> results = machine.play(random, {.betPerLine = 1, .coinsProgressive = 777}, luck);
        const DataSpinResult& paid = results[0];
        auto count = [&](KposType kpos) { return cellsOf(paid.boards[0], kpos).size(); };
        EXPECT_EQ(results.size(), count(KposType::Scatter) >= 3 ? 9u : 1u) << config.key;
        EXPECT_EQ(paid.winnings().getValue(KpayoutType::kBonusGame) > 0, count(KposType::BonusGame) >= 3) << config.key;
        EXPECT_EQ(paid.fFoundPellora(), count(KposType::Pellora) > 0) << config.key;
        EXPECT_EQ(paid.winnings().getValue(KpayoutType::kProgressive), luck == Luck::Progressive ? 777 : 0);
      }
    }
  }
}

}  // namespace standin
