#include "app/place_navigation/model/KgameCorvella.h"
#include "games/roulette/model/GameState.h"
#include "testing/TwoPersons.h"

namespace standin {
namespace rouletteTest_cpp {

using namespace ::roulette;
using testing::TwoPersons;

constexpr int32_t kAnna = TwoPersons::kAnna, kBen = TwoPersons::kBen;

TEST(RouletteTable, twoPersonsShareOneSpinAndEachIsPaidHisOwn) {
  TwoPersons at(app::KgameCorvella::Roulette, "roulette_game",
                {"company=0", "coins=200000", "charms=none", "number=17"});
  auto bet = [&](int32_t userid, int32_t number, int32_t cchip, int32_t chipValue = 1000) {
    Message msg = Message::makeMessage(Messages::kCustomMessageBets);
    Bets{{{&Pocket::getNumberPocket(number), userid, cchip, chipValue}}}.addToMessage(msg);
    return at.ask(userid, msg);
  };
  bet(kAnna, 17, 1);
  bet(kAnna, 5, -3);      // takes back chips that she hasn't placed
  bet(kAnna, 6, 1, 777);  // there is no chip of this value
  bet(kBen, 18, 150);     // exceeds the limit
  at.pass(21);
  EXPECT_FALSE(bet(kBen, 17, 1));
  at.pass(8);

  for (auto [userid, take, coins] : {std::tuple{kAnna, 36'000, 235'000}, {kBen, 0, 100'000}}) {
    const Message& last = at.told(userid, Messages::kCustomMessageGameState).back();
    GameState state = GameState::fromMessage(last);
    EXPECT_EQ(state.payout.winningNumber, 17);
    EXPECT_EQ(state.mapRgBets[kAnna].total(), 1000);
    EXPECT_EQ(state.mapRgBets[kBen].total(), 100'000);
    EXPECT_EQ(state.payout.myPayout.take, take);
    EXPECT_EQ(last.getLong(Messages::kBooked).toInt64(), coins - 200'000);
    EXPECT_EQ(at.world.player(userid).coins(), coins);
  }
}

}  // namespace rouletteTest_cpp
}  // namespace standin
