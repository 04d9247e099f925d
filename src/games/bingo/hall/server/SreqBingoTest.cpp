#include "games/bingo/hall/server/SreqBingo.h"

#include <gtest/gtest.h>

#include "server/gameserver/messages/MessageFrame.h"
#include "standin/bingo/Hall.h"
#include "testing/Frames.h"

// Tests the client's requests against the stand-in's hall.
namespace standin::bingo {
namespace sreqBingoTest_cpp {

namespace hall = ::bingo::hall;

constexpr int32_t kAnna = 1001, kBen = 1002;

// A hall with two persons in it, the medieval one, where a card costs 1,000.
struct TwoInAHall {
  TwoInAHall() {
    // Set before anyone enters, so that the first pushes are caught too.
    world.functionSend = {this, &TwoInAHall::onSent};
    for (const char* st : {"company=0", "coins=10000", "charms=none", "pattern=1", "next=bingo"}) world.set(st);
    for (int32_t userid : {kAnna, kBen}) enter(userid);
  }
  // A report that the world makes during a test fails it, even if the test's own checks pass.
  ~TwoInAHall() { EXPECT_EQ(world.rgreport, std::vector<std::string>()); }

  void enter(int32_t userid) {
    World::Turn turn(world);
    world.player(userid).enter(world.room(kPlaceMedieval));
  }

  void onSent(int32_t userid, Ksocket, const std::string& frame) {
    // The frame's last character is cut off before `readFrame` gets it.
    Message msg = readFrame(frame.substr(0, frame.size() - 1));
    if (msg.getTag() == KmsgtagBingo::NumberIsCalled) balls[userid] = hall::GameState::fromMessage(msg).rgbingvalCalled;
    // Messages without cards leave the last ones in place. That is why a test that wants fresh
    // cards has to clear the map first.
    if (std::vector<Card> rgcard = hall::CardsInPlay::fromMessage(msg).rgcard; !rgcard.empty()) cards[userid] = rgcard;
  }

  template <MsgTag msgtag, class W>
  W ask(int32_t userid, const SreqTown<msgtag, W>& sreq) {
    World::Turn turn(world);
    Call call{world, world.player(userid), sreq.msg, Message::makeMessage(msgtag), true};
    Answer::find(Ksocket::Town, kPlaceMedieval, msgtag)->function(call);
    // A request without an answer type, such as one whose result comes as a push, returns nothing.
    if constexpr (!std::is_void_v<W>) return W{Sretval{call.answer, sreq.msg}};
  }

  void pass(int32_t seconds) {
    // Timers run after each second, not once at the end, so that a timer set by another one gets
    // its turn in time.
    while (seconds--) {
      frames.next(1001);
      world.runTimers();
    }
  }

