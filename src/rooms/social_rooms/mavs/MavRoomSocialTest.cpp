#include "app/place_navigation/model/KplaceCorvella.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

#include <gtest/gtest.h>

#include "app/room_interface/PlaceController.h"
#include "app/room_interface/messages/SreqRoom.h"
#include "rooms/social_rooms/mavs/MavSocialControls.h"
#include "rooms/social_rooms/server/SreqMoveRequest.h"
#include "server/chat/Chatman.h"
#include "server/server_objects/actionitem_interface/CacheActionitem.h"
#include "server/server_objects/actionitem_interface/SreqStartAnimation.h"
#include "standin/Answers.h"
#include "standin/players/Profile.h"
#include "testing/Calls.h"
#include "testing/SignedIn.h"
#include "testing/WaitUntil.h"

namespace rooms {

namespace mavRoomSocialTest_cpp {

TEST(MavSocialControls, bringsAMoveThatHasNoButtonToTheFront) {
  testing::SignedIn in;
  auto mavAll = make<MavSocialControls>(in.owner.get(), false, false),
       mav = make<MavSocialControls>(in.owner.get(), true, true);
  in.settle();
  ASSERT_EQ(mavAll->rgmavActionitem()->length(), 12);
  // Puts a move at the front of the recent ones, as performing it would, and returns the last
  // characters of the moves in the short row. `mavAll` already holds all twelve, so its order
  // stays and the index keeps its meaning.
  auto perform = [&](int32_t nDance) {
    CacheActionitem::instance()->rgactionitemDancemoveRecent->unshift(
        mavAll->rgmavActionitem()->getAt(nDance - 1)->actionitem);
    std::string st;
    for (MavActionitem* each : *mav->rgmavActionitem()) st += each->actionitem->def->urlDatabase.back();
    return st;
  };
  // Move 3 is already in the row, so nothing shifts. Move 7 is not: it goes to the front and 4
  // drops out. Then 9 pushes out 3 in the same way.
  EXPECT_EQ(perform(3), "1234");
  EXPECT_EQ(perform(7), "7123");
  EXPECT_EQ(perform(9), "9712");
}

TEST(MavSocialControls, callsASuiteTheGuestsOwnOnlyIfItIs) {
  testing::SignedIn in;
  EXPECT_EQ(MavSocialControls::stTitleSuite(in.me()), LS("qy.suite.yours"));
  auto& profile = in.servers.world.player(1002).state<standin::Profile>();
  // The chosen name imitates the form of a nameless guest's own name. The title must still name
  // him as the owner, because he isn't the signed-in player.
  profile.name = "You (Anna)";
  profile.fChoseName = true;
  FString stTitle;
  testing::Calls got([&](Player* player) { stTitle = MavSocialControls::stTitleSuite(player); });
  Pcache::getPlayer(in.owner, 1002, got);
  in.settle();
  EXPECT_EQ(stTitle, LS("qy.suite.whose", "You (Anna)"));
}

// Requests in another person's name stand in for his client.
TEST(MavRoomSocial, hearsWhatAnotherPersonAsksOfTheServer) {
  testing::SignedIn in({}, {"guests=0"});
  Chatman::initInstance(in.owner.get());
  PlaceController::init(in.owner.get());
  PlaceController::instance()->goToIntialPlace(KplaceCorvella::Clubs::DanceClub);
  const Ref<Room>& room = PlaceController::instance()->roomCurrent();
  // Frames are advanced one by one until the room exists and is connected; the Mav below needs
  // that room.
  ASSERT_TRUE(testing::waitUntil([&] { return in.frames.next(1), room && room->fConnected(); }));
  auto mav = make<MavRoomSocial>(in.owner.get(), room.get());

  standin::Player& other = in.servers.world.player(1002);
  auto ask = [&](MsgTag msgtag, const Message& request) {
    {
      // The turn covers the call alone and has ended before in.settle() runs.
      standin::World::Turn turn(other.world);
      standin::Call call{other.world, other, request, Message::makeMessage(msgtag), true};
      standin::Answer::find(Ksocket::Town, "dance_club", msgtag)->function(call);
    }
    in.settle();
  };
  other.enter(*in.player().room());
  ask(MsgTag::kTagMessageMoveRequest, SreqMoveRequest({-920.7, 1000.2, 2.9}).msg);
  ask(MsgTag::kTagMessageStartAnimation, SreqStartAnimation(1002, "dance_001", std::numbers::pi).msg);
  ask(MsgTag::kTagMessageSlotChange, SreqSlotChange(2, true).msg);

  MavPlayerSocial* mavOther = mav->mavPlayersInRoom->getMavByUserid(1002);
  ASSERT_TRUE(mavOther);
  // Fractions are cut off towards zero: -920.7 becomes -920, not -921, and 2.9 becomes 2.
  EXPECT_EQ(mavOther->playerpos->roompos(), (Roompos{-920, 1000, 2}));
  EXPECT_EQ(mavOther->rgmavAnim()->getAt(0)->name, "dance_001");
  EXPECT_EQ(mav->rgmavSeat()->getAt(2)->userid(), 1002);

  other.leave();
  in.settle();
  // Leaving has to undo both things: the person's Mav goes, and seat 2 is free again although he
  // never gave it up himself.
  EXPECT_FALSE(mav->mavPlayersInRoom->getMavByUserid(1002));
  EXPECT_TRUE(mav->rgmavSeat()->getAt(2)->fAvailable());
}

}  // namespace mavRoomSocialTest_cpp

}  // namespace rooms
