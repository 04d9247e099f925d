#include "features/profile/about/mavs/HelperCrushes.h"
#include "features/profile/about/mavs/MavProfileComments.h"
#include "features/profile/messages/CacheBoxmsg.h"
#include "features/profile/shared/MavProfilePage.h"
#include "server/server_objects/photo_album/Album.h"
#include "standin/players/Residents.h"
#include "standin/profile/Mailbox.h"
#include "testing/SignedIn.h"

namespace profile {
namespace mavprofileabouttest_cpp {

namespace residents = standin::residents;

Ref<PlayerFull> fetch(testing::SignedIn& in, int32_t userid) {
  Ref<PlayerFull> player;
  testing::Calls got([&](PlayerFull* playerGot) { player = playerGot; });
  MavProfilePage::fetchPlayer(in.owner, userid, got);
  in.settle();
  return player;
}

TEST(Profile, WhatIsPrivateIsNeitherShownNorSent) {
  testing::SignedIn in;
  const struct {
    int32_t userid;
    bool fPrivate, fPrivateToFriends;
  } cases[] = {{1001, false, false},
               {115, false, false},
               {residents::kPrivateProfile, true, true},
               {residents::kProfileForFriends, true, false}};
  for (auto [userid, fPrivate, fPrivateToFriends] : cases) {
    SCOPED_TRACE(userid);
    Ref<PlayerFull> player = fetch(in, userid);
    EXPECT_EQ(MavProfilePage::checkPrivateProfile(player, Krelation::Unknown), fPrivate);
    EXPECT_EQ(MavProfilePage::checkPrivateProfile(player, Krelation::Friend), fPrivateToFriends);

    int canswerFull = 0;
    testing::Calls gotWall([&](bool fSuccess, const Boxmsgs&) { canswerFull += fSuccess; });
    testing::Calls gotHearts([&](const HelperCrushes::Hearts& hearts) { canswerFull += hearts.fLoaded; });
    testing::Calls gotAlbum([&](Album* album) { canswerFull += album != nullptr; });
    make<CacheBoxmsg>(in.owner, userid, Kboxmsg::Comments, 50)->requestRange(in.owner, 0, 3, gotWall);
    HelperCrushes::getCrushes(in.owner, player, gotHearts);
    Album::getAlbum(in.owner, userid, gotAlbum);
    in.settle();
    EXPECT_EQ(canswerFull, fPrivate ? 0 : 3);
  }

  testing::Calls gotMail([](bool fSuccess, const Boxmsgs&) { EXPECT_FALSE(fSuccess); });
  make<CacheBoxmsg>(in.owner, 101, Kboxmsg::All, 50)->requestRange(in.owner, 0, 3, gotMail);
  in.settle();
}

TEST(MavProfileComments, TwoInARowThenHalfAMinuteAndARefusedOneDoesNotCount) {
  testing::SignedIn in({"SendInboxMessage 2 error:3"});
  const auto& letters = in.servers.world.player(115).state<standin::mail::Wall>().letters;
  const std::size_t cletterBefore = letters.size();
  auto page = make<MavProfilePage>(in.owner);
  page->initBase(fetch(in, 115).get(), Krelation::Unknown, nullptr, nullptr);
  auto mav = make<MavProfileComments>(page);
  auto post = [&](const char* st) {
    mav->stCommentToSend(st);
    mav->command_sendComment();
    in.settle();
    return mav->stCommentToSend();
  };
  EXPECT_EQ(post("  "), "  ");
  EXPECT_EQ(post("One"), "");
  EXPECT_EQ(post("Refused"), "Refused");
  EXPECT_TRUE(page->stError());
  EXPECT_EQ(post("Two"), "");
  EXPECT_EQ(post("Three"), "Three");
  EXPECT_TRUE(mav->fShowCommentSpamError());
  in.pass(30'000);
  EXPECT_EQ(post("Three"), "");
  EXPECT_EQ(letters.size(), cletterBefore + 3);
}

TEST(HelperCrushes, AHeartIsInOnePlaceAndOnlyItsGiverOrHolderEndsThat) {
  testing::SignedIn in;
  Ref<PlayerFull> amelia = fetch(in, 101), rosa = fetch(in, 115);
  auto change = [&](Player* playerFrom, Player* playerTo, bool fGive) {
    bool fTaken = false;
    testing::Calls done([&](Kserror kserror) { fTaken = fSuccess(kserror); });
    HelperCrushes::changeCrush(in.owner, playerFrom, playerTo, fGive, done);
    in.settle();
    return fTaken;
  };
  auto fHoldsMine = [&](Player* player) {
    bool fHolds = false;
    testing::Calls got([&](const HelperCrushes::Hearts& hearts) {
      for (Player* giver : hearts.rgplayerGiver) fHolds |= giver->userid() == 1001;
    });
    HelperCrushes::getCrushes(in.owner, player, got);
    in.settle();
    return fHolds;
  };
  EXPECT_TRUE(change(in.me(), amelia, true));
  EXPECT_TRUE(fHoldsMine(amelia));
  EXPECT_TRUE(change(in.me(), rosa, true));
  EXPECT_FALSE(fHoldsMine(amelia));
  EXPECT_TRUE(fHoldsMine(rosa));
  EXPECT_FALSE(change(amelia, in.me(), true));
  EXPECT_FALSE(change(amelia, rosa, false));
  EXPECT_TRUE(change(in.me(), rosa, false));
  EXPECT_FALSE(fHoldsMine(rosa));
}

}  // namespace mavprofileabouttest_cpp
}  // namespace profile
