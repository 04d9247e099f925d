/*
 * Runs the friends, relation and marriage caches against a simulated server world, set up anew by
 * the SignedIn object of each test. A test changes simulated players or sends requests, lets the
 * messages run with settle() or pass(), and then compares the cache with what a client should see.
 * Without that wait the answers and pushes haven't arrived yet. The friends' ids start at 101, and
 * the expected lists show them less 100, in list order.
 */
#include "server/server_objects/friend_interface/CacheFriends.h"

#include <gtest/gtest.h>

#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/friend_interface/CacheRelation.h"
#include "server/server_objects/friend_interface/SreqFriends.h"
#include "server/server_objects/marriage/CacheMarriage.h"
#include "server/server_objects/marriage/SreqMarriage.h"
#include "standin/friends/Friends.h"
#include "standin/players/Profile.h"
#include "testing/SignedIn.h"

namespace server {
namespace cacheFriendsTest_cpp {

// Each id is followed by a space, so users 101 and 116 give "1 16 ".
std::string idsOf(const MvectorPlayer_RO* rgplayer) {
  std::string ids;
  for (Player* player : *rgplayer) ids += text(player->userid() - 100, " ");
  return ids;
}

// Even a cached relation is told only in the next frame, so the result must be read after
// settle(). Unknown is the result both when the server fails and when no callback comes.
Krelation relationTo(testing::SignedIn& in, int32_t userid) {
  Krelation krelation = Krelation::Unknown;
  testing::Calls got([&](Krelation told) { krelation = told; });
  CacheRelation::getRelation(in.owner, in.me(), userid, got);
  in.settle();
  return krelation;
}

}  // namespace cacheFriendsTest_cpp

TEST(CacheFriends, followsWhoComesGoesIsWonAndIsDropped) {
  using namespace cacheFriendsTest_cpp;
  testing::SignedIn in;
  standin::World& world = in.servers.world;
  CacheFriends* cache = CacheFriends::instance();
  cache->initOnlineFriendsAndGrouping();
  in.settle();
  // The eighth friend is online, but hides it.
  EXPECT_EQ(idsOf(cache->rgplayerFriendOnline()), "1 2 3 4 5 ");

  // 115 isn't a friend, so his going offline must leave no trace in the list. 102 comes back only
  // after a settle(), so the cache sees both changes.
  world.simulated(102).setOnline(false);
  world.simulated(115).setOnline(false);
  in.settle();
  world.simulated(102).setOnline(true);
  cache->getFriends(in.owner, 1001, false);
  in.settle();
  world.simulated(106).setOnline(true);
  in.settle();
  // Whoever comes online is appended: "1 2 3 4 5" loses 2, gets him back at the end, and then gets
  // 6.
  EXPECT_EQ(idsOf(cache->rgplayerFriendOnline()), "1 3 4 5 2 6 ");

  // Asking for the relation must not add the friend to the list again.
  EXPECT_EQ(relationTo(in, 104), Krelation::Friend);
  SreqFriendRequest(116, "Hello").send();
  SreqFriendRequest(110, "Hello").send();
  EXPECT_EQ(relationTo(in, 116), Krelation::RequestedFriend);
  // Within this time 116 accepts and 110 denies.
  in.pass(2100);
  // The earlier query has cached RequestedFriend for 116, so this passes only if the acceptance
  // replaced that entry.
  EXPECT_EQ(relationTo(in, 116), Krelation::Friend);
  // Nobody has asked about 110 before, so this query goes to the server and finds the denial.
  EXPECT_EQ(relationTo(in, 110), Krelation::RequestedFriendDenied);
  EXPECT_EQ(idsOf(cache->rgplayerFriendAll()), "16 1 2 3 4 5 6 7 8 ");

  // 116 is now at index 0, so index 1 is 101. The reference keeps his record alive after the list
  // has let go of him.
  Ref<Player> dropped = cache->rgplayerFriendAll()->getAt(1);
  cache->removeFriend(dropped);
  // Once removed, a player must no longer be followed: his coming online must not put him back in
  // the list.
  Pcache::setOnlineStatus(dropped, false);
  Pcache::setOnlineStatus(dropped, true);
  EXPECT_EQ(relationTo(in, 101), Krelation::None);
  EXPECT_FALSE(standin::fFriends(in.player(), world.simulated(101)));
  EXPECT_EQ(idsOf(cache->rgplayerFriendOnline()), "3 4 5 2 6 16 ");
}

TEST(CacheFriends, aFailedAnswerChangesNothingAndThePollMendsWhatWasLost) {
  using namespace cacheFriendsTest_cpp;
  // Each entry makes a request of the named kind fail. The first status poll and the first
  // relation query are among them.
  testing::SignedIn in({"Friends 3 error:1", "CheckOnlineStatus 1 error:1", "Relationship 1 error:1"});
  CacheFriends* cache = CacheFriends::instance();
  cache->initOnlineFriendsAndGrouping();
  cache->getFriends(in.owner, 1001, false);
  cache->getFriends(in.owner, 1001, true);
  in.settle();
  EXPECT_EQ(cache->rgplayerFriendAll()->length(), 8);
  // A failed answer isn't cached, so the second query asks the server again and succeeds.
  EXPECT_EQ(relationTo(in, 101), Krelation::Unknown);
  EXPECT_EQ(relationTo(in, 101), Krelation::Friend);

  // Changes only the cached record, while the simulated player stays online, as if a push had been
  // lost.
  Pcache::setOnlineStatus(cache->rgplayerFriendAll()->getAt(0), false);
  // Just over the polling interval of 60'000. The first poll fails and must leave the list alone;
  // the second finds 101 online and appends him.
  in.pass(60'100);
  EXPECT_EQ(idsOf(cache->rgplayerFriendOnline()), "2 3 4 5 ");
  in.pass(60'100);
  EXPECT_EQ(idsOf(cache->rgplayerFriendOnline()), "2 3 4 5 1 ");
}

TEST(CacheMarriage, rejectsMarriesAndDivorces) {
  testing::SignedIn in;
  Ref<MvectorMarriage_RO> rgmarriage;
  testing::Calls got([&](MvectorMarriage_RO* list) { rgmarriage = list; });
  auto load = [&] {
    CacheMarriage::instance()->requestMarriage(in.owner, in.me(), true, got);
    in.settle();
  };
  load();
  ASSERT_EQ(rgmarriage->length(), 1);
  // Held across the next load, to check that the same object learns of its rejection although it's
  // no longer in the list.
  Ref<Marriage> proposal = rgmarriage->getAt(0);
  EXPECT_EQ(proposal->name, "Oscar");
  proposal->rejectProposal(in.owner, nullptr);
  SreqMarriage(in.me(), KactionMarriage::Propose, nullptr, -1, 115).send();
  // The proposal was sent without the help of the cache, so the ring's price is taken from the
  // local balance here. The last check compares the balances.
  in.me()->adjustCoinBalance("Ring", -Marriage::coinRing);
  load();
  EXPECT_EQ(proposal->kmarriage(), Kmarriage::ProposalRejected);
  ASSERT_EQ(rgmarriage->length(), 1);
  Ref<Marriage> marriage = rgmarriage->getAt(0);
  EXPECT_EQ(marriage->kmarriage(), Kmarriage::ProposalSent);

  in.pass(2100);
  load();
  EXPECT_EQ(Marriage::findMarried(rgmarriage), marriage);
  // The owner is disposed before the answer arrives. The divorce must still take effect.
  Ref<testing::Owner> gone = make<testing::Owner>();
  marriage->divorce(gone, nullptr);
  gone->dispose();
  in.settle();
  EXPECT_EQ(marriage->kmarriage(), Kmarriage::Divorced);
  EXPECT_EQ(in.me()->coinBalance(), 700'000);
  in.expectBalancesAgree();
}

}  // namespace server
