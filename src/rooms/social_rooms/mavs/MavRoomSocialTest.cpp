#include "rooms/social_rooms/mavs/MavRoomSocial.h"

#include <gtest/gtest.h>

#include "rooms/social_rooms/mavs/MavSocialControls.h"
#include "server/server_objects/actionitem_interface/CacheActionitem.h"
#include "testing/SignedIn.h"

namespace rooms {

namespace mavRoomSocialTest_cpp {

TEST(MavSocialControls, BringsAMoveThatHasNoButtonToTheFront) {
  testing::SignedIn in;
  auto mavAll = make<MavSocialControls>(in.owner.get(), false, false),
       mav = make<MavSocialControls>(in.owner.get(), true, true);
  in.settle();
  ASSERT_EQ(mavAll->rgmavActionitem()->length(), 12);
  auto perform = [&](int32_t nDance) {
    CacheActionitem::instance()->rgactionitemDancemoveRecent->unshift(
        mavAll->rgmavActionitem()->getAt(nDance - 1)->actionitem);
    std::string st;
    for (MavActionitem* each : *mav->rgmavActionitem()) st += each->actionitem->def->urlDatabase.back();
    return st;
  };
  EXPECT_EQ(perform(3), "1234");
  EXPECT_EQ(perform(7), "7123");
  EXPECT_EQ(perform(9), "9712");
}

}  // namespace mavRoomSocialTest_cpp

}  // namespace rooms
