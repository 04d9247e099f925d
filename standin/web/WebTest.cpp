/*
 * Tests the reading of requests on its own, then the web port as a whole. The first two tests feed
 * a WebRequestReader directly. Most of the others start testing::Servers and send real HTTP
 * requests to its port, mostly through ask(), which blocks until the answer is there. Faults are
 * ordered by lines of text given to the servers.
 */
#include <gtest/gtest.h>

#include "base/Error.h"
#include "platform/formats/Json.h"
#include "platform/network/HttpClient.h"
#include "standin/web/Content.h"
#include "standin/web/WebRequest.h"
#include "testing/Calls.h"
#include "testing/Frames.h"
#include "testing/Servers.h"
#include "testing/WaitUntil.h"

namespace standin {

// The body "email=a%40b&name=a+b" is exactly the 20 bytes that its head announces, so the second
// request starts right behind it. A plus is a blank in the form but stays a plus in the path.
TEST(WebRequest, comesInPiecesAndOneBehindTheOther) {
  std::string bytes =
      "POST /qy//login?v=1 HTTP/1.1\r\nHost: x\r\ncontent-TYPE: application/x-www-form-urlencoded\r\n"
      "Content-Length: 20\r\n\r\nemail=a%40b&name=a+bGET /i/a%20b+c.png HTTP/1.1\r\n\r\n";
  // Single bytes split every line break, 40 bytes cut at arbitrary places, and the full size
  // delivers both requests in one piece.
  for (std::size_t cut : {std::size_t(1), std::size_t(40), bytes.size()}) {
    WebRequestReader reader;
    std::vector<WebRequest> requests;
    for (std::size_t i = 0; i < bytes.size(); i += cut) {
      reader.add(std::string_view(bytes).substr(i, cut));
      while (std::optional<WebRequest> request = reader.next()) requests.push_back(*request);
    }
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_EQ(requests[0].stMethod + requests[0].stPath, "POST/qy/login");
    EXPECT_EQ(requests[0].value("v"), "1");
    EXPECT_EQ(requests[0].value("email"), "a@b");
    EXPECT_EQ(requests[0].value("name"), "a b");
    EXPECT_EQ(requests[1].stPath, "/i/a b+c.png");
  }
}

TEST(WebRequest, refusesWhatIsNone) {
  for (const char* bytes :
       {"\r\n\r\n", "GET\r\n\r\n", "GET x HTTP/1.1\r\n\r\n", "GET / SMTP\r\n\r\n",
        "GET / HTTP/1.1\r\nContent-Length: -1\r\n\r\n", "GET / HTTP/1.1\r\nContent-Length: 99999999999\r\n\r\n",
        "GET / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n"}) {
    // Each text gets a new reader, since a reader is of no use after it has thrown.
    WebRequestReader reader;
    reader.add(bytes);
    EXPECT_THROW(reader.next(), Error) << bytes;
  }
  WebRequestReader reader;
  // No end of a head is in these 100,000 bytes, and the reader waits for one through at most
  // 65,536.
  reader.add(std::string(100'000, 'x'));
  EXPECT_THROW(reader.next(), Error);
}

namespace webTest_cpp {

using namespace platform;

// The answer that the client's own HTTP client gets.
HttpAnswer ask(testing::Servers& servers, std::string_view path, std::string_view stForm = "") {
  HttpAnswer answer;
  bool fDone = false;
  // The callback runs while waitUntil() waits below. It writes to locals of this function, so
  // ask() must not return before the call has finished.
  testing::Calls finished([&](HttpAnswer& given) { answer = given, fDone = true; });
  HttpRequest request{.url = text("http://localhost:", servers.standin->portWeb(), path)};
  if (!stForm.empty()) request.method = HttpMethod::Post, request.variables = formDecoded(stForm);
  Ref<HttpCall> call = http().send(request, finished);
  testing::waitUntil([&] { return fDone; });
  return answer;
}

}  // namespace webTest_cpp

using webTest_cpp::ask;

TEST(StandInWeb, speaksTheLanguageOfWhoeverReads) {
  testing::Servers servers;
  // Creates an account, logs in to it and reads the help with that session. The locale is part of
  // stAccount, so it goes to the first two requests but not to the third, which has to know the
  // language from the session.
  auto helpFor = [&](std::string_view stAccount) {
    ask(servers, "/qy/createUser", text(stAccount, "&password=x&avatarDesign=10400"));
    platform::Json login = platform::Json::parse(ask(servers, "/qy/login", text(stAccount, "&password=x")).body);
    return ask(servers, text("/qy/support?sessionID=", login["loginid"].text())).body;
  };
  EXPECT_NE(helpFor("email=a@b.cd&locale=ro").find("Cum îmi fac prieteni?"), std::string::npos);
  // A locale that looks like a path must lead to the English help.
  EXPECT_NE(helpFor("email=b@b.cd&locale=../x").find("How do I make friends?"), std::string::npos);
}

// The client asks for what the manifest lists for its language.
TEST(StandInWeb, paintsWordsInEachLanguage) {
  auto file = [](std::string_view stLocale, std::string_view stFile) {
    return contentOf(text("/i/assets/textures/png/zv/", stLocale, "/2160/games/video_poker/poker_shared/", stFile))
        ->stBody;
  };
  std::string stButton = "\"games/video_poker/poker_shared/btn_draw_up\"", stManifest = file("en", "manifest.json");
  // The manifest served under "en" also lists other languages. Searching from "fr" onwards keeps
  // an earlier entry for the button from satisfying the test.
  std::size_t at = stManifest.find("\"fr\"");
  ASSERT_NE(at, stManifest.npos);
  EXPECT_NE(stManifest.find(stButton, at), stManifest.npos);
  EXPECT_NE(file("fr", "btn_draw_up.png"), file("en", "btn_draw_up.png"));
  // This button looks the same in both languages, unlike the one above.
  EXPECT_EQ(file("fr", "btn_lower_up.png"), file("en", "btn_lower_up.png"));
}

TEST(StandInWeb, checksPasswordsAndSessions) {
  testing::Servers servers;
  auto json = [&](const char* path, const std::string& form) {
    return platform::Json::parse(ask(servers, path, form).body);
  };
  platform::Json created = json("/qy/createUser", "email=a@b.cd&password=x&avatarName=Ann&avatarDesign=10400");
  // The address differs from the first one only by a capital letter and still counts as taken.
  EXPECT_TRUE(json("/qy/createUser", "email=A@b.cd&password=y&avatarName=Bea").has("emailexists"));
  EXPECT_FALSE(json("/qy/login", "email=a@b.cd&password=y").has("loginid"));
  // An account with a password can't be entered by its number alone.
  EXPECT_FALSE(json("/qy/guestdevicelogin", text("machine-id=&userid=", created["userID"].whole())).has("loginid"));
  platform::Json login = json("/qy//login?v=1", "email=a@b.cd&password=x");
  EXPECT_GT(login["userid"].whole(), 1000);
  EXPECT_EQ(login["userid"], created["userID"]);

  std::string form = "sessionID=" + login["loginid"].text();
  EXPECT_EQ(json("/qy/validsession", form)["session"].text(), "true");
  EXPECT_EQ(json("/qy/validsession", form)["userid"], login["userid"]);
  EXPECT_EQ(json("/qy/validsession", form + "0")["session"].text(), "false");
  EXPECT_EQ(json("/qy/validsession", "sessionID=wiicf")["session"].text(), "false");
  // The session was valid until here, so the last check shows the effect of the logout.
  json("/qy/logout", form);
  EXPECT_EQ(json("/qy/validsession", form)["session"].text(), "false");
}

TEST(StandInWeb, givesNoFileOfThisMachine) {
  testing::Servers servers;
  // The second path climbs with encoded dots, "%2e%2e" being "..", and ends in ".png" like a
  // picture.
  for (const char* path : {"/etc/passwd", "/i/assets/textures/png/zv/en/1080/%2e%2e/%2e%2e/standin/data/looks.txt.png",
                           "/standin/data/looks.txt", "/i/assets/textures/png/zv/en/1080/shared/nothing.png"}) {
    EXPECT_EQ(ask(servers, path).status, 404) << path;
    EXPECT_TRUE(servers.reported("Nothing is written yet for GET /"));
  }
  // Pictures that players make may be missing.
  EXPECT_EQ(ask(servers, "/dyn/shared/1001.jpg").status, 404);
}

TEST(StandInWeb, doesWrongWhatIsAskedOfIt) {
  testing::Frames frames;
  testing::Servers servers(
      {"config/whatsnew 1 refuse", "config/whatsnew 2 error:403", "config/whatsnew 3 malformed:cut"});
  // The numbers in the fault lines count the requests, so these four must stay in this order. The
  // fourth has no fault and gets the whole list, up to its closing bracket.
  EXPECT_EQ(ask(servers, "/qy/config/whatsnew").status, 500);
  EXPECT_EQ(ask(servers, "/qy/config/whatsnew").status, 403);
  EXPECT_FALSE(ask(servers, "/qy/config/whatsnew").body.ends_with("]"));
  EXPECT_TRUE(ask(servers, "/qy/config/whatsnew").body.ends_with("]"));
}

TEST(StandInWeb, holdsAnswersBackByTheTestsClock) {
  testing::Frames frames;
  testing::Servers servers({"config/whatsnew late:500"});
  bool fDone = false;
  testing::Calls finished([&] { fDone = true; });
  platform::HttpRequest request{.url = text("http://localhost:", servers.standin->portWeb(), "/qy/config/whatsnew")};
  Ref<platform::HttpCall> call = platform::http().send(request, finished);
  // The client gets several chances to receive an answer, but the test's clock stands still, so
  // none may come. The 600 below then exceed the 500 of the fault.
  for (int i = 0; i < 5; ++i) platform::handOverFinished(10);
  EXPECT_FALSE(fDone);
  frames.next(600);
  EXPECT_TRUE(testing::waitUntil([&] { return fDone; }));
}

}  // namespace standin
