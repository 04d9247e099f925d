#include "app/room_interface/PlaceController.h"

#include <gtest/gtest.h>

#include "app/place_navigation/model/KgameCorvella.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "app/room_interface/mavs/MavRoom.h"
#include "server/chat/Chatman.h"
#include "server/gameserver/messages/Tag.h"
#include "standin/places/Places.h"
#include "standin/players/Profile.h"
#include "standin/players/Residents.h"
#include "testing/SignedIn.h"
#include "testing/WaitUntil.h"

namespace app {

namespace placeControllerTest_cpp {

using Places = KplaceCorvella;
using Slots = KgameCorvella::Slots;
namespace residents = standin::residents;

// A signed-in player in the lobby.
struct Visit : testing::SignedIn {
  explicit Visit(const std::vector<std::string>& rgfault = {}, const std::vector<std::string>& rgsetting = {})
      : SignedIn(rgfault, rgsetting) {
    GameServer::instance().serverSwitched.add(&Pcache::updateServeridForMe);
    PlaceController::init(owner);
    PlaceController::instance()->goToIntialPlace(Places::Casino);
    arrive();
  }

  Room* room() const { return PlaceController::instance()->roomCurrent(); }
  void onConnected() { ++cconnected; }
  void go(const DefPlace* defPlace, int32_t useridOwner = 0, const DefGame* defGame = nullptr) {
    PlaceController::switchPlace(defPlace, defGame, defGame ? defGame->buildGameconfigDefault().get() : nullptr,
                                 useridOwner, {}, 0, 0, {this, &Visit::onConnected});
  }
  void play(const DefGame* defGame) { go(defGame->defPlace, 0, defGame); }
  template <class F>
  void until(F fDone) {
    ASSERT_TRUE(testing::waitUntil([&] { return frames.next(1), fDone(); }));
  }
  void arrive() {
    settle();
    until([&] { return room()->fConnected(); });
    settle();
    EXPECT_EQ(player().room()->place, room()->defPlace->url);
  }

