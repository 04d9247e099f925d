/*
 * Runs the friends list against a scripted server, for the signed-in player and for somebody else:
 * a failed load and its repetition, three sort orders, and a removal.
 */
#include "app/players/MavFriends.h"

#include <gtest/gtest.h>

#include "server/server_objects/friend_interface/CacheFriends.h"
#include "testing/SignedIn.h"

namespace app {
namespace mavFriendsTest_cpp {

Ref<MavFriends> friendsOf(testing::SignedIn& in, int32_t userid) {
  auto create = [](Player* player) { return make<MavPlayer>(nullptr, player); };
  auto mav = make<MavFriends>(in.owner, userid, true, MavFriends::CreateMavPlayer(create));
  // Lets the cache finish its start; command_loadAllFriends() throws before that.
  in.settle();
  return mav;
}

std::string initialsOf(const MavFriends* mav) {
  std::string initials;
  // Shortens the list to a string, one letter per model, so order and content are compared at
  // once.
  for (MavPlayer* row : *mav->rgmavPlayer()) initials += row->player()->name()[0];
  return initials;
}

}  // namespace mavFriendsTest_cpp

TEST(MavFriends, loadsAllSortsThemAndKeepsTheirModels) {
  using namespace mavFriendsTest_cpp;
  testing::SignedIn in({"Friends 2 error:1"});
  Ref<MavFriends> mine = friendsOf(in, 1001);
  Ref<MavPlayer> first = mine->rgmavPlayer()->getAt(0);
  // The first load fails and leaves the five online friends; the second brings all eight.
  for (const char* initials : {"ABCDE", "ABCDEGFH"}) {
    mine->command_loadAllFriends();
    in.settle();
    EXPECT_EQ(initialsOf(mine), initials);
  }
  for (auto [ksort, initials] : {std::pair{&KsortPlayer::Alphabetical, "ABCDEFGH"},
                                 {&KsortPlayer::LevelLowToHigh, "GEDABFHC"},
                                 {&KsortPlayer::LevelHighToLow, "CHFBADEG"}}) {
    mine->ksort(ksort);
    EXPECT_EQ(initialsOf(mine), initials);
  }
  // The model made before loading must survive the reloading and sorting.
  EXPECT_TRUE(mine->rgmavPlayer()->fContains(first) && !first->fDisposed());
  EXPECT_EQ(mine->rgplayerNeedToShowOnlineStatus()->length(), 0);

  Ref<MavFriends> theirs = friendsOf(in, 119);
  EXPECT_EQ(initialsOf(theirs), "");
  theirs->command_loadAllFriends();
  CacheFriends::instance()->removeFriend(first->player());
  in.settle();
  // The previous order, CHFBADEG, without the removed A, whose model is disposed.
  EXPECT_EQ(initialsOf(mine), "CHFBDEG");
  EXPECT_TRUE(first->fDisposed());
  EXPECT_EQ(theirs->rgmavPlayer()->length(), 4);
}

}  // namespace app
