#include <gtest/gtest.h>

#include "platform/storage/Folder.h"
#include "server/server_objects/marriage/SreqMarriage.h"
#include "standin/Feature.h"
#include "standin/friends/Friends.h"
#include "standin/profile/Mailbox.h"
#include "testing/Frames.h"

namespace standin {

// The ring costs 50,000 coins.
TEST(Marriages, aResidentWhoIsAskedAtTheEndOfARunAnswersInTheNext) {
  testing::Frames frames;
  platform::TemporaryFolders folders;
  const Options options{.stFolderData = folders.data.path()};
  auto settle = [&](World& world) {
    frames.next(kMsResidentAnswers);
    world.runTimers();
  };
  {
    World world(options);
    for (int32_t userid : {1001, 1002}) {
      Message request = Message::makeMessage(MsgTag::kTagMessageMarriage);
      request.addInteger(Tag::kTagAction, int32_t(KactionMarriage::Propose));
      request.addInteger(Tag::kTagFriend, 101);
      Call call{world, world.player(userid), request, Message::makeMessage(request.getTag()), true};
      Answer::find(Ksocket::Info, {}, request.getTag())->function(call);
      ASSERT_EQ(call.answer.getKserror(), Kserror::Success);
    }
    world.commit();
  }
  World world(options);
  Player& amelia = world.simulated(101);
  EXPECT_FALSE(spouseOf(amelia));
  settle(world);
  EXPECT_EQ(spouseOf(amelia), &world.player(1001));
  EXPECT_EQ(world.player(1002).state<mail::Inbox>().letters.back().stkey, "turned_down");
  EXPECT_EQ(world.player(1002).coins() - world.player(1001).coins(), Marriage::coinRing);
}

}  // namespace standin