  testing::Frames frames;
  World world;
  std::map<int32_t, hall::Balls> balls;
  std::map<int32_t, std::vector<Card>> cards;
};

TEST(BingoHall, twoPersonsHearTheSameBallsPayWhatTheyCanAndAClaimIsPaidOnce) {
  TwoInAHall in;
  for (int32_t userid : {kAnna, kBen}) in.ask(userid, hall::SreqBuyCards(4));
  // Buying only reserves the cards, so lowering his coins afterwards still counts: 2,500 pay for
  // two cards at 1,000 and leave 500.
  in.world.player(kBen).setCoins(2500);
  // After these 41 seconds the row still lacks a number; the next 4 seconds bring the fifth ball.
  in.pass(25 + 4 * 4);
  EXPECT_EQ(in.cards[kBen].size(), 2u);
  EXPECT_EQ(in.world.player(kBen).coins(), 500);

  Card card = in.cards[kAnna].at(0);
  // Daubs the top row in the test's own copy. The hall must judge the claim by the balls called,
  // not by these marks.
  for (int32_t iCol = 0; iCol < DIMENSION; ++iCol) card.getCardslot(0, iCol).fDaubed = true;
  EXPECT_EQ(in.ask(kAnna, hall::SreqCallBingo(card)).kserror, Kserror::NotPossible);
  EXPECT_FALSE(in.ask(kAnna, hall::SreqDaubCard(card.getCardslot(0, 4))).fSuccess());
  in.pass(4);
  EXPECT_EQ(in.balls[kAnna].size(), 5u);
  EXPECT_EQ(in.balls[kAnna], in.balls[kBen]);

  // The card is Anna's, so Ben can't claim it.
  EXPECT_FALSE(in.ask(kBen, hall::SreqCallBingo(card)).fSuccess());
  EXPECT_EQ(in.ask(kAnna, hall::SreqCallBingo(card)).coins(), 2700);  // three of six shares of 90 % of 6,000
  EXPECT_EQ(in.ask(kAnna, hall::SreqCallBingo(card)).kserror, Kserror::AlreadyHas);
  // 10,000 less 4,000 for four cards, plus 2,700 once. The refused second claim repeats the prize
  // but doesn't pay it.
  EXPECT_EQ(in.world.player(kAnna).coins(), 8700);
}

TEST(BingoHall, whoComesBackClaimsHimselfAndIsPaidOnceForWhatWonMeanwhile) {
  TwoInAHall in;
  for (int32_t userid : {kAnna, kBen}) in.ask(userid, hall::SreqBuyCards(4));
  in.pass(25 + 4 * 4);
  Card card = in.cards[kAnna].at(0);
  for (int32_t iCol = 0; iCol < DIMENSION; ++iCol) card.getCardslot(0, iCol).fDaubed = true;
  in.world.player(kAnna).leave();
  // The ball that completes her row falls while she is away.
  in.pass(4);
  in.enter(kAnna);
  // Cleared so that the cards checked below can only come from the state she asks for.
  in.cards.clear();
  in.ask(kAnna, hall::SreqGameState());
  ASSERT_EQ(in.cards[kAnna].size(), 4u);
  EXPECT_EQ(in.cards[kAnna][0].getCardslot(0, 0).bingval, card.getCardslot(0, 0).bingval);
  in.pass(12);
  hall::SretvalCallBingo claim = in.ask(kAnna, hall::SreqCallBingo(card));
  EXPECT_TRUE(claim.fSuccess());
  // Eight cards make a pot of 8,000, of which 90 % is 7,200; three of six shares are 3,600. With
  // the 6,000 left after buying she has 9,600.
  EXPECT_EQ(claim.coins(), 3600);
  EXPECT_EQ(in.world.player(kAnna).coins(), 9600);
}

// Who sees his cards before he pays must not be able to wait until they have won, or nearly so.
TEST(BingoHall, cardsThatJoinARunningRoundAreDealtAnew) {
  TwoInAHall in;
  in.ask(kBen, hall::SreqBuyCards(1));
  // At the pace of the first test, where 45 seconds give five balls, these 225 seconds give about
  // fifty. Ben's single card keeps the round going.
  in.pass(25 + 4 * 50);
  auto numbersOf = [](const Card& card) {
    hall::Balls numbers;
    for (const Cardslot& cardslot : card.rgcardslot) numbers.push_back(cardslot.bingval);
    return numbers;
  };
  std::vector<Card> offered = in.ask(kAnna, hall::SreqBuyCards(4)).rgcard;
  std::vector<Card> joined = in.ask(kAnna, hall::SreqJoinExistingGame()).cards.rgcard;
  std::vector<Card> repeated = in.ask(kAnna, hall::SreqJoinExistingGame()).cards.rgcard;
  ASSERT_EQ(joined.size(), 4u);
  for (std::size_t i = 0; i < joined.size(); ++i) {
    EXPECT_EQ(joined[i].cardid, offered[i].cardid);
    EXPECT_NE(numbersOf(joined[i]), numbersOf(offered[i]));
    EXPECT_EQ(numbersOf(joined[i]), numbersOf(repeated[i]));
    // With every square daubed the claim covers any pattern, so a refusal shows that the balls
    // called before she joined don't win for her.
    for (Cardslot& cardslot : joined[i].rgcardslot) cardslot.fDaubed = true;
    EXPECT_EQ(in.ask(kAnna, hall::SreqCallBingo(joined[i])).kserror, Kserror::NotPossible);
  }
}

TEST(BingoHall, aPowerupNeedsAFullMeterIsUsedOnceAndItsSquarePaysOnce) {
  TwoInAHall in;
  for (const char* st : {"powerup=coin_squares", "daub_power=100"}) in.world.set(st);
  in.ask(kAnna, hall::SreqBuyCards(1));
  in.pass(25 + 4);
  Card card = in.cards[kAnna].at(0);
  hall::SreqUsePowerup use(Kpowerups::CoinSquares, 0);
  // No daub has filled the meter yet.
  EXPECT_EQ(in.ask(kAnna, use).kserror, Kserror::TooSoon);
  in.ask(kAnna, hall::SreqDaubCard(card.getCardslot(0, 0)));
  Cardslot square = in.ask(kAnna, use).rgCardslot.at(0);
  // The same place in the queue is asked for again, so the answer must repeat the square instead
  // of picking another.
  EXPECT_EQ(in.ask(kAnna, use).rgCardslot.at(0).isquare(), square.isquare());
  // The square isn't daubed yet, so it pays nothing.
  EXPECT_EQ(in.ask(kAnna, hall::SreqCollectPowerupBonus({square})).coinsOfSquares(), 0);

  // A daub request sends the square's number as well as its place, so the number is taken from the
  // card.
  square.bingval = card.rgcardslot[square.isquare()].bingval;
  while (!hall::fBingvalCalled(in.balls[kAnna], square.bingval)) in.pass(4);
  EXPECT_EQ(in.ask(kAnna, hall::SreqDaubCard(square)).coinsOfSquares(), 100);
  EXPECT_EQ(in.ask(kAnna, hall::SreqCollectPowerupBonus({square})).coinsOfSquares(), 0);
}

}  // namespace sreqBingoTest_cpp
}  // namespace standin::bingo
