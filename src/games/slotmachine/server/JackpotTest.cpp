#include "app/place_navigation/model/KgameCorvella.h"
#include "games/slotmachine/server/SreqSlotMachine.h"
#include "standin/slots/Dealer.h"
#include "testing/TwoPersons.h"

namespace slotmachine {

// The line of jackpot symbols itself pays a thousand bets, and the progressive jackpot as much again.
TEST(SlotMessages, onlyTheHighestBetWinsTheProgressiveJackpot) {
  constexpr int64_t kCoins = 10'000;
  const app::DefGame& game = app::KgameCorvella::Slots::CatParty;
  const ConfigSlotMachine& config = *ConfigSlotMachine::fromGameid(game.gameid);
  const app::Betsize& stakes = *game.betsizeLowest();
  for (double bet : {stakes.coinMin, stakes.coinMax}) {
    testing::TwoPersons at(game, "casino", {"next=jackpot", "charms=none", "coins=10000"});
    EXPECT_TRUE(at.ask(at.kAnna, SreqGetSlotMachineDetails(game.gameid, stakes.id, nullptr).msg));
    auto betPerLine = int32_t(bet / config.numPaylines);
    EXPECT_TRUE(at.ask(at.kAnna, SreqPlaySlotMachine(game.gameid, config.numPaylines, betPerLine, false, 0).msg));
    double won = double(at.world.player(at.kAnna).coins() - kCoins) / bet / standin::kBetsProgressive;
    EXPECT_NEAR(won, bet == stakes.coinMax ? 2 : 1, 0.3);  // other lines may win as well
  }
}

}  // namespace slotmachine
