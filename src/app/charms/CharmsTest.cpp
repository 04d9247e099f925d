/*
 * Plays the charm bar, the payouts, revival and the daily special against a simulated server whose
 * faults are scripted per request, such as "SellItems 1 error:8" for the first sale. Wearer signs
 * a player in, gives out the items and only then creates the two Mavs under test. A test changes
 * something on the client, lets the requests settle and compares both sides. worn() checks the
 * worn charms, expectBalancesAgree() the balances.
 */
#include <gtest/gtest.h>

#include "app/charms/MavEquippedCharms.h"
#include "app/charms/MavPendingCharmPayouts.h"
#include "app/charms/MavReviveCharm.h"
#include "server/daily_specials/CacheDailyspecial.h"
#include "server/server_objects/player_interface/BuilderChangePlayerSettings.h"
#include "services/storage/HelperSharedObject.h"
#include "standin/charms/Charms.h"
#include "testing/SignedIn.h"
#include "testing/WaitUntil.h"

namespace app {

namespace charmsTest_cpp {

using Names = std::vector<std::string>;

// A new player who wears a rabbit (90 % full) and a ladybug, and popcorn for twenty bets and whatever `more` lists.
struct Wearer : testing::SignedIn {
  explicit Wearer(const std::vector<std::string>& rgfault = {},
                  std::initializer_list<std::pair<const char*, int32_t>> more = {})
      : SignedIn(rgfault, {"coins=1000", "gems=10", "special=none"}) {
    for (auto [stFolder, count] : more)
      standin::giveItems(player(), *standin::findRow(text("i/zv/totems/", stFolder)), count);
    // Must happen before the bar is made, because the bar sorts its slots by this stored list.
    HelperSharedObject::remove({text("charmSlots", me()->userid())});  // the test before may have left some
    // No test here calls command_revive, so the callback for the revive screen can be null.
    slots = make<MavEquippedCharms>(owner, nullptr);
    payouts = make<MavPendingCharmPayouts>(owner);
    settle(), settle();
  }

  Ref<Charm> charm(std::string_view name) const {
    for (Charm* charm : *CacheCharmsOwned::instance()->rgcharmOwned()) {
      if (charm->def()->name.toString() == name) return charm;
    }
    return nullptr;
  }

  // Names of the worn charms in the order of the slots. The server must have the same.
  Names worn() {
    settle();
    Names names;
    // Pairs of rank and count are compared as sets, because the server doesn't know the order of
    // the slots.
    std::set<std::pair<int32_t, int32_t>> client, server;
    for (MavCharmEq* mav : *slots->rgmavCharmEq()) {
      Charm* charm = mav->charm();
      names.push_back(charm->def()->name.toString() + (charm->stackcharm() > 1 ? text(" ", charm->stackcharm()) : ""));
      client.emplace(charm->rank, charm->stackcharm());
    }
    for (const standin::OwnedItem& item : player().items()) {
      if (item.status == "w" && standin::fCharm(*standin::findRow(item.itemid))) server.emplace(item.rank, item.count);
    }
    EXPECT_EQ(client, server);
    return names;
  }

  void bet(int32_t count) {
    for (int32_t i = 0; i < count; ++i) {
      standin::World::Turn turn(servers.world);
      ASSERT_TRUE(player().bet(1, 1));
      // The bet goes straight to the simulated player, so the client's own balance has to be
      // lowered here.
      me()->adjustCoinBalance("Bet", -1);
    }
    settle();
  }
  void betAndPay(int32_t count) {
    bet(count);
    payouts->command_doCharmPayouts();
    // The first payout is made during the command, so the count is of those still waiting. Of
    // three payouts two are left, which takes 2000 ms. A count of 0 bets just pays out what is
    // held back.
    pass(1000 * payouts->ccharmpayout());
  }

