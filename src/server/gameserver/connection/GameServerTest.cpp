#include "server/gameserver/connection/GameServer.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <fstream>

#include "core/broadcasting/SubscriberBase.h"
#include "core/debugging/Debugging.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/MsgSource.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/SreqChangeRoom.h"
#include "server/gameserver/server_requests/SreqSystem.h"
#include "server/server_objects/friend_interface/ServerpushOnOffline.h"
#include "standin/Feature.h"
#include "testing/Calls.h"
#include "testing/ErrorDialogs.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"
#include "testing/Servers.h"
#include "testing/WaitUntil.h"

namespace server {

namespace gameServerTest_cpp {

using testing::Calls;

// Requests whose answers return the number that was sent.
struct SretvalNumber : Sretval {
  // Read while the answer is being built. A damaged field gives 0 here and no exception, which the
  // malformed:type case below expects.
  int32_t number = msgbody.getInteger(Tag::kTagValue);
};
template <class Base>
struct SreqNumber : Base {
  // The `this->` is needed, because `msg` belongs to a base class that depends on the template
  // parameter.
  explicit SreqNumber(int32_t number) { this->msg.addInteger(Tag::kTagValue, number); }
};
using SreqPing = SreqNumber<SreqInfo<MsgTag::kTagMessagePing, SretvalNumber>>;
using SreqAccount = SreqNumber<SreqInfo<MsgTag::kTagMessageEnableAccount, SretvalNumber>>;
using SreqTownStatus = SreqNumber<SreqTown<MsgTag::kTagMessageTownStatus, SretvalNumber>>;

void sendBack(standin::Call& call) {
  call.answer.addInteger(Tag::kTagValue, call.request.getInteger(Tag::kTagValue));
}
// Ping and EnableAccount share the Info connection, so tests can mix two types in one queue.
// TownStatus is the one for the Town connection.
const standin::Feature feature{
    standin::info(MsgTag::kTagMessagePing, sendBack),
    standin::info(MsgTag::kTagMessageEnableAccount, sendBack),
    standin::town(MsgTag::kTagMessageTownStatus, sendBack),
};

// Serves as a subscriber, and also as an owner whose disposal silences the requests sent for it.
// It keeps a bare pointer to the string, which must outlive it; the fixture's string does.
struct Friends : SubscriberBase {
  explicit Friends(std::string* lines) : SubscriberBase(nullptr), lines(lines) {
    subscribeServerpush<ServerpushOnOffline>({this, &Friends::onOnOffline});
  }
  void onOnOffline(const ServerpushOnOffline& serverpush) {
    *lines += text(serverpush.userid, serverpush.fOnline ? " came " : " went ");
  }
  std::string* lines;
};

class GameServerTest : public ::testing::Test {
 public:
  // The login must be set before connecting, because the handshake carries it. 1001 is also the
  // user to whom the tests push messages.
  GameServerTest() {
    Plat::initDeviceValues(Kdevprofile::BrowserGoogleChrome, Kdistributor::WebStore);
    URLs::initLoginCredentials(1001, "s1001");
  }
  // Runs while all members still exist. A test that replaces the game server must leave a new one
  // here, as this doesn't check for null.
  ~GameServerTest() override { gameserver->dispose(); }
  // Starts the servers with these faults, and opens the connections.
  void connect(const std::vector<std::string>& rgfault = {}, bool fTown = true) {
    // A second call replaces the servers of the first, so the port has to be passed on again.
    servers.emplace(rgfault);
    URLs::updateGameServer("localhost", servers->standin->portGame());
    bool fAccepted = false;
    Calls accepted([&] { fAccepted = true; });
    gameserver->connectInfo(accepted);
    // A failed ASSERT leaves only this helper, not the test that called it.
    ASSERT_TRUE(until([&] { return fAccepted; }));
    if (!fTown) return;
    // Both connections report to the same callback, so the flag must be cleared, or the wait for
    // Town would end at once.
    fAccepted = false;
    gameserver->connectTown({.urlPlace = "casino"}, accepted);
    ASSERT_TRUE(until([&] { return fAccepted; }));
  }
  // Plays frames until the condition holds, or time runs out.
  template <class Condition>
  bool until(Condition condition) {
    // The frame is played before the condition is checked, so time moves on by a frame even if the
    // condition holds already.
    return testing::waitUntil([&] {
      frames.next(1);
      return condition();
    });
  }
  // Sends a number, and logs when it comes back.
  template <class S>
  Ref<Sreq> ask(int32_t number) {
    return S(number).send(nullptr, {this, &GameServerTest::onNumber}, {this, &GameServerTest::onLost});
  }
  void onNumber(const SretvalNumber& sretval) { lines += text(sretval.number, " "); }
  void onLost() { lines += "lost "; }
  bool untilLines(std::string_view expected) {
    // Waits for the length, not the content: wrong text of the same length fails in the comparison
    // at once instead of running out of time. Text that arrives after the clearing counts towards
    // the next check.
    bool fCame = until([&] { return lines.size() >= expected.size(); });
    EXPECT_EQ(lines, expected);
    lines.clear();
    return fCame;
  }
  Serverdesc here() { return {7, "localhost", servers->standin->portGame()}; }

