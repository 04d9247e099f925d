#include "features/profile/messages/CacheBoxmsg.h"

#include <algorithm>
#include <random>

#include "features/profile/messages/MavSendInboxMessage.h"
#include "server/server_objects/inbox/UnreadMail.h"
#include "standin/profile/Mail.h"
#include "standin/profile/Mailbox.h"
#include "testing/SignedIn.h"

namespace profile {
namespace cacheBoxmsgTest_cpp {

namespace mail = standin::mail;

// The stand-in's own list is the reference. Two caches share its messages, and answers come a dozen steps late.
TEST(CacheBoxmsg, pagesAgreeWithAPlainListWhateverIsDeletedOrComesIn) {
  testing::SignedIn in({}, {"mail=300"});
  const std::vector<mail::Letter>& letters = in.player().state<mail::Inbox>().letters;
  const Ref<CacheBoxmsg> rgcache[] = {make<CacheBoxmsg>(in.owner, 1001, Kboxmsg::All, 200),
                                      make<CacheBoxmsg>(in.owner, 1001, Kboxmsg::General, 200)};
  testing::Calls got([](bool fSuccess, const Boxmsgs&) { EXPECT_TRUE(fSuccess); });
  // The loop below takes a remainder by cboxmsgTotal(), which is known only after the first
  // answer.
  for (CacheBoxmsg* cache : rgcache) cache->requestRange(in.owner, 0, 10, got);
  in.settle();

  // The fixed seed gives the same sequence of numbers in each run, so a failure can be repeated.
  std::mt19937 random(5);
  for (int step = 0; step < 300; ++step) {
    CacheBoxmsg* cache = rgcache[random() % 2];
    int32_t iboxmsg = int32_t(random() % cache->cboxmsgTotal());
    Boxmsg* boxmsg = cache->requestFromCacheOnly(iboxmsg);
    // Steps 0, 17, 34 and so on up to 289 deliver 18 messages, a notice and a letter by turns. The
    // second cache must leave out the notices.
    if (step % 17 == 0) {
      mail::deliver(in.player(), {step % 2 ? mail::Category::Letter : mail::Category::Notice, 101, "New", "Hello"});
    } else if (!boxmsg) {
      cache->requestRange(in.owner, iboxmsg, 5, got);
    } else if (!boxmsg->fDeletePending()) {
      // Steps divisible by 3 mark as read and the others delete, so positions shift while pages
      // are under way.
      step % 3 ? boxmsg->sendDelete() : boxmsg->markAsRead();
    }
    // Settling about once in 12 steps lets requests, deletions and new mail overlap.
    if (random() % 12 == 0) in.settle();
  }
  in.settle();

  // Makes sure that enough deletions got through for the comparison to mean something.
  EXPECT_LT(letters.size(), 280u);
  for (CacheBoxmsg* cache : rgcache) {
    int32_t iboxmsg = 0, cunread = 0;
    // The newest letter is the last one here but the first in the cache, hence the reverse order.
    for (auto letter = letters.rbegin(); letter != letters.rend(); ++letter) {
      if (cache != rgcache[0] && letter->category != mail::Category::Letter) continue;
      // Filling the remaining gaps also checks that pages land in the right place after all the
      // shifts.
      if (!cache->requestFromCacheOnly(iboxmsg)) cache->requestRange(in.owner, iboxmsg, 1, got), in.settle();
      ASSERT_TRUE(cache->requestFromCacheOnly(iboxmsg)) << iboxmsg;
      ASSERT_EQ(cache->requestFromCacheOnly(iboxmsg)->emailid.toInt64(), letter->id) << iboxmsg;
      ++iboxmsg;
      cunread += !letter->fRead;
    }
    EXPECT_EQ(cache->cboxmsgTotal(), iboxmsg);
    EXPECT_EQ(cache->cboxmsgUnread(), cunread);
  }
  EXPECT_EQ(UnreadMail::instance()->cboxmsgUnread(), rgcache[0]->cboxmsgUnread());
}

TEST(Boxmsg, markupAndMetadataCountOnlyFromTheSystem) {
  testing::SignedIn in({}, {"mail=0"});
  // Metadata counts only from sender 0, and falls back to Standard if it is unknown or broken. The
  // last case is well formed but comes from player 101.
  const struct {
    int32_t useridFrom;
    const char* stMeta;
    const Kboxmsgtype* kboxmsgtype;
  } cases[] = {{0, R"(<meta type="gems" amount="5"/>)", Kboxmsgtype::Gems},
               {0, R"(<meta type="unheard of"/>)", Kboxmsgtype::Standard},
               {0, "<meta type=", Kboxmsgtype::Standard},
               {101, R"(<meta type="link" link="menu/shop"/>)", Kboxmsgtype::Standard}};
  auto cache = make<CacheBoxmsg>(in.owner, 1001, Kboxmsg::All, 200);
  // The cache ignores new mail until it has had a first answer, so this must come before the
  // deliveries.
  cache->requestRange(in.owner, 0, 1, nullptr);
  in.settle();
  for (const auto& [useridFrom, stMeta, kboxmsgtype] : cases) {
    mail::deliver(in.player(), {mail::Category::Notice, useridFrom, "", "<b>Hello</b>", stMeta, true});
    in.pass(100);
    in.settle();
    // New mail goes on top, so position 0 holds the case at hand.
    ASSERT_TRUE(cache->requestFromCacheOnly(0));
    EXPECT_EQ(cache->requestFromCacheOnly(0)->kboxmsgtype, kboxmsgtype) << stMeta;
    EXPECT_EQ(cache->requestFromCacheOnly(0)->fHtml, !useridFrom) << stMeta;
  }
}

TEST(MavSendInboxMessage, aLetterThatIsRefusedOrLostIsKeptAndCanBeSentAgain) {
  // The first attempt is refused and the second gets no answer, so only the third can deliver.
  testing::SignedIn in({"SendInboxMessage 1 error:3", "SendInboxMessage 2 skip"});
  const std::vector<mail::Letter>& letters = in.servers.world.player(101).state<mail::Inbox>().letters;
  auto mav = make<MavSendInboxMessage>(in.owner, 101, "Amelia", "Tonight");
  mav->stBody("Eight o'clock?");
  for (int attempt = 0; attempt < 2; ++attempt) {
    mav->command_send();
    in.settle();
    EXPECT_TRUE(mav->stSendError());
    EXPECT_FALSE(mav->fTalkingToServer());
    mav->command_closeSendError();
  }
  mav->command_send();
  in.settle();
  in.log.took("Tag mismatch");
  ASSERT_FALSE(letters.empty());
  // The body was set once, before the first attempt, so it has outlived both failures.
  EXPECT_EQ(letters.back().stBody, "Eight o'clock?");
}

}  // namespace cacheBoxmsgTest_cpp
}  // namespace profile
