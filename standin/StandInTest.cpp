#include "standin/StandIn.h"

#include <gtest/gtest.h>

#include "server/gameserver/connection/Ksocket.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/MessageFrame.h"
#include "server/gameserver/messages/MsgSource.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"
#include "testing/Frames.h"
#include "testing/Log.h"
#include "testing/Servers.h"
#include "testing/WaitUntil.h"

namespace standin {

namespace standInTest_cpp {

// What a client sends and gets, byte by byte.
struct Line : Object {
  explicit Line(testing::Servers& servers)
      : socket(platform::sockets().connect("localhost", servers.standin->portGame())) {
    socket->received.add({this, &Line::onReceived});
    socket->closed.add({this, [](Line* line) { line->fClosed = true; }});
  }
  void onReceived(std::string_view bytes) {
    frames.add(bytes);
    for (std::string_view frame; frames.next(frame);) rgmsg.push_back(readFrame(frame));
  }
  void connect(std::string_view sessionid = "s1001") {
    Message msg = Message::makeMessage(MsgTag::kTagMessageInitializeConnection);
    msg.addInteger(Tag::kTagRole, getRole(Ksocket::Info));
    msg.addString(Tag::kTagSessionID, sessionid);
    socket->send(writeFrame(msg));
  }
  void ask(MsgTag msgtag) { socket->send(writeFrame(Message::makeMessage(msgtag, MsgSource::kSourceSreqInfo))); }
  Message next() {
    if (!testing::waitUntil([&] { return !rgmsg.empty(); })) return {};
    Message msg = rgmsg.front();
    rgmsg.erase(rgmsg.begin());
    return msg;
  }

  Ref<platform::TextSocket> socket;
  FrameSplitter frames;
  std::vector<Message> rgmsg;
  bool fClosed = false;
};

}  // namespace standInTest_cpp

using namespace standInTest_cpp;

TEST(StandIn, AcceptsAndAnswersInOrder) {
  testing::Frames frames;
  testing::Servers servers;
  Ref<Line> line = make<Line>(servers);
  line->connect();
  line->ask(MsgTag::kTagMessageGetSystemInfo);
  line->ask(MsgTag::kTagMessageSetProperty);
  line->ask(MsgTag::kTagMessageLog);

  Message accepted = line->next();
  EXPECT_EQ(accepted.getTag(), MsgTag::kTagMessageAcceptedConnection);
  EXPECT_EQ(accepted.getSender(), 0);
  Message info = line->next();
  EXPECT_EQ(info.getTag(), MsgTag::kTagMessageGetSystemInfo);
  EXPECT_EQ(info.getSender(), MsgSource::kSourceSreqInfo);
  EXPECT_EQ(info.getDate(Tag::kTagTime), core::Date::now());
  EXPECT_EQ(line->next().getTag(), MsgTag::kTagMessageLog);
  EXPECT_TRUE(servers.reported("SetProperty"));

  frames.next(30'000);
  EXPECT_EQ(line->next().getTag(), MsgTag::kTagMessageCheckAlive);
}

TEST(StandIn, ReportsWhatItCannotAnswer) {
  testing::Servers servers;
  Ref<Line> line = make<Line>(servers);
  line->connect();
  line->next();
  line->ask(MsgTag::kTagMessageLevelUp);
  EXPECT_EQ(line->next().getKserror(), Kserror::UnexpectedError);
  EXPECT_TRUE(servers.reported("LevelUp 19"));
}

TEST(StandIn, RefusesTheSessionOfAFakedFailure) {
  testing::Servers servers;
  Ref<Line> line = make<Line>(servers);
  line->connect("wiicf");
  EXPECT_TRUE(testing::waitUntil([&] { return line->fClosed; }));
}

TEST(World, DrawsDependOnSeedPlayerAndGameOnly) {
  auto draw = [](int32_t seed, int32_t userid, int32_t gameid, int before = 0) {
    World world(seed);
    for (; before > 0; --before) world.random(world.player(userid), gameid);
    return world.random(world.player(userid), gameid).nextInt();
  };
  EXPECT_EQ(draw(1, 1001, 5), draw(1, 1001, 5));
  for (int32_t other : {draw(2, 1001, 5), draw(1, 1002, 5), draw(1, 1001, 6), draw(1, 1001, 5, 1)}) {
    EXPECT_NE(draw(1, 1001, 5), other);
  }
}

}  // namespace standin
