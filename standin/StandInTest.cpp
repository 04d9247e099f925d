#include "standin/StandIn.h"

#include <gtest/gtest.h>

#include "server/gameserver/connection/Ksocket.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/MessageFrame.h"
#include "server/gameserver/messages/MsgSource.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"
#include "standin/Feature.h"
#include "testing/Frames.h"
#include "testing/Line.h"
#include "testing/Log.h"
#include "testing/Servers.h"
#include "testing/WaitUntil.h"

namespace standin {

namespace standInTest_cpp {

using testing::Line;

constexpr MsgTag kThrow = MsgTag::kTagMessageCustomGame1;

struct Dice {
  int32_t cthrow = 0;
};

void tellThrow(Room& room, int32_t cthrow) {
  Message msg = Message::makeMessage(kThrow);
  msg.addInteger(Tag::kTagValue, cthrow);
  room.pushAll(msg);
}

void throwDice(Call& call) {
  if (!call.player.bet(1, 100)) return call.refuse(Kserror::InsufficientMoney);
  call.room().after(1000, &tellThrow, ++call.room().state<Dice>().cthrow);
  call.ok();
}

const Feature feature{
    town(kThrow, &throwDice).in("test_dice"),
    town(kThrow, [](Call&) {}).in("test_darts").unanswered(),
    town(MsgTag::kTagMessageCustomGame2, &throwDice),
    Place{.url = "test_closed", .admit = [](Player&, const MessageBody&) { return Kserror::Closed; }},
};

}  // namespace standInTest_cpp

using namespace standInTest_cpp;

TEST(StandIn, acceptsAndAnswersInOrder) {
  testing::Frames frames;
  testing::Servers servers;
  Ref<Line> line = make<Line>(servers);
  line->connect();
  line->ask(MsgTag::kTagMessageGetSystemInfo);
  line->ask(MsgTag::kTagMessageLog);

  Message accepted = line->next();
  EXPECT_EQ(accepted.getTag(), MsgTag::kTagMessageAcceptedConnection);
  EXPECT_EQ(accepted.getSender(), 0);
  Message info = line->until(MsgTag::kTagMessageGetSystemInfo);
  EXPECT_EQ(info.getSender(), MsgSource::kSourceSreqInfo);
  EXPECT_EQ(info.getDate(Tag::kTagTime), core::Date::now());
  EXPECT_EQ(line->next().getTag(), MsgTag::kTagMessageLog);

  frames.next(30'000);
  frames.next(30'000);
  // The client has been asked twice whether it is still there, and answers twice.
  for (int i = 0; i < 2; ++i) {
    line->until(MsgTag::kTagMessageCheckAlive);
    line->ask(MsgTag::kTagMessageAlive);
  }
  EXPECT_TRUE(testing::waitUntil([&] { return servers.standin->fAllAlive(); }));

  for (int i = 0; i < 3; ++i) {
    EXPECT_FALSE(line->fClosed);
    frames.next(30'000);
  }
  EXPECT_TRUE(testing::waitUntil([&] { return line->fClosed; })) << "who doesn't answer is closed";
}

TEST(StandIn, whoSignsInAgainPlaysWithTheLaterClient) {
  testing::Servers servers;
  auto connect = [&](int32_t idClient, std::string_view sessionid, std::string_view place) {
    Ref<Line> line = make<Line>(servers);
    Message msg = Message::makeMessage(MsgTag::kTagMessageInitializeConnection);
    msg.addLong(Tag::kDBSourceID, Long::fromInt(idClient));
    msg.addInteger(Tag::kTagRole, getRole(place.empty() ? Ksocket::Info : Ksocket::Town));
    msg.addString(Tag::kTagSessionID, sessionid);
    line->send(msg, place);
    line->until(MsgTag::kTagMessageAcceptedConnection);
    return line;
  };
  Ref<Line> info = connect(1, "s1001", ""), town = connect(1, "s1001", "poolside"), other = connect(2, "s1002", "");
  EXPECT_TRUE(servers.world.player(1001).room());
  Ref<Line> later = connect(3, "s1001", "");
  for (Line* line : {info.get(), town.get()}) {
    line->until(MsgTag::kTagMessageClose);
    EXPECT_TRUE(testing::waitUntil([&] { return line->fClosed; }));
  }
  EXPECT_FALSE(servers.world.player(1001).room());
  EXPECT_TRUE(servers.world.player(1001).fOnline());
  EXPECT_FALSE(other->fClosed || later->fClosed);
}

TEST(StandIn, reportsWhatItCannotAnswer) {
  testing::Servers servers;
  Ref<Line> line = make<Line>(servers);
  line->connect();
  line->ask(MsgTag::kTagMessageUpdateFurniture);
  EXPECT_EQ(line->until(MsgTag::kTagMessageUpdateFurniture).getKserror(), Kserror::UnexpectedError);
  EXPECT_TRUE(servers.reported("UpdateFurniture 91"));
}

TEST(StandIn, closesAConnectionThatNamesARoomForOthers) {
  testing::Servers servers;
  Ref<Line> line = make<Line>(servers);
  line->connect("s1001", "vip_room");
  EXPECT_TRUE(testing::waitUntil([&] { return line->fClosed; }));
  EXPECT_TRUE(line->rgmsg.empty());
}

TEST(StandIn, refusesTheSessionOfAFakedFailure) {
  testing::Servers servers;
  Ref<Line> line = make<Line>(servers);
  line->connect("wiicf");
  EXPECT_TRUE(testing::waitUntil([&] { return line->fClosed; }));
}

TEST(StandIn, answersByPlaceAndPushesBehindTheAnswer) {
  testing::Frames frames;
  testing::Servers servers;
  Ref<Line> anna = make<Line>(servers), ben = make<Line>(servers);
  anna->connect("s1001", "test_dice");
  ben->connect("s1002", "test_darts");
  anna->until(MsgTag::kTagMessageAcceptedConnection);
  ben->until(MsgTag::kTagMessageAcceptedConnection);

  // In the first place the type has no answer. In the second it has one, and everybody in the room is told of the throw
  // a second later.
  ben->ask(kThrow);
  ben->changeRoom("test_closed");
  EXPECT_EQ(ben->until(MsgTag::kTagMessageChangeRoom).getKserror(), Kserror::Closed);
  EXPECT_EQ(servers.world.player(1002).room()->place, "test_darts");
  EXPECT_EQ(ben->cpassed[kThrow], 0);
  ben->changeRoom("test_dice");
  ben->until(MsgTag::kTagMessageChangeRoom);
  ben->ask(kThrow);
  EXPECT_EQ(ben->until(kThrow).getSender(), MsgSource::kSourceSreqTown);
  frames.next(1000);
  EXPECT_EQ(anna->until(kThrow).getInteger(Tag::kTagValue), 1);

  // The room ends with its last player, and its timers with it.
  ben->ask(kThrow);
  ben->until(kThrow);
  ben->until(kThrow);
  anna->socket->dispose();
  ben->changeRoom("test_darts");
  ben->until(MsgTag::kTagMessageChangeRoom);
  EXPECT_TRUE(testing::waitUntil([&] { return !servers.world.player(1001).room(); }));
  frames.next(1000);
  EXPECT_EQ(servers.world.room("test_dice").state<Dice>().cthrow, 0);
}

TEST(StandIn, booksNothingThatAFaultRefusesAndSurvivesItsOwnErrors) {
  testing::Frames frames;
  testing::Servers servers({"CustomGame1 1 error:3"});
  Ref<Line> line = make<Line>(servers);
  line->connect("s1001", "test_dice");
  line->ask(kThrow);
  EXPECT_EQ(line->until(kThrow).getKserror(), Kserror::InsufficientMoney);
  Player& player = servers.world.player(1001);
  EXPECT_EQ(player.coins(), 1'000'000);

  player.leave();
  line->ask(MsgTag::kTagMessageCustomGame2);
  EXPECT_EQ(line->until(MsgTag::kTagMessageCustomGame2).getKserror(), Kserror::UnexpectedError);
  EXPECT_TRUE(servers.reported("is in no room"));

  for (const char* fault : {"LevlUp drop", "Log malformed:foo", "Log late", "Log drop:3"}) {
    EXPECT_THROW(Faults({fault}), Error) << fault;
  }
}

}  // namespace standin