  int cconnected = 0;
};

}  // namespace placeControllerTest_cpp

TEST(PlaceController, entersEveryPlace) {
  using namespace placeControllerTest_cpp;
  Visit visit({}, {"member=on"});
  for (const DefPlace* defPlace : Places::rgdefAll()) {
    SCOPED_TRACE(defPlace->url);
    KgameCorvella::Blackjack::fBlackjack2(defPlace->url.starts_with("blackjack2"));
    const DefGame* defGame = nullptr;
    for (const DefGame& row : DefGame::rows()) {
      if (!defGame && row.defPlace == defPlace) defGame = row;
    }
    const DefPlace* defPlaceBefore = visit.room()->defPlace;
    visit.go(defPlace, 0, defGame);
    visit.arrive();
    EXPECT_EQ(visit.room()->defPlace, defPlace);
    EXPECT_EQ(PlaceController::instance()->defPlacePrevious(), defPlaceBefore);
  }
  EXPECT_EQ(visit.cconnected, std::ssize(Places::rgdefAll()));
}

TEST(PlaceController, fromMachineToMachineThePlayerStaysInTheRoomAndIsRefundedWhenHeLeaves) {
  using namespace placeControllerTest_cpp;
  Visit visit;
  visit.play(Slots::CatParty);
  visit.arrive();
  double coins = visit.me()->coinBalance();
  visit.player().state<standin::CoinAccounts>().coinsRefund = 700;
  Ref<Room> roomOld = visit.room();
  visit.play(Slots::DinoDig);
  visit.arrive();
  EXPECT_TRUE(roomOld->fDisposed());
  EXPECT_EQ(visit.room()->defGame, Slots::DinoDig);
  EXPECT_EQ(visit.player().requestRoom().getChildByTag(Tag::kTagDetails).getInteger(Tag::kDBGameID),
            Slots::CatParty.gameid);
  EXPECT_EQ(PlaceController::instance()->defPlacePrevious(), Places::Casino);
  EXPECT_EQ(visit.me()->coinBalance(), coins);

  visit.go(Places::Casino);
  visit.arrive();
  EXPECT_EQ(visit.me()->coinBalance(), coins + 700);
  visit.expectBalancesAgree();
}

// Each case starts the second switch after so many frames: while the first waits, asks, moves to the other server or
// completes.
TEST(PlaceController, theLastSwitchCountsWheneverItComes) {
  using namespace placeControllerTest_cpp;
  Visit visit;
  for (int cframe = 0; cframe < 14; ++cframe) {
    SCOPED_TRACE(cframe);
    visit.go(Places::Condo, residents::kOtherServer);
    for (int i = 0; i < cframe; ++i) platform::handOverFinished(2), visit.frames.next();
    int cconnected = visit.cconnected;
    visit.go(Places::Clubs::Poolside);
    visit.until([&] {
      return visit.room()->defPlace == Places::Clubs::Poolside && visit.cconnected > cconnected &&
             visit.room()->fConnected();
    });
    visit.arrive();
    EXPECT_EQ(visit.me()->serverid(), 1);
    visit.go(Places::Casino);
    visit.arrive();
  }
  EXPECT_EQ(visit.dialogs.count(), 0);
}

TEST(PlaceController, visitsASuiteOnAnotherServerAndComesBack) {
  using namespace placeControllerTest_cpp;
  Visit visit;
  visit.go(Places::Condo, residents::kOtherServer);
  visit.arrive();
  EXPECT_EQ(visit.me()->serverid(), 2);
  auto mav = make<MavRoom>(visit.owner, visit.room());
  visit.settle();
  EXPECT_EQ(mav->playerRoomOwner()->userid(), residents::kOtherServer);
  visit.go(Places::Casino);
  visit.arrive();
  EXPECT_EQ(visit.me()->serverid(), 1);
  EXPECT_EQ(visit.cconnected, 2);
}

TEST(PlaceController, whoIsNotLetInIsToldSoAndTakenToTheLobby) {
  using namespace placeControllerTest_cpp;
  const struct {
    std::vector<std::string> rgfault;
    const DefPlace* defPlace;
    int32_t useridOwner;
    const char* stTold;
  } cases[] = {
      {{}, Places::Clubs::VipRoom, 0, "for VIP members only"},
      {{}, Places::Condo, residents::kPrivateSuite, "not allowed into"},
      {{"ChangeRoom 1 error:11"}, Places::Clubs::Poolside, 0, "full there right now: Poolside"},
      {{"ChangeRoom 1 error:999"}, Places::Clubs::Poolside, 0, "couldn't take you"},
      {{"GetSlots 2 skip"}, Places::Clubs::Poolside, 0, "couldn't take you"},
  };
  for (const auto& [rgfault, defPlace, useridOwner, stTold] : cases) {
    SCOPED_TRACE(stTold);
    Visit visit(rgfault);
    visit.go(defPlace, useridOwner);
    visit.until([&] { return visit.dialogs.count() > 0; });
    visit.arrive();
    EXPECT_EQ(visit.room()->defPlace, Places::Casino);
    EXPECT_EQ(visit.cconnected, 0);
    ASSERT_EQ(visit.dialogs.count(), 1);
    EXPECT_NE(visit.dialogs[0].stMessage.find(stTold), std::string::npos) << visit.dialogs[0].stMessage;
    visit.log.took("Tag mismatch");
  }
}

// Unless that has closed meanwhile. He is told only about the place where he wanted to go.
TEST(PlaceController, whoIsNotLetInStaysInTheClubOrSuiteThatHeCameFrom) {
  using namespace placeControllerTest_cpp;
  Visit visit;
  for (const DefPlace* defPlace : {&Places::Condo, &Places::Clubs::VipRoom}) {
    visit.go(defPlace, defPlace == &Places::Condo ? residents::kFirst : 0);
    visit.arrive();
  }
  EXPECT_EQ(visit.dialogs.count(), 1);
  EXPECT_EQ(visit.room()->useridOwner, residents::kFirst);

  int32_t& access =
      visit.servers.world.player(residents::kFirst).state<standin::Profile>().rights[Kuserright::AccessCondo];
  for (const DefPlace* defPlace : {&Places::Condo, &Places::Clubs::VipRoom}) {
    access = standin::kAccessEverybody;
    visit.go(Places::Condo, residents::kFirst);
    visit.arrive();
    access = standin::kAccessNobody;
    int64_t cdialog = visit.dialogs.count();
    visit.go(defPlace, defPlace == &Places::Condo ? residents::kFirst : 0);
    visit.arrive();
    EXPECT_EQ(visit.dialogs.count(), cdialog + 1);
    EXPECT_EQ(visit.room()->defPlace, Places::Casino);
  }
}

TEST(PlaceController, aSuiteForFriendsLetsOnlyThemIn) {
  using namespace placeControllerTest_cpp;
  Visit visit;
  for (int32_t userid : {residents::kWife, residents::kFirst}) {
    visit.servers.world.player(userid).state<standin::Profile>().rights[Kuserright::AccessCondo] =
        standin::kAccessFriends;
    visit.go(Places::Condo, userid);
    visit.until([&] { return visit.room()->useridOwner == userid; });
    visit.arrive();
    EXPECT_EQ(visit.room()->defPlace, userid == residents::kFirst ? &Places::Condo : &Places::Casino);
  }
  ASSERT_EQ(visit.dialogs.count(), 1);
  EXPECT_EQ(visit.dialogs[0].stMessage, "Sorry, you are not allowed into that Suite.");
}

TEST(PlaceController, aRefusedLobbyIsTriedAgainOnlyWhenThePlayerSaysSo) {
  using namespace placeControllerTest_cpp;
  Visit visit({"ChangeRoom 1 error:1"});
  visit.go(Places::Casino);
  visit.settle();
  ASSERT_EQ(visit.dialogs.count(), 1);
  EXPECT_FALSE(visit.room()->fConnected());
  visit.dialogs[0].onOK();
  visit.arrive();
}

TEST(Room, seatsFollowTheServer) {
  using namespace placeControllerTest_cpp;
  Visit visit;
  standin::World& world = visit.servers.world;
  world.set("guests=0");
  standin::Player& other = world.simulated(residents::kGuest);
  {
    standin::World::Turn turn(world);
    other.enter(world.room(Places::Clubs::PhotoBooth.url));
    other.room()->state<standin::Seats>().rguserid = {0, other.userid, 0};
  }
  visit.go(Places::Clubs::PhotoBooth);
  visit.arrive();
  auto mav = make<MavRoom>(visit.owner, visit.room());
  std::string stResults;
  testing::Calls done([&](bool fSuccess) { stResults += fSuccess ? "+" : "-"; });
  auto seats = [&] {
    visit.settle();
    std::string st;
    for (MavSeat* seat : *mav->rgmavSeat()) st += seat->fAvailable() ? ". " : text(seat->userid(), " ");
    return st + stResults;
  };
  mav->rgmavSeat()->getAt(1)->take(done);
  mav->rgmavSeat()->getAt(0)->take(done);
  EXPECT_EQ(seats(), "1001 110 . -+");
  {
    standin::World::Turn turn(world);
    other.room()->state<standin::Seats>().rguserid.resize(9);
    standin::takeSeat(other, 8);
    standin::takeSeat(other, 2);
  }
  mav->rgmavSeat()->getAt(0)->vacate(done);
  EXPECT_EQ(seats(), ". . 110 -++");
}

TEST(MavPlayersInRoom, followsWhoComesMovesActsAndGoes) {
  using namespace placeControllerTest_cpp;
  Visit visit;
  Chatman::initInstance(visit.owner);
  auto mav = make<MavPlayersInRoom>(visit.owner);
  standin::World& world = visit.servers.world;
  standin::Player& other = world.simulated(residents::kGuest);
  auto push = [&](MsgTag msgtag, auto fill) {
    Message msg = Message::makeMessage(msgtag);
    msg.addInteger(Tag::kTagUser, other.userid);
    fill(msg);
    {
      standin::World::Turn turn(world);
      visit.player().push(msg, Ksocket::Town);
    }
    visit.settle();
  };
  visit.settle();
  Ref<MavPlayerSocial> mavMe = mav->getMavMe();
  ASSERT_TRUE(mavMe);
  EXPECT_EQ(mavMe->playerpos->roompos(), Roompos::Unplaced);

  {
    standin::World::Turn turn(world);
    other.enter(*visit.player().room());
  }
  visit.settle();
  Ref<MavPlayerSocial> mavOther = mav->getMavByUserid(other.userid);
  ASSERT_TRUE(mavOther);
  EXPECT_TRUE(mavOther->player()->fOnline());
  EXPECT_EQ(mav->getMavMe(), mavMe.get());

  push(MsgTag::kTagMessageMove, [](Message& msg) {
    for (Tag tag : {Tag::kTagStartX, Tag::kTagStartY, Tag::kTagStartZ, Tag::kTagDestY, Tag::kTagDestZ})
      msg.addShort(tag, 5);
    msg.addShort(Tag::kTagDestX, -995);
    msg.addShort(Tag::kTagDuration, 100);
  });
  visit.pass(5000);
  EXPECT_NEAR(mavOther->playerpos->a(), -495, 50);
  visit.pass(5100);
  EXPECT_EQ(mavOther->playerpos->roompos(), (Roompos{-995, 5, 5}));

  push(MsgTag::kTagMessageAFK, [](Message& msg) { msg.addBoolean(Tag::kTagStatus, true); });
  EXPECT_TRUE(mavOther->fAfk());
  push(MsgTag::kTagMessageStartAnimation, [](Message& msg) {
    msg.addInteger(Tag::kTagFacing, 90);
    msg.addBoolean(Tag::kTagCommand, false);
  });
  ASSERT_EQ(mavOther->rgmavAnim()->length(), 1);
  EXPECT_NEAR(*mavOther->rgmavAnim()->getAt(0)->radFacing, 1.5708, 1e-4);
  mavOther->rgmavAnim()->getAt(0)->command_done();
  EXPECT_EQ(mavOther->rgmavAnim()->length(), 0);

  Chatman::instance()->sendRoomChat("Hello");
  visit.settle();
  EXPECT_EQ(mavMe->rgchatmsg()->length(), 1);

  visit.go(Places::BrannockLobby);
  visit.arrive();
  EXPECT_EQ(mav->rgmavPlayerSocial()->length(), 1);
  EXPECT_TRUE(mavOther->fDisposed());
  EXPECT_FALSE(mavOther->player()->fInSameRoom());
  EXPECT_EQ(Chatman::instance()->chatlogRoom()->rgchatmsg()->length(), 0);
}

}  // namespace app
