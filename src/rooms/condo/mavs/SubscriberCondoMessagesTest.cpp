#include "app/place_navigation/model/KplaceCorvella.h"
#include "rooms/condo/mavs/SubscriberCondoMessages.h"

#include <gtest/gtest.h>

#include "app/room_interface/PlaceController.h"
#include "app/room_interface/mavs/MavRoom.h"
#include "server/gameserver/messages/MessageFrame.h"
#include "server/gameserver/messages/Tag.h"
#include "standin/charms/Charms.h"
#include "standin/places/Places.h"
#include "standin/rooms/Guests.h"
#include "testing/SignedIn.h"
#include "testing/WaitUntil.h"

namespace rooms {

namespace subscriberCondoMessagesTest_cpp {

// The signed-in player in his own suite, with another person whose pushes are recorded.
struct Together : testing::SignedIn {
  Together() {
    PlaceController::init(owner);
    PlaceController::instance()->goToIntialPlace(KplaceCorvella::Casino);
    arrive();
    PlaceController::switchPlace(KplaceCorvella::Condo);
    arrive();
    mavRoom = make<MavRoom>(owner.get(), PlaceController::instance()->roomCurrent());
    messages = make<SubscriberCondoMessages>(owner.get(), mavRoom.get(),
                                             SubscriberCondoMessages::Throw{this, &Together::onThrow});
    other.enter(*player().room());
    // Installed after both players have entered, so that nothing sent during the setup is
    // recorded. The old function is kept, since `onSend` passes each frame on to it.
    sendReally = std::exchange(servers.world.functionSend, {this, &Together::onSend});
  }
  // The installed callback points to this object, so it has to be removed before the object is
  // gone.
  ~Together() { servers.world.functionSend = sendReally; }

  void arrive() {
    settle();
    // Each poll advances one frame, then looks whether the room is connected.
    EXPECT_TRUE(
        testing::waitUntil([&] { return frames.next(1), PlaceController::instance()->roomCurrent()->fConnected(); }));
  }
  void onThrow(int32_t useridFrom, const std::string& url) { thrown.push_back(text(useridFrom, " ", url)); }
  void onSend(int32_t userid, Ksocket ksocket, const std::string& frame) {
    FrameSplitter splitter;
    splitter.add(frame);
    // One frame may hold several messages, so it is split first. Frames for anybody but `other`
    // skip the loop and are only forwarded.
    for (std::string_view one; userid == other.userid && splitter.next(one);) {
      if (Message msg = readFrame(one); msg.getTag() == MsgTag::kTagMessageEcho)
        echoed.push_back(msg.getString(Tag::kTagText));
    }
    sendReally(userid, ksocket, frame);
  }
  void hear(const standin::Player& sender, std::string_view st, std::string_view url = {}) {
    player().push(standin::echo(sender, st, url), Ksocket::Town);
    settle(), settle();
  }
  MavSeat* seat(int32_t slot) const { return mavRoom->rgmavSeat()->getAt(slot); }

  standin::Player& other = servers.world.player(1002);
  Ref<MavRoom> mavRoom;
  Ref<SubscriberCondoMessages> messages;
  Callback<void(int32_t, Ksocket, const std::string&)> sendReally;
  std::vector<std::string> thrown, echoed;
};

}  // namespace subscriberCondoMessagesTest_cpp

// Each case names the text, the seat that the player takes and whether he must lose it. Any
// character may separate word and number, so "releaseSlot_3" works, and "releaseSlot x" means seat
// 0 for want of digits. The number 99999999999 is clamped to 1000000 and -1 stays as it is;
// neither is a seat, so nothing happens.
TEST(SubscriberCondoMessages, givesUpOnlyTheOwnSeatThatAnotherAsksFor) {
  subscriberCondoMessagesTest_cpp::Together in;
  const std::tuple<std::string_view, int32_t, bool> cases[] = {
      {"releaseSlot 3", 3, true},
      {"releaseSlot_3", 3, true},
      {"releaseSlot x", 0, true},
      {"releaseSlot 2", 3, false},
      {"emote", 3, false},
      {"releaseSlot -1", 0, false},
      {"releaseSlot 99999999999", 0, false},
      {"disableSlot 3", 3, true},
  };
  for (auto [st, slot, fReleased] : cases) {
    in.seat(slot)->take();
    // The same text from the player himself must change nothing.
    in.hear(in.player(), st);
    EXPECT_EQ(in.seat(slot)->userid(), 1001) << st;
    in.hear(in.other, st);
    EXPECT_EQ(in.seat(slot)->fAvailable(), fReleased) << st;
    // Frees the seat for the next case, which takes one again.
    if (!fReleased) in.seat(slot)->vacate();
  }

  // The last case has closed seat 3. Being closed doesn't keep the player from taking it here; it
  // is the status request that makes him give it up.
  EXPECT_FALSE(in.messages->isEnabled(3));
  in.seat(3)->take();
  in.messages->requestSlotStatus();
  in.settle(), in.settle();
  EXPECT_TRUE(in.seat(3)->fAvailable());
  in.hear(in.other, "enableSlot 3");
  EXPECT_TRUE(in.messages->isEnabled(3));
}

TEST(SubscriberCondoMessages, tellsTheOthersOfSeatsAndGifts) {
  subscriberCondoMessagesTest_cpp::Together in;
  // Seat 2 must belong to the other player, since `releaseSlot` sends no echo for the player's own
  // seat.
  standin::takeSeat(in.other, 2);
  in.settle();
  EXPECT_EQ(in.seat(2)->userid(), 1002);
  in.messages->releaseSlot(2);
  in.messages->disableSlot(4);

  // Players who were given the item themselves hear of it by a push, all others by the echo.
  const standin::ItemRow& rose = *standin::findRow(standin::kItemidRose);
  // In the first round only the player gets the push, so 1002 learns of the rose by an echo. In
  // the second he has been given it himself and gets none. This is why one "throwAll" is expected,
  // but two roses.
  for (bool fOtherToo : {false, true}) {
    if (fOtherToo) in.other.give(rose.itemid, 1001);
    in.player().push(standin::giveCharms(standin::GiftKind::RoomGiftOpened, in.player(), in.player(), rose, {3}));
    in.settle(), in.settle();
  }
  // A gift thrown by 1002 flies here but isn't echoed back, so `echoed` doesn't grow.
  in.hear(in.other, "throwAll", "i/zv/totems/pizza");
  EXPECT_EQ(in.echoed, (std::vector<std::string>{"releaseSlot 2", "disableSlot 4", "throwAll"}));
  EXPECT_EQ(in.thrown, (std::vector<std::string>{"1001 " + rose.url, "1001 " + rose.url, "1002 i/zv/totems/pizza"}));
}

}  // namespace rooms
