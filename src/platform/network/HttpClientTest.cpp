/*
 * Tests the real client against small servers on this machine, and ScriptedHttp without any. Most
 * tests set up paths and prepared answers on a server, send a request through ask(), which waits
 * for the answer, and compare the result or the raw request that the server got. Tests about
 * progress, cancelling and many requests at once call http().send() directly, because they need
 * the callbacks or the call itself. All callbacks are expected during waitUntil(), not inside
 * send().
 */
#include "platform/network/HttpClient.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdio>
#include <optional>

#include "platform/storage/Folder.h"
#include "testing/Calls.h"
#include "testing/HttpServer.h"
#include "testing/WaitUntil.h"

namespace platform {

namespace httpClientTest_cpp {

using testing::Calls;
using testing::waitUntil;
using Server = testing::HttpServer;

// Sends one request and waits for its answer. The check inside the callback catches a second call,
// the one after send() a call that comes too early. If no answer comes in time, the result is a
// default HttpAnswer with the status 0, so that fSuccess() is false.
HttpAnswer ask(HttpRequest request) {
  std::optional<HttpAnswer> result;
  Calls finished([&](HttpAnswer& answer) {
    EXPECT_FALSE(result);
    result = std::move(answer);
  });
  http().send(std::move(request), finished);
  EXPECT_FALSE(result) << "called from inside send()";
  EXPECT_TRUE(waitUntil([&] { return result.has_value(); }));
  return result.value_or(HttpAnswer());
}

TEST(HttpClient, sendsVariablesAndBodiesAsServersExpectThem) {
  auto server = make<Server>();
  // All three cases below lead to this path: the space is encoded, and the fragment isn't sent.
  server->mp_stPath_answer["/a%20b"] = Server::answerOf("yes");
  struct Case {
    HttpRequest request;
    std::string_view stBegin, stHeader, stBody;
  } rgcase[] = {
      {{.url = "/a b?v=1#part", .variables = {{"name", "A&B ü"}, {"empty", ""}}},
       "GET /a%20b?v=1&name=A%26B+%C3%BC&empty= HTTP/1.1\r\n",
       "",
       ""},
      {{.url = "/a b", .method = HttpMethod::Post, .variables = {{"password", "p=1"}, {"lines", "1\n2"}}},
       "POST /a%20b HTTP/1.1\r\n",
       "Content-Type: application/x-www-form-urlencoded\r\n",
       "password=p%3D1&lines=1%0A2"},
      {{.url = "/a b",
        .method = HttpMethod::Post,
        .variables = {{"v", "2"}},
        .body = std::string("\0\1", 2),
        .stContentType = "image/png"},
       "POST /a%20b?v=2 HTTP/1.1\r\n",
       "Content-Type: image/png\r\n",
       std::string_view("\0\1", 2)},
  };
  for (Case& test : rgcase) {
    test.request.url = server->url(test.request.url);
    EXPECT_EQ(ask(test.request).body, "yes");
    const std::string& request = server->rgrequest.back();
    EXPECT_TRUE(request.starts_with(test.stBegin)) << request;
    EXPECT_NE(request.find(test.stHeader), std::string::npos) << request;
    // The body must follow the blank line directly and be the last thing sent. In the third case
    // it is two bytes, the first of them zero, which shows that the body isn't cut off there.
    EXPECT_TRUE(request.ends_with(text("\r\n\r\n", test.stBody))) << request;
  }
}

TEST(HttpClient, answersDozensAtOnceEachOnce) {
  auto server = make<Server>();
  std::vector<std::string> rganswer, rgexpected;
  Calls finished(
      [&](HttpAnswer& answer) { rganswer.push_back(text(answer.status, answer.header("x-kind"), answer.body)); });
  // All numbers have two digits, so that their order as text is their order as numbers and
  // rgexpected needs no sorting; "9" would come after "10".
  for (int i = 10; i < 70; ++i) {
    // Covers three rules at once: a 404 still delivers its body, the header's name is found in
    // another case, and the blanks around its value are removed.
    server->mp_stPath_answer[text("/", i)] = Server::answerOf(text(" body ", i), "404 Not Found", "X-Kind:  odd \r\n");
    rgexpected.push_back(text("404odd body ", i));
    http().send({.url = server->url(text("/", i))}, finished);
  }
  EXPECT_TRUE(waitUntil([&] { return rganswer.size() == rgexpected.size(); }));
  std::sort(rganswer.begin(), rganswer.end());
  // The wait above only counts answers. One that came twice in place of another is noticed here.
  EXPECT_EQ(rganswer, rgexpected);
}

TEST(HttpClient, tellsProgressAndIsSilentAfterACancel) {
  auto server = make<Server>();
  const int64_t cbyte = 3'000'000;
  server->mp_stPath_answer["/large"] = Server::answerOf(std::string(cbyte, 'x'));
  std::vector<int64_t> rgcbyte;
  std::string stEvents;
  Calls progress([&](int64_t cbyteSoFar, int64_t cbyteInAll) {
    EXPECT_TRUE(cbyteInAll == cbyte || cbyteInAll == 0);
    rgcbyte.push_back(cbyteSoFar);
  });
  Calls finished([&](HttpAnswer& answer) { stEvents += text("finished ", answer.body.size()); });
  http().send({.url = server->url("/large")}, finished, progress);
  EXPECT_TRUE(waitUntil([&] { return !stEvents.empty(); }));
  EXPECT_EQ(stEvents, text("finished ", cbyte));
  EXPECT_TRUE(std::is_sorted(rgcbyte.begin(), rgcbyte.end()));
  ASSERT_FALSE(rgcbyte.empty());
  // Reports may be merged, so their number is open, but the last one must give the full size and
  // come before the end.
  EXPECT_EQ(rgcbyte.back(), cbyte);

  // The body is read while it comes.
  stEvents.clear();
  std::size_t cbyteTaken = 0;
  Ref<HttpCall> call;
  // `call` is assigned only when send() returns. This works because no callback comes from inside
  // send().
  Calls takes([&](int64_t, int64_t) { cbyteTaken += call->takeReceived().size(); });
  Calls rest([&](HttpAnswer& answer) { stEvents = text(cbyteTaken + answer.body.size()); });
  call = http().send({.url = server->url("/large")}, rest, takes);
  EXPECT_TRUE(waitUntil([&] { return !stEvents.empty(); }));
  // What was taken on the way and what was left in the answer must add up to 3,000,000: no byte is
  // lost or delivered twice.
  EXPECT_EQ(stEvents, text(cbyte));
  EXPECT_GT(cbyteTaken, 0u);

  // A request is cancelled at once, in the middle, and from its own progress callback.
  stEvents.clear();
  Calls cancels([&](int64_t, int64_t) { call->cancel(); });
  http().send({.url = server->url("/large")}, finished, progress)->cancel();
  call = http().send({.url = server->url("/large")}, finished, cancels);
  EXPECT_TRUE(waitUntil([&] { return call->fDisposed(); }));
  // A complete further request gives the cancelled ones time to call back wrongly before stEvents
  // is checked.
  EXPECT_EQ(ask({.url = server->url("/large")}).status, 200);
  EXPECT_EQ(stEvents, "");
}

TEST(HttpClient, aSecureRequestFollowsNoRedirectAndLeavesTheMachineOnlyByHttps) {
  auto server = make<Server>();
  server->mp_stPath_answer = {{"/here", Server::answerOf("", "307 Temporary Redirect", "Location: /there\r\n")},
                              {"/there", Server::answerOf("found")}};
  EXPECT_TRUE(ask({.url = server->url("/here"), .method = HttpMethod::Post}).fSuccess());
  // The redirect itself is the answer here. It isn't a failure of the transfer, so the status 307
  // is what the caller sees.
  EXPECT_EQ(ask({.url = server->url("/here"), .method = HttpMethod::Post, .fSecure = true}).status, 307);

  // The same server under addresses that aren't recognised as this machine, so that https is required. One without a
  // scheme counts as http.
  for (const char* stScheme : {"http://", ""}) {
    std::string url = text(stScheme, "127.1:", server->listening->port(), "/there");
    EXPECT_EQ(ask({.url = url, .fSecure = true}).failure, HttpFailure::Security) << url;
  }
}

TEST(HttpClient, tellsWhatWentWrongButNoSecrets) {
  auto server = make<Server>();
  // The listener is a temporary that goes away at the end of this line, which leaves a port where
  // nobody answers.
  int portClosed = listenOnThisMachine()->port();
  server->mp_stPath_answer = {
      {"/here", Server::answerOf("", "302 Found", "Location: /there\r\n")},
      {"/there", Server::answerOf("found")},
      {"/loop", Server::answerOf("", "302 Found", "Location: /loop?sessionID=secret\r\n")},
      {"/file", Server::answerOf("", "302 Found", "Location: file:///etc/hostname?secret\r\n")},
      {"/short", "HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\n12345"},
      {"/nonsense", "secret\r\n\r\n"},
      {"/large", Server::answerOf(std::string(2000, 'x'))},
      {"/endless", text("HTTP/1.1 200 OK\r\n\r\n", std::string(2000, 'x'))},
  };
  // Each case may have its own time limit, so that "/silent" fails after 50 ms instead of 5
  // seconds. "/short" promises 10 bytes and sends 5. "/large" and "/endless" both exceed the limit
  // of 1000 bytes, the latter without announcing a length.
  struct Case {
    std::string url;
    HttpFailure failure;
    int msLimit = 5000;
  } rgcase[] = {
      {server->url("/here"), HttpFailure::None},
      {server->url("/loop"), HttpFailure::Io},
      {server->url("/file"), HttpFailure::Security},
      {server->url("/short"), HttpFailure::Io},
      {server->url("/nonsense"), HttpFailure::Io},
      {server->url("/large"), HttpFailure::Io},
      {server->url("/endless"), HttpFailure::Io},
      {server->url("/silent"), HttpFailure::Io, 50},
      {text("http://localhost:", portClosed, "/"), HttpFailure::Io},
      {"file:///etc/hostname", HttpFailure::Security},
      {"http://", HttpFailure::Io},
      {"", HttpFailure::Io},
  };
  for (const Case& test : rgcase) {
    HttpAnswer answer =
        ask({.url = test.url, .variables = {{"password", "secret"}}, .msLimit = test.msLimit, .cbyteLimit = 1000});
    EXPECT_EQ(answer.failure, test.failure) << test.url << " " << answer.stError;
    // Even where bytes arrived before the failure, as with "/short", the body must be empty.
    EXPECT_EQ(answer.body, test.failure == HttpFailure::None ? "found" : "");
    EXPECT_EQ(answer.stError.empty(), test.failure == HttpFailure::None);
    EXPECT_EQ(answer.stError.find("secret"), std::string::npos) << answer.stError;
  }
}

// The server keeps the connection open for the next request, and then closes it without an answer.
TEST(HttpClient, neverRepeatsWhatMayComeOnlyOnce) {
  auto listening = listenOnThisMachine();
  std::vector<Ref<TextSocket>> rgsocket;
  int crequest = 0;
  Calls received([&] {
    // The first request gets an answer with a length, which leaves the connection open. The second
    // finds its connection closed after it was sent.
    if (++crequest > 1) return rgsocket.back()->close();
    rgsocket.back()->send("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
  });
  Calls accepted([&](TextSocket* socket) {
    rgsocket.push_back(socket);
    socket->received.add(received);
  });
  listening->accepted.add(accepted);
  std::string url = text("http://localhost:", listening->port(), "/");
  EXPECT_EQ(ask({.url = url}).status, 200);
  HttpAnswer answer = ask({.url = url, .method = HttpMethod::Post, .variables = {{"buy", "1"}}, .fOnce = true});
  // The request went out but no answer came, so the caller can't know whether the server acted on
  // it.
  EXPECT_TRUE(answer.failure == HttpFailure::Io && answer.fSent);
  // A silent repetition by curl would make this 3.
  EXPECT_EQ(crequest, 2);

  listening->dispose();
  // Now nobody listens, so the connection fails before any byte of the request is sent.
  EXPECT_FALSE(ask({.url = url, .method = HttpMethod::Post, .fOnce = true}).fSent);
}

// The server has a certificate that nobody has signed.
TEST(HttpClient, refusesACertificateThatIsNotGood) {
  TemporaryFolders folders;
  std::string pathKey = folders.data.pathOf("key"), pathCertificate = folders.data.pathOf("certificate");
  std::string command =
      text("openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:prime256v1 -nodes -subj /CN=localhost", " -keyout ",
           pathKey, " -out ", pathCertificate, " 2>&1 && ",
           "openssl s_server -accept 127.0.0.1:0 -naccept 1 -www -key ", pathKey, " -cert ", pathCertificate, " 2>&1");
  // The server picks a free port, because it is started with port 0, and prints it in its ACCEPT
  // line. The loop reads until that line or the end of the output; the port stays 0 if openssl is
  // missing or fails.
  FILE* server = popen(command.c_str(), "r");
  int port = 0;
  char line[200];
  while (!port && std::fgets(line, sizeof line, server)) std::sscanf(line, "ACCEPT 127.0.0.1:%d", &port);
  ASSERT_NE(port, 0) << "openssl is needed for this test: " << line;
  HttpAnswer answer = ask({.url = text("https://localhost:", port, "/")});
  // pclose() waits for the process to end, which it does after one connection because of "-naccept
  // 1".
  pclose(server);
  EXPECT_EQ(answer.failure, HttpFailure::Security) << answer.stError;
  // The handshake fails before any HTTP is exchanged, so there is no status.
  EXPECT_EQ(answer.status, 0);
}

TEST(HttpClient, canBePlayedByATest) {
  ScriptedHttp scripted;
  std::string stEvents;
  Calls finished([&](HttpAnswer& answer) { stEvents += text(answer.status, answer.body, ";"); });
  Calls progress([&](int64_t cbyteSoFar, int64_t cbyteInAll) { stEvents += text(cbyteSoFar, "/", cbyteInAll, ";"); });
  http().send({.url = "http://a/"}, finished, progress);
  // Requests are numbered from 0 in the order of sending, so this one is 1.
  Ref<HttpCall> call = http().send({.url = "http://b/"}, finished);
  scripted.progress(0, 1, 2);
  scripted.answer(0, "ok");
  call->cancel();
  // A cancelled request can still be inspected.
  EXPECT_EQ(scripted.request(1).url, "http://b/");
  EXPECT_FALSE(scripted.fWaiting(0) || scripted.fWaiting(1));
  // The first request leaves its progress and its answer, the cancelled second one nothing.
  EXPECT_EQ(stEvents, "1/2;200ok;");
}

}  // namespace httpClientTest_cpp

}  // namespace platform
