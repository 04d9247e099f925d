/*
 * Checks that the client's balance ends up equal to the server's, whatever happens to a bet's
 * answer. A small test server takes a stake and pays the win that the request itself names, so
 * each test chooses its result. `Table` plays the part of a screen: it owns a round and writes
 * down which callbacks it hears. In the tests, settling `in` lets answers arrive, while settling
 * the round books what the player has seen.
 */
#include "app/room_interface/Round.h"

#include <gtest/gtest.h>

#include "app/shell_communication/Linkshell.h"
#include "platform/background/Background.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/currency/Ledger.h"
#include "standin/Feature.h"
#include "testing/SignedIn.h"

namespace app {
namespace roundTest_cpp {

constexpr MsgTag kBet = MsgTag::kTagMessageCustomGame1;

// The answer of a test server, which pays what the bet asked for.
struct SretvalBet : Sretval {
  Kserror kserror = msgbody.getKserror();
  // The win is read back from the request, not from the answer, so the answer has to carry no more
  // than its error code.
  Outcome outcome() const {
    if (!fSuccess(kserror)) return Outcome::refused();
    return Outcome::won({double(msgbodyRequest.getInteger(Tag::kDBValue)), msgbodyRequest.getInteger(Tag::kDBCount)});
  }
};
struct SreqBet : SreqTown<kBet, SretvalBet> {
  SreqBet(int32_t bet, Money win) {
    msg.addInteger(Tag::kDBBet, bet);
    msg.addInteger(Tag::kDBValue, int32_t(win.coins));
    msg.addInteger(Tag::kDBCount, win.gems);
  }
};

// A stake that can't be paid is refused before anything is earned, so a refused bet leaves the
// server's balance as it was.
void play(standin::Call& call) {
  if (!call.player.pay(call.request.getInteger(Tag::kDBBet))) return call.refuse(Kserror::InsufficientMoney);
  call.player.earn(call.request.getInteger(Tag::kDBValue), call.request.getInteger(Tag::kDBCount));
  call.ok();
}
const standin::Feature feature{standin::town(kBet, &play).in("casino")};

struct Table : SubscriberBase {
  explicit Table(Autocleaner* owner) : SubscriberBase(owner) {}
  void bet(int32_t bet, Money win) {
    round->bet({double(bet)}, SreqBet(bet, win), {this, &Table::hear, "answer "}, {this, &Table::hear, "none "});
  }
  void hear(const char* st) { stHeard += st; }

