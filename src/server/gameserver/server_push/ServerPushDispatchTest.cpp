#include "server/gameserver/server_push/ServerPushDispatch.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "server/gameserver/messages/Message.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "testing/Log.h"

namespace server {

namespace serverPushDispatchTest_cpp {

struct ServerpushScore : Serverpush<MsgTag::kTagMessageCustomGame1> {
  int32_t score = msgbody.getInteger(Tag::kTagValue);
};
struct ServerpushEnd : Serverpush<MsgTag::kTagMessageCustomGame2> {};

struct Table : Object {
  Table(std::string name, std::string* lines) : name(std::move(name)), lines(lines) {}
  void onScore(const ServerpushScore& serverpush) {
    *lines += text(name, serverpush.score, " ");
    if (other) std::exchange(other, nullptr)->subscriptions.unsubscribeAll();
    if (serverpush.score < 0) throw Error("no such score");
  }
  // The listener of a game that reads its messages itself.
  void onAny(const IServerpush& serverpush) {
    *lines += text(name, "any", getValue(serverpush.getMsgBody().getTag()), " ");
  }

  Subscriptions subscriptions{this};
  std::string name;
  std::string* lines;
  Table* other = nullptr;
};

}  // namespace serverPushDispatchTest_cpp

TEST(ServerPushDispatch, callsThoseWhoListen) {
  using namespace serverPushDispatchTest_cpp;
  testing::Log log;
  ServerPushDispatch dispatch;
  std::string lines;
  Ref<Table> a = make<Table>("a", &lines), b = make<Table>("b", &lines), c = make<Table>("c", &lines);
  auto push = [&](MsgTag msgtag, int32_t score = 0) {
    Message msg = Message::makeMessage(msgtag);
    msg.addInteger(Tag::kTagValue, score);
    dispatch.processMessage(msg, Ksocket::Town);
    return std::exchange(lines, "");
  };

  for (Table* table : {a.get(), b.get(), c.get(), a.get()}) {
    table->subscriptions.subscribeServerpush<ServerpushScore>({table, &Table::onScore});
  }
  c->subscriptions.subscribeServerpush<ServerpushScore>({c.get(), &Table::onAny});
  c->subscriptions.subscribeServerpush<ServerpushEnd>({c.get(), &Table::onAny});
  EXPECT_EQ(push(MsgTag::kTagMessageCustomGame1, 5), "a5 b5 c5 cany171 ");
  EXPECT_EQ(push(MsgTag::kTagMessageCustomGame2), "cany172 ");
  EXPECT_EQ(push(MsgTag::kTagMessageCustomGame3), "");

  EXPECT_EQ(push(MsgTag::kTagMessageCustomGame1, -1), "a-1 b-1 c-1 cany171 ");
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(log.took("Error calling listener: no such score"));

  b->subscriptions.subscribeServerpush<ServerpushScore>({a.get(), &Table::onScore});
  EXPECT_TRUE(log.took("Cannot have two listener functions with different owners"));

  a->other = b;  // a listener that leaves before its turn
  EXPECT_EQ(push(MsgTag::kTagMessageCustomGame1, 7), "a7 c7 cany171 ");
  c->subscriptions.unsubscribeServerpush(getValue(ServerpushScore::msgtag),
                                         Callback<void(const IServerpush&)>(c.get(), &Table::onAny));
  EXPECT_EQ(push(MsgTag::kTagMessageCustomGame1, 8), "a8 c8 ");
  c = nullptr;
  EXPECT_EQ(push(MsgTag::kTagMessageCustomGame1, 9), "a9 ");
}

}  // namespace server