  Ref<MavEquippedCharms> slots;
  Ref<MavPendingCharmPayouts> payouts;
};

TEST(MavEquippedCharms, charmsKeepTheirSlotsFromRunToRun) {
  Wearer in;
  Names before = in.worn();
  // The old bar must go first: the constructor of the next one asserts that there is no other.
  in.slots->dispose();
  in.restart();
  in.slots = make<MavEquippedCharms>(in.owner, nullptr);
  in.settle();
  EXPECT_EQ(in.worn(), before);
}

TEST(MavEquippedCharms, whatIsPushedOutWaitsForAFreeSlot) {
  Wearer in({}, {{"wise_owl", 1}, {"sly_fox", 1}, {"tiger", 1}});
  EXPECT_EQ(in.worn(), (Names{"Popcorn 2", "Lucky Rabbit", "Ladybug"}));
  // Each charm enters at the first slot. The fox pushes out the ladybug, then the tiger pushes out
  // the rabbit, which goes to the front of the queue. So the rabbit is the one that returns when
  // the fox is taken off.
  for (const char* name : {"Wise Owl", "Sly Fox", "Tiger"}) in.charm(name)->equip();
  EXPECT_EQ(in.worn(), (Names{"Tiger", "Sly Fox", "Wise Owl", "Popcorn 2"}));
  in.charm("Sly Fox")->unequip();
  EXPECT_EQ(in.worn(), (Names{"Tiger", "Wise Owl", "Popcorn 2", "Lucky Rabbit"}));

  // The charm is put on and taken off again before the server has answered the first request.
  in.charm("Sly Fox")->equip();
  // Putting the fox on pushed the rabbit out again, and taking it off brings the rabbit back, so
  // the bar ends as it was.
  in.charm("Sly Fox")->unequip();
  EXPECT_EQ(in.worn(), (Names{"Tiger", "Wise Owl", "Popcorn 2", "Lucky Rabbit"}));
}

TEST(MavEquippedCharms, aRefusalBringsBackWhatTheServerHas) {
  Wearer in({"SetActiveTotems 2 error:11"}, {{"tiger", 1}});
  in.charm("Tiger")->equip();
  // The change shows before the server has answered. worn() then waits for the refusal, after
  // which the slots are read from the server again.
  EXPECT_TRUE(in.charm("Tiger")->fEquipped());
  EXPECT_EQ(in.worn(), (Names{"Popcorn 2", "Lucky Rabbit", "Ladybug"}));
  EXPECT_FALSE(in.charm("Tiger")->fEquipped());
}

TEST(MavEquippedCharms, foodIsJoinedAndWornInStacksTheDearestFirst) {
  Wearer in({}, {{"sushi", 9}, {"sushi", 4}});
  // 9 and 4 make 13 pieces, worn as 10 and 3. The 3 came later and so stand in front. With the bar
  // full, the popcorn finds no slot.
  EXPECT_EQ(in.worn(), (Names{"Sushi 3", "Sushi 10", "Lucky Rabbit", "Ladybug"}));
}

TEST(MavEquippedCharms, aRefusedSplitKeepsTheStackAndLetsOtherFoodIn) {
  Wearer in({"GroupCharms 1 error:11"}, {{"sushi", 13}});
  // Without its split the sushi can't be worn. It is noted as a failure, and the popcorn gets the
  // slot.
  EXPECT_EQ(in.worn(), (Names{"Popcorn 2", "Lucky Rabbit", "Ladybug"}));
  EXPECT_EQ(in.charm("Sushi")->stackcharm(), 13);
}

TEST(MavPendingCharmPayouts, charmsPayASecondApartOnceTheGameSaysSo) {
  Wearer in;
  // Otherwise the popcorn would be put on again as soon as its slot is free.
  in.me()->changeSettings(nullptr).fAutoEquipFood(false).finish();
  in.settle();
  in.charm("Popcorn")->unequip();
  in.settle();
  in.bet(4);
  // The rabbit starts at 90 and gains 2 with each bet: 90 + 4 * 2 = 98. The fifth bet fills it.
  EXPECT_EQ(in.charm("Lucky Rabbit")->percentFull(), 98);
  // Pays what the first four bets have earned, so that the balance read next is a fixed starting
  // point.
  in.betAndPay(0);
  double coinBefore = in.me()->coinBalance();

  // This bet brings the rabbit's last payout, and the ladybug's at 50 %.
  in.bet(2);
  in.pass(5000);
  // Even after five seconds nothing is paid without the command; only the two bets are missing.
  EXPECT_EQ(in.me()->coinBalance(), coinBefore - 2);
  in.payouts->command_doCharmPayouts();
  in.pass(900);
  // After 900 ms just the first payout of 5300 is booked. The second follows at 1000 ms and adds
  // 3200, which makes 8500.
  EXPECT_EQ(in.me()->coinBalance(), coinBefore - 2 + 5300);
  EXPECT_TRUE(in.charm("Lucky Rabbit")->fReadyToCrack());
  in.pass(200);
  EXPECT_EQ(in.me()->coinBalance(), coinBefore - 2 + 8500);
  in.expectBalancesAgree();
}

TEST(Charm, foodThatIsUsedUpIsSoldAndARefusedSaleLeavesIt) {
  Wearer in({"SellItems 1 error:8"});
  Ref<Charm> food = in.charm("Popcorn");
  in.betAndPay(10);
  EXPECT_EQ(food->stackcharm(), 1);
  in.betAndPay(10);
  in.pass(1500), in.settle();
  // The twenty bets have used up both pieces, but the first sale is refused, so the same Charm
  // object stays in the cache.
  EXPECT_FALSE(food->fDiscarded());
  EXPECT_EQ(in.charm("Popcorn"), food);

  // The second call comes while the first sale is under way and must not sell again.
  food->discard(), food->discard();
  EXPECT_EQ(in.worn(), (Names{"Lucky Rabbit", "Ladybug"}));
  EXPECT_FALSE(in.charm("Popcorn"));
  in.expectBalancesAgree();
}

TEST(MavReviveCharm, gemsAndBonusesAreBookedOnceWhateverThePlayerDoes) {
  Wearer in({"ManageTotem 2 error:11"});
  Ref<Charm> rabbit = in.charm("Lucky Rabbit");
  in.betAndPay(5);
  // The slots hold popcorn, rabbit and ladybug, so index 1 is the rabbit.
  MavCharmEq* slot = in.slots->rgmavCharmEq()->getAt(1);
  slot->command_doCrackBonus(), slot->command_doCrackBonus();
  in.settle();
  in.expectBalancesAgree();

  auto mav = make<MavReviveCharm>(in.owner, rabbit, false);
  const Revive revive = mav->rgrevive().at(0);
  mav->doRevive(revive);
  in.settle();
  // The refused revival leaves an error text, and the charm can still be revived, so the next
  // attempt is allowed.
  EXPECT_TRUE(mav->stError() && rabbit->fReadyToRevive());

  int64_t coinsBefore = in.player().coins();
  // The second call finds the revival in progress and returns. The Mav is disposed before the
  // answer comes, yet the charm must still be revived and 5 of the 10 gems be taken just once.
  mav->doRevive(revive), mav->doRevive(revive);
  mav->dispose();
  in.settle();
  EXPECT_EQ(in.player().gems(), 5);
  EXPECT_EQ(in.player().coins(), coinsBefore + 21'200);
  EXPECT_EQ(rabbit->percentFull(), 0);
  EXPECT_TRUE(rabbit->fEquipped() && !rabbit->fReadyToRevive());
  in.expectBalancesAgree();
}

TEST(Charm, whatWasDoneWithoutAnAnswerIsFoundOut) {
  Wearer in({"ManageTotem 1 skip", "ManageTotem 2 skip", "SellItems 1 skip"});
  Ref<Charm> rabbit = in.charm("Lucky Rabbit");
  auto findOut = [&] {
    // The answer to this request shows that the one before it was lost.
    Pcache::refreshMe(nullptr);
    in.settle();
    EXPECT_TRUE(in.log.took("Tag mismatch"));
    in.pass(2000);
    in.expectBalancesAgree();
  };
  in.betAndPay(5);
  rabbit->doCrackBonus();
  // Both sides get the same 70 coins, so the balance also moves for a reason other than the bonus.
  in.player().earn(70), in.me()->adjustCoinBalance("Other coins move meanwhile", 70);
  findOut();
  ASSERT_TRUE(rabbit->fReadyToRevive());

  auto mav = make<MavReviveCharm>(in.owner, rabbit, true);
  mav->doRevive(mav->rgrevive().at(0));
  findOut();
  EXPECT_TRUE(!mav->stError() && rabbit->percentFull() == 0 && in.me()->gemBalance() == 5);

  // The revived rabbit starts at 0, and 50 bets of 2 % each fill it again.
  in.betAndPay(50);
  rabbit->doCrackBonus();
  in.settle();
  rabbit->discard();
  findOut();
  EXPECT_TRUE(rabbit->fDiscarded());
}

TEST(CacheDailyspecial, isKeptForAnHour) {
  testing::SignedIn in({}, {"special=3:20:0"});
  Dailyspecial special;
  testing::Calls got([&](const Dailyspecial& today) { special = today; });
  auto ask = [&] { CacheDailyspecial::instance()->getSpecials(in.owner, got), in.settle(); };
  ask();
  // The second request still yields the 20 from before this change. Only one millisecond past the
  // hour is the new special fetched.
  in.servers.world.set("special=6:1:42");
  ask();
  EXPECT_EQ(special.percentCharmPayoutBoost, 20);
  in.frames.next(3'600'001);
  ask();
  EXPECT_EQ(special.percentCharmPayoutBoost, 0);
  EXPECT_EQ(special.slotGameIdWithBonusSpins, 42);
}

}  // namespace charmsTest_cpp

}  // namespace app