  const Ref<Round> round = make<Round>(this, "Test");
  std::string stHeard;
};

// The stakes leave at once: 1000 - 100 - 5000 = -4100. The refusal returns 5000, which makes 900,
// while the win of 250 is only owed. Crediting 50 of it gives 950, and settling adds the remaining
// 200 for 1150. The second settling finds nothing owed and changes nothing.
TEST(Round, aWinIsGivenWhenItIsSettledAndARefusedStakeAtOnce) {
  testing::SignedIn in({}, {"coins=1000", "gems=0"});
  auto table = make<Table>(in.owner);
  table->bet(100, {250, 2});
  table->bet(5000, {});
  EXPECT_EQ(in.me()->coinBalance(), -4100);
  in.settle();
  EXPECT_EQ(in.me()->coinBalance(), 900);
  table->round->credit({50});
  for (int twice = 0; twice < 2; ++twice) table->round->settle();
  EXPECT_EQ(in.me()->coinBalance(), 1150);
  in.expectBalancesAgree();
}

// After two stakes the balance is 800. Disposing the table ends its round too, which settles the
// 300 that are owed: 1100. The second answer finds a round that was settled after its stake was
// taken, so its 20 are booked directly: 1120. The table is gone by then and hears only the first
// answer.
TEST(Round, aClosedScreenHearsNothingAndLosesNothing) {
  testing::SignedIn in({}, {"coins=1000"});
  auto table = make<Table>(in.owner);
  table->bet(100, {300});
  in.settle();
  table->bet(100, {20});
  table->dispose();
  in.settle();
  EXPECT_EQ(table->stHeard, "answer ");
  EXPECT_EQ(in.me()->coinBalance(), 1120);
}

// Both stakes leave 800. The server has booked the second bet though its answer was lost, so the
// difference of 40 coins and 1 gem is made up from its balances: 840. The 700 coins and 3 gems of
// the first bet are still owed then, and must not be mistaken for a part of that difference.
TEST(Round, aLostAnswerIsBookedOnceWhileAnotherRoundIsOwed) {
  for (const char* fault : {"CustomGame1 2 skip", "CustomGame1 2 malformed:cut", "CustomGame1 2 late:70000"}) {
    SCOPED_TRACE(fault);
    testing::SignedIn in({fault}, {"coins=1000", "gems=0"});
    auto shown = make<Table>(in.owner), lost = make<Table>(in.owner);
    shown->bet(100, {700, 3});
    lost->bet(100, {40, 1});
    // 160 steps of 1000 reach well beyond the 70000 by which the last fault delays the answer.
    for (int second = 0; second < 160; ++second) {
      in.pass(1000);
      platform::handOverFinished(2);
    }
    in.log.took("Tag mismatch");
    in.log.took("Dropped a frame");
    EXPECT_EQ(lost->stHeard, "none ");
    EXPECT_EQ(in.me()->coinBalance(), 840);
    EXPECT_EQ(in.me()->gemBalance(), 1);
    shown->round->settle();
    lost->round->settle();
    in.expectBalancesAgree();
  }
}

struct Shell : Linkshell {
  void doCharmPayouts() override { ++cpayout; }
  int cpayout = 0;
};

// The second bet, which is refused, takes the first one's answer for its own.
TEST(Round, anAnswerThatComesTwiceLeavesTheBalanceRight) {
  testing::SignedIn in({"CustomGame1 1 twice"}, {"coins=1000", "gems=0"});
  auto table = make<Table>(in.owner);
  table->bet(100, {250, 2});
  table->bet(5000, {70, 1});
  in.settle();
  EXPECT_TRUE(in.log.took("Received a message we weren't expecting") || in.log.took("Tag mismatch"));
  table->round->settle();
  for (int i = 0; i < 3; ++i) in.pass(1100), in.settle();
  in.expectBalancesAgree();
}

// The player's record comes on another connection than a game's pushes, so it may be read first.
TEST(Round, aPushThatComesAfterTheRecordIsCountedOnce) {
  testing::SignedIn in({}, {"coins=1000", "gems=0"});
  auto table = make<Table>(in.owner);
  in.player().earn(70);
  server::Ledger::current()->askAtRest();
  for (int i = 0; i < 3; ++i) in.pass(1100), in.settle();
  EXPECT_EQ(in.me()->coinBalance(), 1070);
  // The record has already brought the 70, and now the push names the same 70. After settling, the
  // balances have to agree again instead of staying 70 apart.
  table->round->owe({70});
  table->round->settle();
  for (int i = 0; i < 3; ++i) in.pass(1100), in.settle();
  in.expectBalancesAgree();
}

// The first bet's decision starts the charms' timer of 30'000, but when that runs out another
// stake is undecided, so nothing is paid. Deciding that stake starts the timer anew, and 40'000
// later there has been exactly one payout.
TEST(Round, aLongRoundKeepsTheCharmsWaiting) {
  testing::SignedIn in({}, {"coins=1000"});
  auto shell = make<Shell>();
  Linkshell::init(shell.get());
  auto table = make<Table>(in.owner);
  table->bet(100, {});
  in.settle();
  // A stake of nothing moves no money but still counts as undecided.
  Ref<Stake> open = table->round->take({});
  in.pass(40'000);
  EXPECT_EQ(shell->cpayout, 0);
  open->decide(Outcome::won({}));
  in.pass(40'000);
  EXPECT_EQ(shell->cpayout, 1);
  shell->dispose();
}

}  // namespace roundTest_cpp
}  // namespace app
