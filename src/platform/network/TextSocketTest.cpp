#include "platform/network/TextSocket.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "testing/Calls.h"
#include "testing/WaitUntil.h"

namespace platform {

namespace textSocketTest_cpp {

using testing::Calls;
using testing::waitUntil;

// Both ends of a connection, and the events at each.
struct Pair {
  Ref<ListeningSocket> listening = listenOnThisMachine();
  Ref<TextSocket> client, server;
  std::string stClient, stServer;

  Pair() {
    listening->accepted.add({this, &Pair::onAccepted});
    client = connect(listening->port());
  }
  Ref<TextSocket> connect(int port) {
    Ref<TextSocket> socket = sockets().connect("localhost", port);
    socket->connected.add({this, &Pair::onConnected});
    socket->received.add({this, &Pair::onReceived, &stClient});
    socket->closed.add({this, &Pair::onClosed, &stClient});
    return socket;
  }

  void onAccepted(TextSocket* socket) {
    server = socket;
    server->received.add({this, &Pair::onReceived, &stServer});
    server->closed.add({this, &Pair::onClosed, &stServer});
  }
  void onConnected() { stClient += "connected "; }
  void onReceived(std::string* const& stEvents, std::string_view bytes) { *stEvents += bytes; }
  void onClosed(std::string* const& stEvents, std::string_view stError) { *stEvents += text("closed:", stError); }
};

TEST(TextSocket, carriesMuchBothWaysWithoutWaiting) {
  Pair pair;
  std::string much;
  for (int i = 0; i < 200'000; ++i) much += text(i);
  pair.client->send("before it stands;");
  pair.client->send(much);
  EXPECT_TRUE(waitUntil([&] { return pair.server && pair.stServer.size() == much.size() + 17; }));
  EXPECT_TRUE(pair.stServer == "before it stands;" + much);
  pair.server->send(much);
  pair.server->send("end");
  EXPECT_TRUE(waitUntil([&] { return pair.stClient.ends_with("end"); }));
  EXPECT_TRUE(pair.stClient == "connected " + much + "end");
}

TEST(TextSocket, tellsTheEndOnceToTheOtherSideOnly) {
  // `closeAfterSending` delivers everything, even if nobody holds the connection any more.
  std::string much(5'000'000, 'x');
  {
    Pair pair;
    EXPECT_TRUE(waitUntil([&] { return pair.server != nullptr; }));
    pair.client->send("unread");
    pair.server->send(much);
    pair.server->closeAfterSending();
    pair.server->send("too late");
    pair.server = nullptr;
    EXPECT_TRUE(waitUntil([&] { return pair.stClient.ends_with("closed:"); }));
    EXPECT_TRUE(pair.stClient == "connected " + much + "closed:");
    EXPECT_EQ(pair.stServer, "");
  }
  // This also works before the connection is made.
  {
    Pair pair;
    pair.client->send("hello ");
    pair.client->closeAfterSending();
    pair.client = nullptr;
    EXPECT_TRUE(waitUntil([&] { return pair.stServer == "hello closed:"; })) << pair.stServer;
  }
  // Data that arrives meanwhile is dropped.
  {
    Pair pair;
    int creceived = 0;
    Calls answers([&] {
      ++creceived;
      pair.server->send(much);
      pair.server->closeAfterSending();
    });
    EXPECT_TRUE(waitUntil([&] { return pair.server != nullptr; }));
    pair.server->received.add(answers);
    pair.client->send(much);
    EXPECT_TRUE(waitUntil([&] { return pair.stClient.find("closed:") != std::string::npos; }));
    EXPECT_EQ(creceived, 1);
  }
  // After closing from inside an event, no more events come, whatever else has arrived.
  {
    Pair pair;
    Calls closes([&] { pair.client->close(); });
    pair.client->received.add(closes);
    EXPECT_TRUE(waitUntil([&] { return pair.server != nullptr; }));
    pair.server->send(much);
    EXPECT_TRUE(waitUntil([&] { return pair.stServer.starts_with("closed:"); }));
    EXPECT_LT(pair.stClient.size(), much.size());
    EXPECT_EQ(pair.stClient.find("closed"), std::string::npos);
  }
  // The same holds for releasing the socket, even while it is connecting.
  {
    Pair pair;
    pair.client = nullptr;
    EXPECT_TRUE(pair.stClient.empty());
    Ref<TextSocket> other = pair.connect(pair.listening->port());
    EXPECT_TRUE(waitUntil([&] { return !pair.stClient.empty(); }));
    EXPECT_EQ(pair.stClient, "connected ");
  }
}

TEST(TextSocket, tellsWhenNobodyListens) {
  Pair pair;
  int port = pair.listening->port();
  EXPECT_THROW(listenOnThisMachine(port), Error);
  pair.listening = nullptr;
  pair.client = nullptr;
  Ref<TextSocket> socket = pair.connect(port);
  EXPECT_TRUE(waitUntil([&] { return pair.stClient.find("closed:") != std::string::npos; }));
  EXPECT_GT(pair.stClient.size(), 10u) << "says what went wrong";
  EXPECT_TRUE(socket->fDisposed());
}

TEST(TextSocket, canBePlayedByATest) {
  ScriptedSockets scripted;
  std::string stEvents;
  Calls received([&](std::string_view bytes) { stEvents += bytes; });
  Ref<TextSocket> socket = sockets().connect("host", 9310);
  socket->received.add(received);
  socket->send("hello");
  scripted.rgsocket[0]->receive("one");
  socket->close();
  scripted.rgsocket[0]->receive("two");
  EXPECT_EQ(scripted.rgsocket[0]->stSent, "hello");
  EXPECT_EQ(stEvents, "one");
}

}  // namespace textSocketTest_cpp

}  // namespace platform
