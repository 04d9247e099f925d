#include "features/profile/about/mavs/HelperCrushes.h"
#include "features/profile/about/mavs/MavCrushes.h"
#include "features/profile/about/mavs/MavProfileComments.h"
#include "features/profile/about/mavs/MavSpouse.h"
#include "features/profile/looks/model/Measures.h"
#include "features/profile/messages/CacheBoxmsg.h"
#include "features/profile/messages/MavInboxLazy.h"
#include "features/profile/shared/MavProfilePage.h"
#include "server/server_objects/marriage/SreqMarriage.h"
#include "server/server_objects/photo_album/Album.h"
#include "standin/players/Residents.h"
#include "standin/profile/Mailbox.h"
#include "testing/Line.h"
#include "testing/SignedIn.h"

namespace profile {
namespace mavProfileAboutTest_cpp {

namespace residents = standin::residents;

// Turns the callback of `fetchPlayer` into a return value: the lambda stores the player, and
// `settle` lets the answer arrive before the return. The result is null if no player has come by
// then.
Ref<PlayerFull> fetch(testing::SignedIn& in, int32_t userid) {
  Ref<PlayerFull> player;
  testing::Calls got([&](PlayerFull* playerGot) { player = playerGot; });
  MavProfilePage::fetchPlayer(in.owner, userid, got);
  in.settle();
  return player;
}

// Each case gives a player and whether his profile is private to a stranger and to a friend. One
// of the private profiles opens for friends and the other stays closed to them as well, so the two
// relations are checked apart.
TEST(Profile, whatIsPrivateIsNeitherShownNorSent) {
  testing::SignedIn in;
  const struct {
    int32_t userid;
    bool fPrivate, fPrivateToFriends;
  } cases[] = {{1001, false, false},
               {115, false, false},
               {116, false, false},
               {residents::kPrivateProfile, true, true},
               {residents::kProfileForFriends, true, false}};
  for (auto [userid, fPrivate, fPrivateToFriends] : cases) {
    SCOPED_TRACE(userid);
    Ref<PlayerFull> player = fetch(in, userid);
    EXPECT_EQ(MavProfilePage::checkPrivateProfile(player, Krelation::Unknown), fPrivate);
    EXPECT_EQ(MavProfilePage::checkPrivateProfile(player, Krelation::Friend), fPrivateToFriends);

    // The description must be empty for a private profile. Player 1001 has an empty one although
    // his profile is open.
    EXPECT_EQ(player->stDescription().empty(), fPrivate || userid == 1001);
    // The signed-in player gets his own balance whatever his setting is. Another player's balance
    // must come only if the profile is open and he shows his coins.
    EXPECT_EQ(player->coinBalance() > 0, userid == 1001 || (!fPrivate && player->fShowCoinTotalInProfile()));

    // Wall, hearts and album add one each when they answer in full, so an open profile gives 3 and
    // a private one 0. A 1 or 2 would mean that they don't agree on who may look.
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

  // Player 101's wall may be open, but his whole mail isn't for 1001, so this request must fail.
  testing::Calls gotMail([](bool fSuccess, const Boxmsgs&) { EXPECT_FALSE(fSuccess); });
  make<CacheBoxmsg>(in.owner, 101, Kboxmsg::All, 50)->requestRange(in.owner, 0, 3, gotMail);
  in.settle();
}

// The run counter goes 1 for "One", 2 for "Refused" and back to 1 when the refusal comes, then 2
// for "Two". "Three" is therefore stopped on the client until 30'000 ms have passed. The blank
// comment sends nothing, which makes "Refused" the second request, the one that the script answers
// with an error.
TEST(MavProfileComments, twoInARowThenHalfAMinuteAndARefusedOneDoesNotCount) {
  testing::SignedIn in({"SendInboxMessage 2 error:3"});
  // A reference to the server's own list, so that the last line of the test sees the comments
  // added in the meantime.
  const auto& letters = in.servers.world.player(115).state<standin::mail::Wall>().letters;
  const std::size_t cletterBefore = letters.size();
  auto page = make<MavProfilePage>(in.owner);
  page->initBase(fetch(in, 115).get(), Krelation::Unknown, nullptr, nullptr);
  auto mav = make<MavProfileComments>(page);
  // Returns what is left in the input field: empty after a comment that was accepted, the same
  // text after one that was held back or refused.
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
  // "One", "Two" and the second try of "Three" have arrived. The blank, the refused and the
  // held-back comment have not.
  EXPECT_EQ(letters.size(), cletterBefore + 3);
}

TEST(HelperCrushes, aHeartIsInOnePlaceAndOnlyItsGiverOrHolderEndsThat) {
  testing::SignedIn in;
  Ref<PlayerFull> amelia = fetch(in, 101), rosa = fetch(in, 115);
  // Asks the server to give or end a heart and returns whether it agreed. The request comes from
  // 1001's client even when `playerFrom` is somebody else, which is what the refused cases rely
  // on.
  auto change = [&](Player* playerFrom, Player* playerTo, bool fGive) {
    bool fTaken = false;
    testing::Calls done([&](Kserror kserror) { fTaken = fSuccess(kserror); });
    HelperCrushes::changeCrush(in.owner, playerFrom, playerTo, fGive, done);
    in.settle();
    return fTaken;
  };
  // Reads the hearts of `player` anew and looks for 1001 among the givers.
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
  // Giving the heart to Rosa is enough to take it from Amelia; no separate request ends the first
  // one.
  EXPECT_TRUE(change(in.me(), rosa, true));
  EXPECT_FALSE(fHoldsMine(amelia));
  EXPECT_TRUE(fHoldsMine(rosa));
  // Player 1001 can't give a heart in Amelia's name, not even to himself. Nor can he end one
  // between Amelia and Rosa, as he is neither its giver nor its holder.
  EXPECT_FALSE(change(amelia, in.me(), true));
  EXPECT_FALSE(change(amelia, rosa, false));
  EXPECT_TRUE(change(in.me(), rosa, false));
  EXPECT_FALSE(fHoldsMine(rosa));
}

// Player 1001's client has its own profile open, while 1002 sends requests on a connection of his own.
TEST(Profile, twoPeopleSeeEachOthersMailCommentsHeartsMarriageAndLooks) {
  using enum MsgTag;
  testing::SignedIn in;
  in.servers.world.set("guest=off");
  auto ben = make<testing::Line>(in.servers);
  ben->connect("s1002");
  ben->until(kTagMessageAcceptedConnection);
  // Builds the message from plain numbers. Subject and text are added to every message, empty
  // where a request has no use for them.
  auto benSends = [&](MsgTag msgtag, const std::map<Tag, int32_t>& numbers, std::string_view stMessage = {}) {
    Message msg = Message::makeMessage(msgtag, ben->sender);
    for (auto [tag, number] : numbers) msg.addInteger(tag, number);
    msg.addString(Tag::kDBSubject, "");
    msg.addString(Tag::kDBMessage, stMessage);
    ben->send(msg, {});
  };
  // For requests that are answered under their own tag. It waits for Ben's answer first and then
  // settles 1001's client, so that the effects on the open models can be checked right after the
  // call.
  auto benAsks = [&](MsgTag msgtag, const std::map<Tag, int32_t>& numbers, std::string_view stMessage = {}) {
    benSends(msgtag, numbers, stMessage);
    EXPECT_EQ(ben->until(msgtag).getKserror(), Kserror::Success);
    in.settle();
  };
  // The models are built and loaded before Ben does anything. What changes in them later must
  // therefore come from his requests, not from the first load.
  auto page = make<MavProfilePage>(in.owner);
  page->initBase(in.me(), Krelation::Unknown, nullptr, nullptr);
  auto inbox = make<MavInboxLazy>(page, 1001, Kboxmsg::General);
  auto comments = make<MavProfileComments>(page);
  auto hearts = make<MavCrushes>(page);
  auto spouse = make<MavSpouse>(page);
  in.settle();

  // The same request reaches the inbox or the wall depending on the message class alone. Each list
  // must grow by exactly one.
  for (MavInboxLazy* list : {inbox.get(), comments->mavInbox()}) {
    int32_t total = list->cboxmsgTotal();
    benAsks(kTagMessageSendInboxMessage, {{Tag::kTagFriend, 1001}, {Tag::kDBMessageClass, list->kboxmsg->dbvalue()}},
            "Hi");
    EXPECT_EQ(list->cboxmsgTotal(), total + 1);
  }
  Ref<PlayerFull> playerBen = fetch(in, 1002);
  // Ben gives his heart and then takes it back, and the open model must follow both times.
  for (int32_t fGive : {1, 0}) {
    benAsks(kTagMessageChangeMark, {{Tag::kTagUser, 1002}, {Tag::kTagFriend, 1001}, {Tag::kTagStatus, fGive}});
    EXPECT_EQ(hearts->fCrushReceivedBy(playerBen), fGive);
  }

  benAsks(kTagMessageMarriage, {{Tag::kTagAction, int32_t(KactionMarriage::Propose)}, {Tag::kTagFriend, 1001}});
  // One proposal is there from the start, so Ben's is the second, at index 1.
  ASSERT_EQ(spouse->rgmavProposal()->length(), 2);
  spouse->rgmavProposal()->getAt(1)->command_accept();
  in.settle();
  ASSERT_TRUE(spouse->mavMarriage());
  EXPECT_EQ(spouse->mavMarriage()->marriage->userid, 1002);
  // Reads Ben's connection up to this message, which follows the acceptance, before he asks for
  // the divorce.
  ben->until(kTagMessageGetNumberUnreadComments);
  benAsks(kTagMessageMarriage, {{Tag::kTagAction, int32_t(KactionMarriage::ModifyStatus)},
                                {Tag::kDBType, Kmarriage::Divorced.dbvalue()},
                                {Tag::kTagFriend, 1001}});
  EXPECT_FALSE(spouse->mavMarriage());

  // Players in the same room are told of new looks.
  auto annaInClub = make<testing::Line>(in.servers), benInClub = make<testing::Line>(in.servers);
  // Both players need a connection in the same room, and both must be accepted before the looks
  // change, or Anna could miss the message. Ben still sends the change over his first connection.
  annaInClub->connect("s1001", "dance_club");
  benInClub->connect("s1002", "dance_club");
  annaInClub->until(kTagMessageAcceptedConnection);
  benInClub->until(kTagMessageAcceptedConnection);
  std::map<Tag, int32_t> looks{
      {Tag::kDBHairColor, 0x123456}, {Tag::kDBSkinColor, -1}, {Tag::kDBEyeColor, -1}, {Tag::kDBEyebrowColor, -1}};
  for (const Measure& measure : kMeasures) looks[measure.tag] = 0;
  // Sent with `benSends`, as the proof is the message on Anna's connection and not an answer to
  // Ben.
  benSends(kTagMessageUpdateFeatures, looks);
  Message seen = annaInClub->until(kTagMessageChangedClothes);
  EXPECT_EQ(seen.getInteger(Tag::kTagUser), 1002);
  EXPECT_EQ(seen.getChildByTag(Tag::kDBCharacters).getInteger(Tag::kDBHairColor), 0x123456);
}

}  // namespace mavProfileAboutTest_cpp
}  // namespace profile
