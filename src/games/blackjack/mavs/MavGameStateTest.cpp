/*
 * Drives a MavGameState with hand-made server states and a simulated clock, then checks what the
 * table shows. The states go in through the constructor or updateFromMessage(), and time moves
 * only by pass(), so the checks tell which state is held back and when a hand is settled and
 * removed. One test covers joining in mid-hand, another how the bet follows the balance of a solo
 * player.
 */
#include <gtest/gtest.h>

#include "app/place_navigation/model/Betsize.h"
#include "app/room_interface/Round.h"
#include "games/blackjack/mavs/MavGameState.h"
#include "testing/SignedIn.h"

namespace blackjack::second {
namespace mavGameStateTest_cpp {

using enum Kgamestatus;

// The seat belongs to this user, so the tests watch a hand that the signed-in player doesn't own.
constexpr int32_t kOther = 101;
constexpr int32_t kNine = 7, kKing = 11, kAce = 12;

// A state with another player's seat, whose hands the server doesn't describe.
DataGameState stateOf(Kgamestatus kgamestatus, std::vector<int32_t> dealer = {}, std::vector<DataHand> hands = {},
                      double coinInsurance = 0) {
  // Fields that aren't named here, such as the seat's status and current hand, keep their
  // defaults.
  return {.kgamestatus = kgamestatus,
          .dealer = {.rgid = dealer},
          .seats = {{.userid = kOther, .coinInsurance = coinInsurance, .hands = hands}}};
}

// The order of the members matters: `in` is built first, because `game` needs its owner, and it is
// destroyed last.
struct AtTable {
  AtTable(const DataGameState& first, bool fMultiplayer = true)
      : game(make<MavGameState>(in.owner, Betsize::range(1, 100, 250'000, 100), fMultiplayer,
                                make<Round>(in.owner, "Test").get(), first)) {}

  MavPlayer* seat() const { return game->mvectorMavPlayer()->getAt(0); }

  testing::SignedIn in{{}, {"coins=3000"}};
  Ref<MavGameState> game;
};

TEST(BlackjackSecond, statesWaitWhileCardsAreDealtAndWhileHandsAreSettled) {
  AtTable at(stateOf(RequestInitialBets));
  std::vector<DataHand> hands{{100, {kKing, kNine}}};
  at.game->updateFromMessage(stateOf(CardsHaveBeenDealt, {kAce}, hands));
  at.game->updateFromMessage(stateOf(HandOverDealerBlackjack, {kAce, kKing}, hands, 50));
  // The following states come before the seat has been settled. They mustn't empty the dealer's hand yet, nor show it
  // again later.
  at.game->updateFromMessage(stateOf(HandOverDealerBlackjack, {}, hands));
  Ref<MavHand> mavHand = at.seat()->mvectorMavHand()->getAt(0);
  EXPECT_EQ(mavHand->mvectorMavCard()->getAt(1)->dmillisReveal(), 667);

  // The waits add up: at 1950 ms the end of the hand is still held back, at 4750 ms the hand has
  // no result, at 5000 ms it has one, and at 6000 ms its cards are gone.
  at.in.pass(1950);
  EXPECT_EQ(at.game->kgamestatus(), CardsHaveBeenDealt);
  at.in.pass(2800);
  EXPECT_EQ(mavHand->khandresult(), Khandresult::None);
  at.in.pass(250);
  EXPECT_EQ(mavHand->khandresult(), Khandresult::Push) << "the insurance makes up for it";
  at.in.pass(1000);
  EXPECT_EQ(at.seat()->countHands(), 0);
  EXPECT_FALSE(at.game->mavDealer->mavHand());
  // The insured push counts as a hand played but not won, so 2 * 0 < 1 holds.
  EXPECT_TRUE(at.game->fHouseWon());
}

TEST(BlackjackSecond, whoComesDuringAHandSeesItAtOnceAndAtItsEndNothing) {
  std::vector<DataHand> hands{{100, {kAce, kKing}}, {100, {kAce, kNine}}};
  {
    AtTable at(stateOf(PlayerTurns, {kNine}, hands));
    ASSERT_EQ(at.seat()->countHands(), 2);
    // An ace and a king would be a blackjack, but the seat has two hands.
    EXPECT_FALSE(at.seat()->mvectorMavHand()->getAt(0)->fBlackjack());
    // The server listed one dealer card. The second is the blank that MavHand adds for the hole
    // card.
    EXPECT_EQ(at.game->mavDealer->mavHand()->mvectorMavCard()->getAt(1)->dmillisReveal(), MavCard::NO_TWEEN);
    EXPECT_TRUE(at.game->fDoneDealing());
  }
  AtTable at(stateOf(HandOverNormally, {kNine, kNine}, hands));
  EXPECT_EQ(at.seat()->countHands(), 0);
  EXPECT_FALSE(at.game->mavDealer->mavHand());
}

TEST(BlackjackSecond, aBetThatCanNoLongerBePaidIsLoweredAndThenHandsAreGivenUp) {
  AtTable at(stateOf(RequestInitialBets), false);
  at.game->playSeats(3);
  for (int32_t istep = 0; istep < 5; ++istep) at.game->command_increaseBet();
  // Three hands at 1000 take the whole balance of 3000, so a fourth can't be added.
  EXPECT_EQ(at.game->coinBet(), 1000);
  EXPECT_FALSE(at.game->fCanIncreaseSeat());

  at.in.me()->adjustCoinBalance("Test", -500);
  // With 2500 left, three hands at 1000 are too dear, but three at 500 cost 1500.
  EXPECT_EQ(std::pair(at.game->coinBet(), at.game->countSeats()), std::pair(500., 3));
  at.in.me()->adjustCoinBalance("Test", -2250);
  // With 250 left, even three hands at 100 cost too much, so one hand goes and two remain for 200.
  EXPECT_EQ(std::pair(at.game->coinBet(), at.game->countSeats()), std::pair(100., 2));
}

}  // namespace mavGameStateTest_cpp
}  // namespace blackjack::second
