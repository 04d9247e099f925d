#include "app/place_navigation/model/KgameCorvella.h"
#include "games/poker/server/SreqPoker.h"
#include "testing/TwoPersons.h"

namespace standin {
namespace pokerTest_cpp {

using namespace ::poker;
using testing::TwoPersons;

constexpr int32_t kAnna = TwoPersons::kAnna, kBen = TwoPersons::kBen;

TEST(PokerTable, twoPersonsPlayAHandAndNeitherIsSentTheOthersCardsBeforeTheShowdown) {
  TwoPersons at(app::KgameCorvella::Poker, "poker_gpu",
                {"company=0", "coins=5000", "charms=none", "cards=As,Ah,Ks,Kh,2c,7d,9c,3d,4h"});
  EXPECT_FALSE(at.ask(kAnna, SreqBuyIn(1999).msg));
  EXPECT_FALSE(at.ask(kAnna, SreqBuyIn(5001).msg));
  for (int32_t userid : {kAnna, kBen}) EXPECT_TRUE(at.ask(userid, SreqBuyIn(2000).msg));
  EXPECT_FALSE(at.ask(kAnna, SreqBuyIn(2000).msg));
  at.pass(2);

  EXPECT_FALSE(at.ask(kBen, SreqAct(1, Kaction::Check, 0).msg)) << "out of turn";
  EXPECT_FALSE(at.ask(kAnna, SreqAct(0, Kaction::Call, 0).msg)) << "for another hand";
  EXPECT_TRUE(at.ask(kAnna, SreqAct(1, Kaction::Call, 0).msg));
  // From here on they let their time pass, which checks.
  at.pass(7 * 20 + 7);

  for (auto [userid, rank] : {std::pair{kAnna, gamekit::Krank::Ace}, {kBen, gamekit::Krank::King}}) {
    for (const Message& msg : at.told(userid, Messages::kCustomMessageHoleCards)) {
      EXPECT_EQ(readCards(msg, 2).at(0).rank(), rank);
    }
    for (const Message& msg : at.told(userid, Messages::kCustomMessageGetGameState)) {
      TableState state = TableState::fromMessage(msg).value();
      for (int32_t iseat : {0, 1}) EXPECT_EQ(state.seats[iseat].shown.empty(), state.street != Kstreet::Result);
    }
  }
  for (int32_t userid : {kAnna, kBen}) EXPECT_TRUE(at.ask(userid, SreqCashOut().msg));
  EXPECT_EQ(at.world.player(kAnna).coins(), 5100);
  EXPECT_EQ(at.world.player(kBen).coins(), 4900);
}

}  // namespace pokerTest_cpp
}  // namespace standin
