#include "server/server_objects/player_interface/Pcache.h"

#include <gtest/gtest.h>

#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/coin_syncing/HelperCoinSyncDebugger.h"
#include "server/server_objects/loyalty_rewards/CacheLoyaltyRewards.h"
#include "server/server_objects/player_interface/BuilderChangePlayerSettings.h"
#include "server/server_objects/player_interface/Kemailnotify.h"
#include "server/server_objects/player_interface/Kreportuser.h"
#include "server/server_objects/player_interface/KsortPlayer.h"
#include "standin/players/Profile.h"
#include "standin/players/Residents.h"
#include "testing/SignedIn.h"

namespace server {

namespace pcacheTest_cpp {

using testing::Calls;
using testing::SignedIn;
namespace residents = standin::residents;

std::vector<Ref<PlayerFull>> fetch(SignedIn& in, const std::vector<int32_t>& rguserid) {
  std::vector<Ref<PlayerFull>> rgplayer;
  Calls got([&](const std::vector<Ref<PlayerFull>>& rgplayerGot) { rgplayer = rgplayerGot; });
  Pcache::getPlayersFull(in.owner, rguserid, got);
  // The answer mustn't come within the call, even if all players are cached.
  EXPECT_TRUE(rgplayer.empty());
  in.settle();
  EXPECT_EQ(rgplayer.size(), rguserid.size());
  return rgplayer;
}

// Changes a setting, and returns the error or "ok".
template <class Change>
std::string change(SignedIn& in, Change change) {
  // Stays if the callback never comes, so that silence can't pass for "ok".
  std::string st = "never told";
  Calls told([&](const FString& stError) { st = stError ? stError.toString() : "ok"; });
  BuilderChangePlayerSettings builder = in.me()->changeSettings(in.owner, told);
  change(builder);
  builder.finish();
  in.settle();
  return st;
}

TEST(Pcache, theCounterSlidesAndOpensFloorsThatStayOpen) {
  SignedIn in;
  PlayerMe* me = in.me();
  EXPECT_EQ(me->name(), "You (Guest001)");
  EXPECT_EQ(me->hotelfloorMax()->dbvalue, 5);
  EXPECT_EQ(me->pctToNextLevel(), 0.25);
  in.expectBalancesAgree();

  // The display slides from 1,000,000 to 6,000,000 within 1000 ms, while the real balance changes
  // at once.
  me->adjustCoinBalance("Win", 5'000'000, 1000);
  me->adjustGemBalance(-3, 1000);
  EXPECT_EQ(me->coinBalanceDisplay(), 1'000'000);
  // After 50 ms about 1,250,000 are displayed, too few for the next floor.
  in.frames.pass(50);
  EXPECT_EQ(me->hotelfloorMax()->dbvalue, 5);
  in.frames.pass(450);
  // Half of the time has passed, so half of the 5,000,000 is displayed.
  EXPECT_NEAR(me->coinBalanceDisplay(), 3'500'000, 100'000);
  EXPECT_EQ(me->hotelfloorMax()->dbvalue, 7) << "the real balance decides";
  in.frames.pass(600);
  EXPECT_EQ(me->coinBalanceDisplay(), 6'000'000);
  EXPECT_EQ(me->gemBalanceDisplay(), 97);

  // The displayed balance is still above the next floor's price when the real one has fallen below it.
  me->adjustCoinBalance("Win", 90'000'000, 0);
  // The real balance is now 6,000,000 + 90,000,000 - 95,999,000 = 1,000, far below what the
  // display passes on its way down.
  me->adjustCoinBalance("Loss", -95'999'000, 1000);
  in.frames.pass(1100);
  EXPECT_EQ(me->hotelfloorMax()->dbvalue, 7);
}

TEST(Pcache, playersComeInThePlacesOfTheirIds) {
  SignedIn in({"CharacterDetails 3 error:1"});
  // 99 is unknown, 101 comes twice and 1001 is the signed-in player. Each still gets his own
  // place, and equal ids share one record.
  auto rgplayer = fetch(in, {101, 99, 110, 101, 1001});
  EXPECT_EQ(rgplayer[0]->name(), "Amelia");
  EXPECT_FALSE(rgplayer[1]);
  EXPECT_EQ(rgplayer[2]->name(), "Guest711");
  EXPECT_EQ(rgplayer[3], rgplayer[0]);
  EXPECT_EQ(rgplayer[4], in.me());
  EXPECT_EQ(fetch(in, {110})[0], rgplayer[2]) << "without a request, or the third would come too early";

  auto owner = make<testing::Owner>();
  Calls never([] { FAIL(); });
  // 101 is still held, so it needs no request, and 102 makes the second one. Once the owner is
  // disposed of, neither may call back.
  Pcache::getPlayer(owner, 101, never);
  Pcache::getPlayer(owner, 102, never);
  owner->dispose();
  // This is the third request, which is refused; a refusal gives null like an unknown player.
  EXPECT_FALSE(fetch(in, {103})[0]);

  Weak<PlayerFull> amelia = rgplayer[0];
  // The test held the last references. The cache mustn't keep records alive by itself.
  rgplayer.clear();
  EXPECT_FALSE(amelia.get());
}

TEST(Pcache, whoHidesIsOnlineOnlyInTheRoomAndListsSort) {
  SignedIn in;
  auto rgplayer = fetch(in, {residents::kHidden, 107, 106, 104, 101});
  auto sorted = [&](const KsortPlayer* ksort) {
    auto list = make<MvectorPlayer>(true, std::vector<Ref<Player>>(rgplayer.begin(), rgplayer.end()));
    list->sort(ksort->functionCompare);
    std::string st;
    for (Player* player : *list) st += player->name()[0];
    return st;
  };
  EXPECT_EQ(sorted(KsortPlayer::Alphabetical), "ADFGH");
  // The two level orders mirror each other exactly. Players of equal level would stand in the
  // order of their names in both.
  EXPECT_EQ(sorted(KsortPlayer::LevelLowToHigh), "GDAFH");
  EXPECT_EQ(sorted(KsortPlayer::LevelHighToLow), "HFADG");
  EXPECT_EQ(sorted(KsortPlayer::OnlineDate), "ADGFH");

  PlayerFull* hidden = rgplayer[0];
  EXPECT_FALSE(hidden->fOnline());
  // Sharing a room shows that he is there, whatever he hides, and while he is online there is no
  // date.
  hidden->fInSameRoom_OnlyRoomplayersToCall(true);
  EXPECT_TRUE(hidden->fOnline());
  EXPECT_FALSE(hidden->dateLastLoggedOff());
  // The date is in the servers' time, as for all friends. The device's clock may be hours off.
  Date dateServer{Date::now().milliseconds + 5 * 3'600'000};
  Systeminfo::instance()->setDateFromServer(dateServer);
  // Leaving stamps the date from the servers' clock, set five hours ahead of the device's, so a
  // date from the wrong clock would differ.
  hidden->fInSameRoom_OnlyRoomplayersToCall(false);
  EXPECT_FALSE(hidden->fOnline());
  EXPECT_EQ(hidden->dateLastLoggedOff(), dateServer);
}

TEST(Pcache, namesLoseTheirMarks) {
  // The last three names stay whole: "Nick" has a capital, in "n a!b" the first word ends before
  // the "!", and the empty name has nothing to cut.
  for (auto [name, shown] : {std::pair("!mod!Lumo7", "Lumo7"),
                             {"Lumo7!extra!", "Lumo7"},
                             {"nick!Lumo7", "Lumo7"},
                             {"Nick!Lumo7", "Nick!Lumo7"},
                             {"n a!b", "n a!b"},
                             {"", ""}}) {
    EXPECT_EQ(Pcache::formatPlayerName(name, 5, true, true), shown);
  }
  testing::EnglishTexts texts;
  // At least five code units are cut. That leaves "47" of the first name and nothing of the
  // second, which is shorter than five.
  EXPECT_EQ(Pcache::formatPlayerName("Guest47", 5, true, false), "Guest47");
  EXPECT_EQ(Pcache::formatPlayerName("Gue", 5, true, false), "Guest");
}

TEST(PlayerSettings, namesCostGemsAfterTheFirstAndNothingPaidIsLost) {
  SignedIn in({}, {"gems=45"});
  auto rename = [&](const char* name) { return change(in, [&](auto& to) { to.name(name); }); };
  EXPECT_EQ(rename("Ada"), "ok");
  EXPECT_EQ(in.me()->gemBalance(), 45);
  // The first name was free. This refusal and the next mustn't cost anything either, as the
  // balance of 5 below shows.
  EXPECT_EQ(rename("amelia"), "Sorry, the name amelia is taken. Please choose another.");
  EXPECT_EQ(rename("a badword"), "Sorry, the name a badword is not allowed. Please choose another.");

  auto dialog = make<testing::Owner>();
  // Name and icon cost 40 gems together, which leaves 5 of the 45.
  in.me()->changeSettings(dialog).name("Grace").kiconName(KiconName::Crown).finish();
  // The dialog closes before the answers are in. The changes must still be made and paid for.
  dialog->dispose();
  in.settle();
  EXPECT_EQ(in.me()->nameForSorting(), "grace");
  EXPECT_EQ(in.me()->gemBalance(), 5);
  in.expectBalancesAgree();
  EXPECT_EQ(rename("Ada"), "You don't have enough Gems to change your name.");

  // The record is loaded afresh, so the name and icon must have reached the server.
  in.restart();
  EXPECT_EQ(in.me()->name(), "Grace");
  EXPECT_EQ(in.me()->kiconName(), KiconName::Crown);
}

TEST(PlayerSettings, showWhatTheServerHasAfterARefusalOrALostAnswer) {
  SignedIn in({"SetUserRights 1 error:1", "ChangeName 2 skip"}, {"gems=45"});
  EXPECT_NE(change(in, [](auto& to) { to.kaccessProfile(Kaccess::None); }), "ok");
  // The refused value mustn't stay in the record.
  EXPECT_EQ(in.me()->kaccessProfile(), Kaccess::Everybody);

  EXPECT_EQ(change(in, [](auto& to) { to.name("Ada"); }), "ok");
  in.me()->changeSettings(in.owner).name("Grace").finish();
  // The second name change gets no answer. This request brings the next one, which doesn't fit
  // what the client waits for and is logged as a mismatch.
  Pcache::getPlayerFull(in.owner, 101, nullptr);
  in.settle();
  in.log.took("Tag mismatch");
  // The server did change the name although its answer was lost: 45 - 20 = 25 gems.
  EXPECT_EQ(std::pair(in.me()->name(), in.me()->gemBalance()), std::pair(std::string("Grace"), 25));
}

TEST(PlayerSettings, allComeBackAtTheNextSignIn) {
  SignedIn in;
  // A change without any setting must call back too.
  EXPECT_EQ(change(in, [](auto&) {}), "ok");
  // Only the floor is refused, for want of coins. The checks below show that the other settings of
  // the same change are saved all the same.
  EXPECT_EQ(
      change(in,
             [](auto& to) {
               to.kaccessProfile(Kaccess::Friends)
                   .kaccessCondo(Kaccess::None)
                   .kaccessInstantFriendInvite(Kaccess::Friends);
               to.fAutoSpinSlotMachine(true).fPublishBigSlotWins(true).fAutoEquipFood(false).fHideMaxBetWarning(true);
               to.fShowCoinTotalInProfile(true).fHideOnlineStatusFromFriends(true).stDescription("Hello").colorProfile(
                   7);
               to.countryUserPicked(Country::countryFromCodeInt(250)).setEmailNotify(Kemailnotify::InboxMessage, true);
               to.hotelfloor(Hotelfloor::fromDbvalue(6)).dbvalueKpartyset(5);
             }),
      "You need more Coins to move to this floor.");
  EXPECT_EQ(change(in, [](auto& to) { to.hotelfloor(Hotelfloor::fromDbvalue(5)); }), "ok");
  // The first pass checks the record as changed here, the second the one loaded after a new
  // sign-in.
  for (int run = 0; run < 2; ++run, in.restart()) {
    PlayerMe* me = in.me();
    EXPECT_TRUE(me->kaccessProfile() == Kaccess::Friends && me->kaccessCondo() == Kaccess::None);
    EXPECT_EQ(me->kaccessInstantFriendInvite(), Kaccess::Friends);
    EXPECT_TRUE(me->fAutoSpinSlotMachine() && me->fPublishBigSlotWins() && !me->fAutoEquipFood() &&
                me->fHideMaxBetWarning());
    // Hiding applies to friends; to himself the player stays online.
    EXPECT_TRUE(me->fShowCoinTotalInProfile() && me->fHideOnlineStatus() && me->fOnline());
    // The three values are joined into one text: "Hello", 7 and 250.
    EXPECT_EQ(text(me->stDescription(), me->colorProfile(), me->countryUserPicked()->countrycodeInt), "Hello7250");
    EXPECT_TRUE(me->getEmailNotify(Kemailnotify::InboxMessage) && !me->getEmailNotify(Kemailnotify::Gift));
    EXPECT_EQ(me->hotelfloorCurrent()->name.toString(), "Executive Suite");
    EXPECT_EQ(me->dbvalueKpartyset(), 5);
  }
}

TEST(CachePlayerBlocking, blocksAndReportsReachRecordsAndServer) {
  SignedIn in({"GetBlocks 1 error:1"});
  in.pass(5000), in.settle();  // it asks again
  auto rgplayer = fetch(in, {residents::kBlocking, 115, 116});
  // `fBlocked` is true whichever of the two blocks the other.
  EXPECT_TRUE(rgplayer[0]->fBlockingMe() && rgplayer[0]->fBlocked() && !rgplayer[0]->fBlockedByMe());
  rgplayer[0]->block();
  rgplayer[1]->block();
  // Takes back only the player's own block. The other one still blocks him, so `fBlocked` stays
  // true below.
  rgplayer[0]->unblock();
  Kserror kserror = Kserror::Unknown;
  Calls reported([&](Kserror result) { kserror = result; });
  // A report also blocks: 116 is never blocked directly, but is in the server's list afterwards.
  rgplayer[2]->sendReport(in.owner, Kreportuser::FoulLanguage, "", reported);
  in.settle();
  EXPECT_EQ(kserror, Kserror::Success);
  EXPECT_TRUE(rgplayer[0]->fBlocked() && rgplayer[1]->fBlocked() && rgplayer[2]->fBlockedByMe());
  EXPECT_EQ(in.player().state<standin::Profile>().useridsBlocked, std::set({115, 116}));
  rgplayer[1]->forceDisconnect();
  EXPECT_TRUE(in.log.took("Must be a moderator"));

  in.restart();
  EXPECT_TRUE(fetch(in, {115})[0]->fBlockedByMe());
}

TEST(HelperCoinSyncDebugger, reportsOnlyWhatStaysApart) {
  SignedIn in;
  HelperCoinSyncDebugger::init();
  in.me()->adjustCoinBalance("Win", 250);
  in.pass(119'000);
  // The server catches up after 119 seconds, just in time, so this difference is never reported.
  in.player().earn(250);
  in.settle();
  in.me()->adjustCoinBalance("Bet", -50);
  in.pass(119'000);
  EXPECT_FALSE(in.servers.reported("The client counts"));
  // Now the bet has been missing on the server for 120 seconds. The client counts 1,000,000 + 250
  // - 50 = 1,000,200, the server 1,000,250.
  in.pass(1000);
  in.settle();
  EXPECT_TRUE(in.servers.reported("instead of 1000250, after:\nBet Client[1000250-50 = 1000200] Server[1000250]"));
}

TEST(Ledger, bringsCoinsAlsoOnASlowConnection) {
  SignedIn in;
  // Each answer takes 3000 ms, so the second refresh starts while the first is still under way.
  // The 250 coins must arrive, and be counted once.
  in.servers.standin->faults.add("MyDetails late:3000");
  in.player().earn(250);
  Pcache::refreshMe();
  in.pass(1200);
  Pcache::refreshMe();  // on its way at the same time
  in.pass(20'000);
  in.expectBalancesAgree();
}

TEST(CacheLoyaltyRewards, oneListFollowsTheFloors) {
  SignedIn in({"LoyaltyRewards 2 error:1"});
  MvectorLoyalty_RO* rgloyalty = nullptr;
  Calls got([&](MvectorLoyalty_RO* list) { rgloyalty = list; });
  auto dailySpin = [&] {
    CacheLoyaltyRewards::instance()->requestLoyaltyRewards(in.owner, true, got);
    in.settle();
    return Loyalty::getByKloyalty(rgloyalty, Kloyalty::DailySpin);
  };
  Ref<Loyalty> loyalty = dailySpin();
  EXPECT_EQ(loyalty->value(), Hotelfloor::fromDbvalue(3)->loyalty->value());
  in.player().earn(9'000'000);
  // This second request is refused, so the value from the first must remain.
  EXPECT_EQ(dailySpin()->value(), 1.5) << "a refusal empties nothing";
  // The third request succeeds and updates the same object, so whoever holds the old reference
  // sees the new value.
  EXPECT_EQ(dailySpin(), loyalty);
  EXPECT_EQ(loyalty->value(), 2);
  // The closing bracket is missing; the result is null.
  EXPECT_FALSE(Loyalty::createFromString("dailyspin(50"));
}

}  // namespace pcacheTest_cpp

}  // namespace server
