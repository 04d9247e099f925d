#include "app/place_navigation/model/KgameCorvella.h"
#include "games/poker/model/TableState.h"
#include "standin/Days.h"
#include "standin/friends/Groups.h"
#include "standin/players/Profile.h"
#include "testing/TwoPersons.h"

namespace standin {
namespace pokerTest_cpp {

using namespace ::poker;
using testing::TwoPersons;

constexpr int32_t kAnna = TwoPersons::kAnna, kBen = TwoPersons::kBen, kWatcher = 1003;

Message buyIn(int32_t coins) {
  Message msg = Message::makeMessage(Messages::kCustomMessageBuyIn);
  msg.addLong(Tag::kTagMoney, Long::fromInt(coins));
  return msg;
}

Message act(int32_t handId, Kaction action, int32_t raiseTo = 0) {
  Message msg = Message::makeMessage(Messages::kCustomMessageAct);
  msg.addInteger(Messages::kHandId, handId);
  msg.addInteger(Tag::kTagAction, int32_t(action));
  msg.addLong(Tag::kTagMoney, Long::fromInt(raiseTo));
  return msg;
}

TEST(PokerTable, twoPersonsPlayAHandAndNeitherIsSentTheOthersCardsBeforeTheShowdown) {
  TwoPersons at(app::KgameCorvella::Poker, "poker_gpu",
                {"company=0", "coins=5000", "charms=none", "cards=As,Ah,Ks,Kh,2c,7d,9c,3d,4h"});
  EXPECT_FALSE(at.ask(kAnna, buyIn(1999)));
  EXPECT_FALSE(at.ask(kAnna, buyIn(5001)));
  for (int32_t userid : {kAnna, kBen}) EXPECT_TRUE(at.ask(userid, buyIn(2000)));
  EXPECT_FALSE(at.ask(kAnna, buyIn(2000)));
  at.pass(2);

  EXPECT_FALSE(at.ask(kBen, act(1, Kaction::Check))) << "out of turn";
  EXPECT_FALSE(at.ask(kAnna, act(0, Kaction::Call))) << "for another hand";
  EXPECT_TRUE(at.ask(kAnna, act(1, Kaction::Call)));
  for (int32_t cround = 0; cround < 4; ++cround) {
    for (int32_t userid : {kBen, kAnna}) (void)at.ask(userid, act(1, Kaction::Check));
    at.pass(2);
  }

  for (auto [userid, rank] : {std::pair{kAnna, gamekit::Krank::Ace}, {kBen, gamekit::Krank::King}}) {
    for (const Message& msg : at.told(userid, Messages::kCustomMessageHoleCards)) {
      EXPECT_EQ(readCards(msg, 2).at(0).rank(), rank);
    }
    for (const Message& msg : at.told(userid, Messages::kCustomMessageGetGameState)) {
      TableState state = TableState::fromMessage(msg).value();
      for (int32_t iseat : {0, 1}) EXPECT_EQ(state.seats[iseat].shown.empty(), state.street != Kstreet::Result);
    }
  }
  for (int32_t userid : {kAnna, kBen})
    EXPECT_TRUE(at.ask(userid, Message::makeMessage(Messages::kCustomMessageCashOut)));
  EXPECT_EQ(at.world.player(kAnna).coins(), 5080);
  EXPECT_EQ(at.world.player(kBen).coins(), 4900);
}

// The three cases: the absent player is all in with the better hand; it is his turn to answer; he is present, but lets
// his turns pass.
TEST(PokerTable, whoIsGoneWinsWithWhatHeHasStakedAndHoldsNobodyUp) {
  struct Case {
    const char* stName;
    bool fAllIn, fGone;
    int64_t coinsAnna, refundAnna, coinsBen;
  };
  for (const Case& each : {Case{"all in", true, true, 3000, 3600, 3000},
                           {"in his turn", false, true, 3000, 1950, 5050},
                           {"idle", false, false, 4950, 0, 5050}}) {
    SCOPED_TRACE(each.stName);
    TwoPersons at(app::KgameCorvella::Poker, "poker_gpu",
                  {"company=0", "coins=5000", "charms=none", "cards=As,Ah,Ks,Kh,2c,7d,9c,3d,4h"});
    for (int32_t userid : {kAnna, kBen}) EXPECT_TRUE(at.ask(userid, buyIn(2000)));
    at.pass(2);
    if (each.fAllIn) {
      EXPECT_TRUE(at.ask(kAnna, act(1, Kaction::Raise, 2000)));
      EXPECT_TRUE(at.ask(kBen, act(1, Kaction::Call)));
    }
    if (each.fGone) at.world.player(kAnna).leave();
    at.pass(each.fGone ? 3 : 75);
    if (each.fAllIn) at.pass(10);
    (void)at.ask(kBen, Message::makeMessage(Messages::kCustomMessageCashOut));
    EXPECT_EQ(at.world.player(kAnna).coins(), each.coinsAnna);
    EXPECT_EQ(at.world.player(kAnna).state<CoinAccounts>().coinsRefund, each.refundAnna);
    EXPECT_EQ(at.world.player(kBen).coins(), each.coinsBen);
  }
}

// Anna has the better hand. Before the flop it is her turn, so that she folds. A third player only watches, and is the
// last to leave.
TEST(PokerTable, aHandThatEverybodyHasLeftIsPlayedToItsEnd) {
  for (bool fAllIn : {true, false}) {
    TwoPersons at(app::KgameCorvella::Poker, "poker_gpu",
                  {"company=0", "coins=2000", "charms=none", "cards=As,Ah,Ks,Kh,2c,7d,9c,3d,4h"});
    for (int32_t userid : {kAnna, kBen}) EXPECT_TRUE(at.ask(userid, buyIn(2000)));
    at.pass(2);
    if (fAllIn) {
      EXPECT_TRUE(at.ask(kAnna, act(1, Kaction::Raise, 2000)));
      EXPECT_TRUE(at.ask(kBen, act(1, Kaction::Call)));
    }
    at.enter(kWatcher, "poker_gpu");
    for (int32_t userid : {kAnna, kBen, kWatcher}) at.world.player(userid).leave();
    EXPECT_EQ(at.world.player(kAnna).state<CoinAccounts>().coinsRefund, fAllIn ? 3600 : 1950);
    EXPECT_EQ(at.world.player(kBen).state<CoinAccounts>().coinsRefund, fAllIn ? 0 : 2050);
  }
}

// Anna is all in when she leaves, and buys in at a greater table before that hand is over.
TEST(PokerTable, chipsAtTwoTablesAreBothSafe) {
  for (int32_t secondsBetween : {0, 12}) {
    TwoPersons at(app::KgameCorvella::Poker, "poker_gpu",
                  {"company=0", "coins=50000", "charms=none", "cards=As,Ah,Ks,Kh,2c,7d,9c,3d,4h"});
    for (int32_t userid : {kAnna, kBen}) EXPECT_TRUE(at.ask(userid, buyIn(2000)));
    at.pass(2);
    EXPECT_TRUE(at.ask(kAnna, act(1, Kaction::Raise, 2000)));
    EXPECT_TRUE(at.ask(kBen, act(1, Kaction::Call)));
    at.world.player(kAnna).leave();
    at.options = base::make<app::GameconfigPoker>(&app::Kpokerblind::Medium);
    at.enter(kAnna, "poker_gpu");
    EXPECT_TRUE(at.ask(kAnna, buyIn(20'000)));
    at.pass(secondsBetween);
    onStart.fire(at.world);
    EXPECT_EQ(at.world.player(kAnna).state<CoinAccounts>().coinsRefund, 20'000 + (secondsBetween ? 3600 : 2000));
  }
}

// One percent of a tenth of a blind, although twenty were staked.
TEST(PokerTable, aHandCountsAsOneBlindForCashBack) {
  constexpr int32_t kStack = 200'000;
  TwoPersons at(app::KgameCorvella::Poker, "poker_gpu", {"company=0", "coins=200000", "charms=none"},
                base::make<app::GameconfigPoker>(app::Kpokerblind::Large));
  Player& anna = at.world.player(kAnna);
  extendMembership(anna, 30);
  for (int32_t userid : {kAnna, kBen}) EXPECT_TRUE(at.ask(userid, buyIn(kStack)));
  at.pass(2);
  EXPECT_TRUE(at.ask(kAnna, act(1, Kaction::Raise, kStack)));
  EXPECT_TRUE(at.ask(kBen, act(1, Kaction::Call)));
  at.pass(10);
  at.frames.next(8 * kDay);
  anna.setOnline(true);
  EXPECT_EQ(anna.state<CoinAccounts>().coinsCashBack, 10);
}

TEST(PokerTable, residentsMakeRoomForNineFriends) {
  TwoPersons at(app::KgameCorvella::Poker, "poker_gpu", {"company=8", "coins=5000", "charms=none"});
  const Room& room = *at.world.player(kAnna).room();
  for (int32_t userid = kAnna; userid < kAnna + kSeats; ++userid) {
    if (userid > kBen) at.enter(userid, "poker_gpu");
    EXPECT_TRUE(at.ask(userid, buyIn(2000))) << userid;
  }
  EXPECT_EQ(room.players().size(), std::size_t(kSeats));
  at.enter(kAnna + kSeats, "poker_gpu");
  EXPECT_NE(at.world.player(kAnna + kSeats).room(), &room);

  for (int32_t userid = kBen; userid < kAnna + kSeats; ++userid) at.enter(userid, "casino");
  at.pass(35);
  EXPECT_EQ(room.players().size(), std::size_t(kSeats - 1)) << "They come back, and one seat stays free.";
}

// Whoever was invited to a private table may leave it, and come back by himself. If his line has broken, which also
// ends the group, he finds his hand there.
TEST(PokerTable, aPrivateTableIsOpenToTheGroupOfItsHost) {
  Ref<app::GameconfigPoker> options =
      make<app::GameconfigPoker>(app::Kpokerblind::Small, app::Kpokerspeed::Normal, true);
  TwoPersons at(app::KgameCorvella::Poker, "poker_gpu", {"company=0", "coins=2000", "charms=none"}, options);
  Player &anna = at.world.player(kAnna), &ben = at.world.player(kBen);
  Message request = Message::makeMessage(MsgTag::kTagMessageChangeRoom);
  request.addString(Tag::kTagPlaceName, "poker_gpu");
  request.addInteger(Tag::kTagPerson, 0);
  request.addInteger(Tag::kTagGoTo, kAnna);
  MessageBody details = request.createChild(Tag::kTagDetails);
  app::KgameCorvella::Poker.addToRoomrequest(details, options.get());
  auto follow = [&](void (*before)(Player & ben, Player & anna)) {
    World::Turn turn(at.world);
    before(ben, anna);
    Kserror kserror = refusalOf(ben, request);
    if (kserror == Kserror::Success) enterAsAsked(ben, request);
    return kserror;
  };
  EXPECT_EQ(follow([](Player&, Player&) {}), Kserror::NoJoining);
  EXPECT_EQ(follow(&joinGroup), Kserror::Success);
  for (int32_t userid : {kAnna, kBen}) EXPECT_TRUE(at.ask(userid, buyIn(2000)));
  at.pass(2);
  auto loseLine = [](Player& ben, Player&) { ben.leave(), leaveGroup(ben); };
  EXPECT_EQ(follow(loseLine), Kserror::Success);
  EXPECT_TRUE(at.ask(kBen, Message::makeMessage(Messages::kCustomMessageWatch)));
  TableState state = TableState::fromMessage(at.told(kBen, Messages::kCustomMessageGetGameState).back()).value();
  EXPECT_TRUE(state.seats[state.seatOf(kBen)].fInHand);
}

TEST(PokerTable, whoComesBackInHisTurnHasTimeForItOnce) {
  TwoPersons at(app::KgameCorvella::Poker, "poker_gpu", {"company=0", "coins=5000", "charms=none"});
  for (int32_t userid : {kAnna, kBen}) EXPECT_TRUE(at.ask(userid, buyIn(2000)));
  at.pass(2);
  auto goAndComeBack = [&] {
    at.world.player(kAnna).leave();
    at.enter(kAnna, "poker_gpu");
  };
  auto fPlays = [&] {
    TableState state = TableState::fromMessage(at.told(kBen, Messages::kCustomMessageGetGameState).back()).value();
    return state.seatOf(kAnna) != kNobody && state.seats[state.seatOf(kAnna)].fInHand;
  };
  goAndComeBack();
  at.pass(15);
  EXPECT_TRUE(fPlays());
  goAndComeBack();
  at.pass(2);
  EXPECT_FALSE(fPlays());
}

}  // namespace pokerTest_cpp
}  // namespace standin