  testing::GameContext context;
  testing::Frames frames;
  testing::ErrorDialogs dialogs;
  testing::Log log;
  std::string lines;
  std::optional<testing::Servers> servers;
  // Declared last, so it is destroyed first, while the servers, the log and the dialogs it may
  // still reach exist.
  Ref<GameServer> gameserver = make<GameServer>();
};

}  // namespace gameServerTest_cpp

using namespace gameServerTest_cpp;

TEST_F(GameServerTest, answersReachTheirRequests) {
  connect();
  ask<SreqTownStatus>(4);
  // No frame has been played since the request was sent, so its answer can't have been handled
  // yet.
  EXPECT_TRUE(gameserver->fPendingIncomingServerReply());
  untilLines("4 ");
  EXPECT_FALSE(gameserver->fPendingIncomingServerReply());

  std::optional<Date> dateServer;
  Calls time([&](const SretvalGetSystemInfo& sretval) { dateServer = sretval.dateServer; });
  SreqGetSystemInfo().send(nullptr, time, Sreq::kIgnoreNoAnswer);
  Kserror kserror = Kserror::Unknown;
  Calls logged([&](const SretvalLog& sretval) { kserror = sretval.kserror; });
  SreqLog("a line", "start", 250).send(nullptr, logged, Sreq::kIgnoreNoAnswer);
  // These go out after the two requests above, and answers come in order. So once "3 " is there,
  // the time and the log result must have arrived too, and `dateServer` can be read without a
  // check.
  for (int32_t number : {1, 2, 3}) ask<SreqPing>(number);
  untilLines("1 2 3 ");
  EXPECT_EQ(kserror, Kserror::Success);
  EXPECT_NEAR(dateServer->milliseconds, Date::now().milliseconds, 1000);
}

// A cancelled request calls nothing back, but its answer must not go to another one.
TEST_F(GameServerTest, cancelledRequestsKeepTheirPlace) {
  connect();
  Ref<Friends> owner = make<Friends>(&lines);
  SreqPing sreqPing(1);
  Ref<Sreq> sreq = sreqPing.send(owner, {this, &GameServerTest::onNumber}, {this, &GameServerTest::onLost});
  // A request object can be sent only once; the second attempt throws and sends nothing.
  EXPECT_THROW(sreqPing.send(), Error);
  ask<SreqPing>(2)->cancel();
  ask<SreqPing>(3);
  // Also before the first frame, so the answer to 1 finds its owner gone. Neither 1 nor the
  // cancelled 2 may log a number or "lost", yet both must use up their answers, or 3 would get the
  // wrong one.
  owner->dispose();
  untilLines("3 ");
  EXPECT_TRUE(sreq->fReceived());
}

TEST_F(GameServerTest, errorsOfOneAnswerAreItsOwn) {
  struct SretvalBroken : Sretval {
    std::string stText = msgbody.getLong(Tag::kTagValue) == Long() ? "" : throw Error("no such number");
  };
  struct SreqBroken : SreqInfo<MsgTag::kTagMessagePing, SretvalBroken> {
    // The number must not be zero: the type above throws only if the value differs from an empty
    // Long.
    SreqBroken() { msg.addInteger(Tag::kTagValue, 5); }
  };
  connect();
  Calls never([&](const SretvalBroken&) { lines += "never "; });
  SreqBroken().send(nullptr, never, {this, &GameServerTest::onLost});
  Calls failing([&](const SretvalNumber&) { throw Error("the callback's fault"); });
  // An answer that can't be built counts as lost, while an exception from the callback is only
  // logged. Neither may keep 7 from arriving.
  SreqPing(6).send(nullptr, failing, Sreq::kIgnoreNoAnswer);
  ask<SreqPing>(7);
  untilLines("lost 7 ");
  EXPECT_TRUE(log.took("Exception building Sretval: no such number"));
  EXPECT_TRUE(log.took("Exception performing callback for MsgTag: kTagMessagePing error: the callback's fault"));
}

// The server's fault, and its effect on four requests: two of one type, one of another, and one more.
TEST_F(GameServerTest, staysInStepWithAServerThatIsNot) {
  struct Case {
    const char *fault, *lines, *error;
  };
  // In the first case the second Ping gets no answer. The next one to come is of type 29, while
  // the queue holds 3, 29, 3. So request 2 is lost, and 3 and 4 get their own. In the
  // malformed:type case the answer is still delivered, but its number reads as 0.
  for (const Case& c : {
           Case{"Ping 2 skip", "1 lost 3 4 ",
                "Tag mismatch between message received (29) and message in our queue (3)"},
           Case{"EnableAccount skip", "1 2 lost 4 ", "Tag mismatch between message received (3) and"},
           Case{"EnableAccount malformed:short", "1 2 lost 4 ", "invalid data length 7"},
           Case{"EnableAccount malformed:cut", "1 2 lost 4 ", "Dropped a frame"},
           Case{"EnableAccount malformed:type", "1 2 0 4 ", "BAD MESSAGE"},
       }) {
    SCOPED_TRACE(c.fault);
    connect({c.fault}, false);
    ask<SreqPing>(1);
    ask<SreqPing>(2);
    ask<SreqAccount>(3);
    ask<SreqPing>(4);
    untilLines(c.lines);
    EXPECT_TRUE(log.took(c.error));
    while (log.took("Tag mismatch") || log.took("MessageFrame: ") || log.took("Missing field")) continue;
    // The client leaves first, because the next connect() destroys these servers, which would
    // otherwise look like a lost connection.
    gameserver->disconnect();
  }
}

TEST_F(GameServerTest, anAnswerTooManyIsNobodys) {
  connect();
  ask<SreqPing>(1);
  untilLines("1 ");
  // With the sender of the Info requests, the message passes for an answer. Without it, the
  // handler would ignore it.
  auto sendUnasked = [&](MsgTag msgtag) {
    Message msg = Message::makeMessage(msgtag, MsgSource::kSourceSreqInfo);
    msg.addInteger(Tag::kTagValue, 9);
    servers->world.push(1001, msg);
  };
  sendUnasked(MsgTag::kTagMessagePing);
  until([&] { return log.all().find("our queue is empty: 3") != std::string::npos; });
  EXPECT_TRUE(log.took("Received a message we weren't expecting as our queue is empty: 3"));
  // A notification about an item resembles an answer.
  sendUnasked(MsgTag::kTagMessageItemNotification);
  sendUnasked(MsgTag::kTagMessageEnableAccount);
  // Sent before a frame is played, so the queue isn't empty when the unasked 29 comes in. No
  // request of that type is waiting, so the message is dropped and the Ping keeps its place.
  ask<SreqPing>(2);
  untilLines("2 ");
  EXPECT_TRUE(log.took("Tag mismatch between message received (29) and message in our queue (3)"));
}

TEST_F(GameServerTest, saysThatItLivesWhenAsked) {
  connect();
  // Twice, to show that the client answers again and not just the first time.
  for (int i = 0; i < 2; ++i) {
    frames.next(30'000);
    EXPECT_FALSE(servers->standin->fAllAlive());
    EXPECT_TRUE(until([&] { return servers->standin->fAllAlive(); }));
  }
}

TEST_F(GameServerTest, pushesReachTheirSubscribers) {
  connect();
  Ref<Friends> friends = make<Friends>(&lines);
  Ref<Friends> others = make<Friends>(&lines);
  auto push = [&](int32_t userid, bool fOnline) {
    Message msg = Message::makeMessage(MsgTag::kTagMessageOnOffline);
    msg.addInteger(Tag::kTagUser, userid);
    msg.addBoolean(Tag::kTagStatus, fOnline);
    msg.addBoolean(Tag::kDBNew, false);
    servers->world.push(1001, msg);
  };
  push(5, true);
  // Both subscribers write to the same string, so one push gives two entries until one of them is
  // disposed.
  untilLines("5 came 5 came ");
  others->dispose();
  push(5, false);
  push(6, true);
  untilLines("5 went 6 came ");
}

// In developer debug mode, errors are thrown. The messages after them aren't lost.
TEST_F(GameServerTest, thrownErrorsStopNothing) {
  connect();
  Calls failing([&](const SretvalNumber&) { throw Error("a developer's fault"); });
  SreqPing(1).send(nullptr, failing, Sreq::kIgnoreNoAnswer);
  ask<SreqPing>(2);
  // Switched on only while the error is awaited, and off again before the remaining answers are
  // checked.
  Debugging::fDevDebugMode = true;
  ASSERT_TRUE(until([&] { return log.all().find("Uncaught: a developer's fault") != std::string::npos; }));
  log.took("Uncaught: a developer's fault");
  Debugging::fDevDebugMode = false;
  untilLines("2 ");

  // Faults added later count from that moment: two Pings were sent before, but number 1 is the
  // request with 3.
  servers->standin->faults.add("Ping 1 skip");
  ask<SreqPing>(3);
  ask<SreqAccount>(4);
  Debugging::fDevDebugMode = true;
  ASSERT_TRUE(until([&] { return log.all().find("Uncaught: Tag mismatch") != std::string::npos; }));
  log.took("Uncaught: Tag mismatch");
  Debugging::fDevDebugMode = false;
  untilLines("lost 4 ");
  // The mismatch is in the log twice, once as uncaught, which was removed above, and once as the
  // error itself.
  EXPECT_TRUE(log.took("Tag mismatch"));
}

TEST_F(GameServerTest, goesOneAtATimeWhileItIsFollowed) {
  struct Tracker : Sreqtrack {
    explicit Tracker(std::string* lines) : lines(lines) {}
    void addSreq(Sreq* sreq) override { *lines += text("+", getValue(sreq->msgtag()), " "); }
    void notifyReceived(Sreq* sreq) override { *lines += text("-", getValue(sreq->msgtag()), " "); }
    std::string* lines;
  };
  connect();
  gameserver->setSreqtrack(make<Tracker>(&lines));
  ask<SreqPing>(1);
  ask<SreqTownStatus>(2);
  ask<SreqAccount>(3);
  // The numbers after the signs are message types: 3 for Ping, 28 for TownStatus, 29 for
  // EnableAccount. Each request goes out only after the one before it is finished, even across the
  // two connections, and its callback runs before the tracker hears of the answer.
  untilLines("+3 1 -3 +28 2 -28 +29 3 -29 ");
  ask<SreqPing>(4);
  ask<SreqPing>(5);
  // By now 4 has been sent and 5 is held back. Without a tracker 5 is released, and neither the
  // answer to 4 nor the sending of 5 is noted.
  gameserver->setSreqtrack(nullptr);
  untilLines("+3 4 5 ");
}

// Requests that are about the old room are dropped once the player is leaving it.
TEST_F(GameServerTest, theTownQueueEmptiesBeforeTheNextRoom) {
  connect();
  Calls first([&] { lines += "first "; });
  Calls second([&] { lines += "second "; });
  ask<SreqTownStatus>(1);
  gameserver->emptyQueueForRoomSwitch(nullptr, first);
  gameserver->emptyQueueForRoomSwitch(nullptr, second);
  ask<SreqTownStatus>(2);
  // The callbacks run last in, first out. Request 2 came while the queue was paused, so it is
  // dropped; its sender would hear of that ten seconds later.
  untilLines("1 second first ");

  ask<SreqTownStatus>(3);
  Calls arrived([&](const SretvalChangeRoom& sretval) {
    lines += sretval.kserror == Kserror::Success ? "arrived " : "refused ";
  });
  // Emptying the queue doesn't end the pause, so 3 is dropped as well. The request for a room ends
  // it, and 4 is sent normally.
  SreqChangeRoom({.urlPlace = "bar"}).send(nullptr, arrived, Sreq::kIgnoreNoAnswer);
  ask<SreqTownStatus>(4);
  untilLines("arrived 4 ");

  // Ends also if the player stays, or the caller is gone.
  gameserver->emptyQueueForRoomSwitch(nullptr, first)->cancel();
  gameserver->stopEatingMessages();
  ask<SreqTownStatus>(5);
  untilLines("5 ");
}

TEST_F(GameServerTest, aRoomIsLeftEvenIfTheServerOwesAnAnswer) {
  connect({"TownStatus 2 silent"});
  ask<SreqTownStatus>(1);
  ask<SreqTownStatus>(2);
  Calls empty([&] { lines += "empty "; });
  gameserver->emptyQueueForRoomSwitch(nullptr, empty);
  untilLines("1 ");
  // The timeout is ten seconds from emptyQueueForRoomSwitch. A few frames have passed already, so
  // after 9000 it hasn't run out, and 1000 later it has. The stuck request is told first, then the
  // one who waits for the empty queue.
  frames.next(9000);
  EXPECT_EQ(lines, "");
  frames.next(1000);
  EXPECT_EQ(lines, "lost empty ");
  EXPECT_TRUE(
      log.took("Could not empty town message queue.  We have outgoing messages stuck with no response:\n"
               "MsgTag = kTagMessageTownStatus\n"));
}

TEST_F(GameServerTest, movesToAnotherServerAndLosesNothing) {
  connect({"Ping 1 late:3", "ChangeRoom 1 server"});
  Ref<Friends> friends = make<Friends>(&lines);
  Calls moved([&] { lines += text("moved ", gameserver->urlPlaceInitial(), " "); });
  Calls serverid([&](int32_t serverid) { lines += text("to ", serverid, " "); });
  gameserver->serverSwitched.add(serverid);
  Roomrequest roomrequest{.urlPlace = "bar"};
  Calls elsewhere([&](const SretvalChangeRoom& sretval) {
    EXPECT_EQ(sretval.kserror, Kserror::WrongServer);
    ask<SreqPing>(1);
    gameserver->switchServer(sretval.serverdesc, roomrequest, moved);
    // Asked for while the first move is under way, so it has to wait its turn.
    gameserver->switchServer(here(), {.urlPlace = "beach"}, moved);
    ask<SreqPing>(2);
  });
  SreqChangeRoom(roomrequest).send(nullptr, elsewhere, Sreq::kIgnoreNoAnswer);
  // The late answer to 1 holds up the first move. Request 2 is held meanwhile and answered on the
  // new connection, before the second move starts. The id 1 comes from the server's answer, 7 from
  // here().
  untilLines("1 to 1 moved bar 2 to 7 moved beach ");

  ask<SreqPing>(4);
  ask<SreqTownStatus>(5);
  // The two answers come over different connections, in no fixed order, so only the length of "4 5
  // " is checked.
  until([&] { return lines.size() == 4; });
  lines.clear();
  Message msg = Message::makeMessage(MsgTag::kTagMessageOnOffline);
  msg.addInteger(Tag::kTagUser, 6);
  msg.addBoolean(Tag::kTagStatus, true);
  msg.addBoolean(Tag::kDBNew, true);
  servers->world.push(1001, msg);
  untilLines("6 came ");
  EXPECT_EQ(dialogs.count(), 0);
}

// The old server may close the connection first, although answers are missing.
TEST_F(GameServerTest, theOldServerMayLetGoFirst) {
  connect({"Ping 1 drop"});
  Calls moved([&] { lines += "moved "; });
  ask<SreqPing>(1);
  gameserver->switchServer(here(), {.urlPlace = "bar"}, moved);
  ask<SreqPing>(2);
  // The request that the old connection still owed is given up, which lets the move go on; 2 was
  // held and goes to the new connection.
  untilLines("lost moved 2 ");
  EXPECT_EQ(dialogs.count(), 0);
}

TEST_F(GameServerTest, aSwitchThatHangsIsToldToThePlayer) {
  // connect() uses up the first two handshakes, Info and Town. The move makes the third and
  // fourth, so the delay hits the new Town connection, as the dialog's text confirms.
  connect({"InitializeConnection 4 late:40000"});
  Calls moved([&] { lines += "moved "; });
  gameserver->switchServer(here(), {.urlPlace = "bar"}, moved);
  until([&] { return URLs::portGameServer() && gameserver->urlPlaceInitial() == "bar"; });
  // The player is told after 30 seconds: nothing at 29'000, one dialog 1000 later.
  frames.next(29'000);
  EXPECT_EQ(dialogs.count(), 0);
  frames.next(1000);
  ASSERT_EQ(dialogs.count(), 1);
  EXPECT_NE(dialogs[0].stMessage.find("- Could not connect to town socket\n"), std::string::npos);
  // The answer comes late, but it comes.
  until([&] {
    frames.next(10'000);
    return !lines.empty();
  });
  EXPECT_EQ(lines, "moved ");
  EXPECT_FALSE(dialogs[0].fOpen);

  // A server that doesn't exist.
  Serverdesc gone = here();
  // The address was copied before this, because here() reads the port from the servers.
  servers.reset();
  gameserver->switchServer(gone, {.urlPlace = "beach"}, moved);
  EXPECT_TRUE(until([&] { return dialogs.count() == 2; }));
}

TEST_F(GameServerTest, endsAreToldOnce) {
  Calls ended([&] { lines += text("ended after ", dialogs.count(), " "); });
  Calls failed([&] { lines += "failed "; });
  gameserver->dispose();
  gameserver = nullptr;  // there can be only one
  gameserver = make<GameServer>(ended, failed);
  connect();
  servers.reset();
  // Losing both connections calls back twice, but the second call finds the dialog of the first
  // already open, and no other is added.
  untilLines("ended after 0 ended after 1 ");
  ASSERT_EQ(dialogs.count(), 1);
  EXPECT_EQ(dialogs[0].stHeading, "You have been Disconnected");
  EXPECT_EQ(dialogs[0].kError, 300);

  // The start-up tells the player of this failure.
  gameserver->connectInfo(nullptr);
  untilLines("failed ");
  EXPECT_EQ(dialogs.count(), 1);
}

// A server that has vanished doesn't close the connection. The operating system notices that by TCP keep-alive.
TEST_F(GameServerTest, aSilentEndIsNoticed) {
  connect();
  std::ifstream connections("/proc/net/tcp");
  if (!connections) GTEST_SKIP() << "this system doesn't tell of its connections";
  char address[32];
  std::snprintf(address, sizeof address, " 0100007F:%04X 01 ", servers->standin->portGame());
  int cprobed = 0;
  for (std::string line; std::getline(connections, line);) {
    if (line.find(address) == line.npos) continue;
    // The field after the two queue sizes is the running timer; 2 is keep-alive.
    EXPECT_EQ(line.substr(line.find(address) + 36, 3), "02:") << line;
    ++cprobed;
  }
  // One for Info and one for Town.
  EXPECT_EQ(cprobed, 2);
}

TEST_F(GameServerTest, aRefusalIsNoDisconnection) {
  Debugging::fFakeConnectionFailure = true;
  servers.emplace();
  URLs::updateGameServer("localhost", servers->standin->portGame());
  gameserver->connectInfo(nullptr);
  // Reset at once, since the flag is global and would otherwise spoil later connections.
  Debugging::fFakeConnectionFailure = false;
  ASSERT_TRUE(until([&] { return dialogs.count() == 1; }));
  EXPECT_EQ(dialogs[0].stHeading, "Server Connection Refused");
  EXPECT_EQ(dialogs[0].kError, 201);
}

TEST_F(GameServerTest, tellsTheServerWhoComesAndWhereTo) {
  platform::ScriptedSockets sockets;
  MessageBody details = MessageBody::makeBody(Tag::kTagDetails);
  auto firstFields = [&](std::size_t isocket) {
    std::string_view frame = sockets.rgsocket[isocket]->stSent;
    // Removes the byte that ends the frame, which readFrame doesn't take. The rest is read as a
    // single message, so nothing else may have been sent on that socket.
    frame.remove_suffix(1);
    Message msg = readFrame(frame);
    std::string fields = text(getValue(msg.getTag()), " from ", msg.getSender());
    for (const MessageField& field : msg.getFields()) {
      fields += text("|", toDebugString(field.tag()), " ", field.valueForLog());
    }
    return text(fields, "|", msg.getNumberChildren());
  };
  URLs::updateGameServer("game", 9310);
  gameserver->connectInfo(nullptr);
  gameserver->connectTown(
      {.urlPlace = "condo/1", .useridOwner = 5, .partyid = Long::fromInt(8), .msgbodyDetails = details}, nullptr);
  // A condo needs more than its place: without the other details the call throws before anything
  // is sent.
  EXPECT_THROW(gameserver->connectTown({.urlPlace = "condo/1"}, nullptr), Error);

  EXPECT_EQ(firstFields(0),
            "61 from 0|kDBSourceID [Long Upper: 18b Lower: cfe56800]|kTagType info|kTagGameName info|kTagRole 5"
            "|kTagSessionID (hidden)|kTagEnvironment qyhome|kDBPlatform 700|0");
  // The role is the value of Ksocket, 4 here and 5 above. Owner and party appear as kTagPerson and
  // kTagMeeting, and the final 1 counts the details as the only child.
  EXPECT_EQ(firstFields(1),
            "61 from 0|kDBSourceID [Long Upper: 18b Lower: cfe56800]|kTagSessionID (hidden)|kDBPlatform 700"
            "|kTagType town|kTagRole 4|kDBPort 9310|kDBHost game|kTagEnvironment qyhome|kTagPlaceName condo/1"
            "|kTagGameName condo/1|kTagPerson 5|kTagMeeting [Long Upper: 0 Lower: 8]|1");
}

TEST_F(GameServerTest, aCutAnswerIsNotReplacedByTheNextOfItsType) {
  connect({"Ping 1 malformed:cut"});
  for (int32_t number : {18, 19, 20}) ask<SreqPing>(number);
  // If the damaged answer were merely skipped, 18 would get the number 19, and no mismatch would
  // show, as all types are equal.
  untilLines("lost 19 20 ");
  EXPECT_TRUE(log.took("Dropped a frame"));
}

TEST_F(GameServerTest, aMoveThatGoesWrongKeepsNoOtherFromHappening) {
  connect();
  EXPECT_THROW(gameserver->switchServer(here(), {.urlPlace = "condo"}, nullptr), Error);
  Calls failing([&] { throw Error("no such room"); });
  Calls moved([&] { lines += "moved "; });
  gameserver->switchServer(here(), {.urlPlace = "bar"}, failing);
  gameserver->switchServer(here(), {.urlPlace = "beach"}, moved);
  // The exception of the first move's callback is logged, and the second move still takes place.
  untilLines("moved ");
  EXPECT_TRUE(log.took("no such room"));
}

}  // namespace server
