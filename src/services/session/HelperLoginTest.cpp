#include "services/session/HelperLogin.h"

#include <functional>

#include "platform/device/Quit.h"
#include "services/session/HelperLoginData.h"
#include "services/session/MachineId.h"
#include "services/session/SessionTest.h"
#include "testing/CookiePage.h"
#include "testing/EnglishTexts.h"
#include "testing/FullDisk.h"
#include "testing/HttpServer.h"
#include "testing/WaitUntil.h"

namespace services {

class HelperLoginTest : public SessionTest {
 protected:
  HelperLoginTest() { begin(); }

  // The sign-in screens are a plain object here. Disposing it removes them from the display.
  void begin() {
    HelperLogin::functionShowSignIn(showSignIn);
    store(KstorageKey::MachineId, "qy1");
    MachineId::init();
  }
  void login() {
    cloggedIn = 0;
    screens = nullptr;
    make<HelperLogin>(loggedIn)->login();
    frames.next();
  }
  // The signed-in user and session, such as "1001 s1001", or "asks" while the sign-in screens are shown.
  std::string outcome() const {
    if (screens && !screens->fDisposed()) return "asks";
    return cloggedIn == 1 ? text(URLs::userid(), " ", URLs::sessionid()) : "nothing";
  }

  int cloggedIn = 0;
  testing::Calls<std::function<void()>> loggedIn{[this] { ++cloggedIn; }};
  Ref<Object> screens;
  KeptCallback<void(int32_t, const std::string&)> signInComplete;
  testing::Calls<std::function<Ref<Object>(const HelperLogin::SignInComplete&)>> showSignIn{
      [this](const HelperLogin::SignInComplete& complete) {
        signInComplete = complete;
        return screens = make<CancellableFlag>();
      }};
};

TEST_F(HelperLoginTest, asksThePlayerWhoIsNew) {
  login();
  EXPECT_EQ(http->crequest(), 0);
  EXPECT_EQ(outcome(), "asks");
  signInComplete.callOnce(1001, "s1001");
  EXPECT_EQ(outcome(), "1001 s1001");
}

TEST_F(HelperLoginTest, goesOnWithTheSessionOfTheLastTime) {
  HelperLoginData::storeSignIn(1001, "s1001", false);
  login();
  EXPECT_EQ(asked(), "validsession");
  EXPECT_EQ(variable("sessionID"), "s1001");
  answer(R"({"session": "true", "userid": "1001"})");
  EXPECT_EQ(outcome(), "1001 s1001");
  EXPECT_FALSE(log.took("s1001"));
}

TEST_F(HelperLoginTest, triesWhatIsStoredInItsOrder) {
  HelperLoginData::storeSignIn(1001, "old", false);
  HelperLoginData::storeEmailSignIn("a@x.example", "hash", 5, true);
  login();
  answer(R"({"session": "false"})");
  EXPECT_EQ(HelperLoginData::userid(), 0);
  frames.next();
  EXPECT_EQ(asked(), "login");
  EXPECT_EQ(variable("password"), "hash");
  EXPECT_EQ(variable("machine-id"), "qy1");
  answer(R"({"loginid": "new", "userid": 1001, "email": ""})");
  EXPECT_EQ(outcome(), "1001 new");
  EXPECT_EQ(HelperLoginData::sessionToken(), "new");

  // The guest account is tried last.
  HelperLoginData::clearAll();
  HelperLoginData::storeSignIn(1002, "", true);
  login();
  EXPECT_EQ(asked(), "guestdevicelogin");
  EXPECT_EQ(variable("userid"), "1002");
  answer(R"({"userid": 1002, "loginid": "s1002"})");
  EXPECT_EQ(outcome(), "1002 s1002");
}

// Stored data is deleted only after a refusal, not after any other answer of the server or of a network in between.
TEST_F(HelperLoginTest, losesNothingWhenTheServerFails) {
  constexpr const char* kNoAnswer = nullptr;
  struct {
    const char* answer;
    bool fKept;
  } cases[] = {
      {kNoAnswer, true},
      {"", true},
      {"<html>Sign in to this hotel's network</html>", true},
      {"{\"session\": \"tr", true},
      {"{\"session\": \"false\"}", false},
  };
  for (auto& expected : cases) {
    testing::GameContext nextRun;
    startUp();
    begin();
    auto answerOrFail = [&] {
      if (expected.answer) {
        answer(expected.answer);
      } else {
        failToAnswer();
      }
      if (expected.fKept) {
        EXPECT_TRUE(log.took("Could not parse: "));
      }
    };
    HelperLoginData::clearAll();
    HelperLoginData::storeSignIn(1002, "", true);
    HelperLoginData::storeSignIn(1001, "s1001", false);
    login();
    ASSERT_EQ(asked(), "validsession");
    answerOrFail();
    EXPECT_EQ(stored(KstorageKey::LoginId), expected.fKept ? "s1001" : "");
    EXPECT_FALSE(HelperLoginData::fHasSessionToken()) << "it isn't tried twice in a run";
    frames.next();
    ASSERT_EQ(asked(), "guestdevicelogin");
    answerOrFail();
    EXPECT_EQ(HelperLoginData::fHasUseridGuest(), expected.fKept);
    EXPECT_EQ(outcome() == "asks", !expected.fKept) << "the sign-in screens would replace a guest who is still good";
  }
}

TEST_F(HelperLoginTest, asksAgainAfterASignOut) {
  testing::EnglishTexts texts;
  std::string events;
  testing::Calls quit([&] { events += "quit "; });
  platform::restartAsked().add(quit);
  HelperLoginData::storeSignIn(1002, "s1002", true);
  HelperLoginData::storeEmailSignIn("a@x.example", "hash", 5, true);
  URLs::initLoginCredentials(1002, "s1002");
  HelperLogin::logout();
  EXPECT_EQ(asked(), "logout");
  EXPECT_EQ(variable("sessionID"), "s1002");
  failToAnswer();
  EXPECT_EQ(events, "quit ");
  EXPECT_FALSE(log.took("s1002"));
  EXPECT_EQ(dialogs[0].stMessage.find("s1002"), std::string::npos);
  platform::restartAsked().remove(quit);

  login();
  EXPECT_EQ(asked(), "guestdevicelogin");
  answer(R"({"userid": 1002, "loginid": "s1002"})");
  EXPECT_EQ(outcome(), "asks");
  EXPECT_EQ(HelperLoginData::useridVerifiedGuest(), 1002);
  EXPECT_EQ(HelperLoginData::sessionTokenVerifiedGuest(), "s1002");

  login();
  EXPECT_EQ(asked(), "guestdevicelogin") << "who leaves without signing in stays signed out";
  answer(R"({"userid": 1002, "loginid": "s1002"})");
  signInComplete.callOnce(1002, "s1002");
  login();
  EXPECT_EQ(asked(), "login");
  failToAnswer();
  EXPECT_EQ(outcome(), "asks");
  EXPECT_TRUE(log.took(LS("qy.login.unreachable").toString()));
  EXPECT_EQ(dialogs[dialogs.count() - 1].stMessage, LS("qy.login.unreachable").toString());
}

TEST_F(HelperLoginTest, endsWhereNothingCanBeRemoved) {
  store(KstorageKey::RememberMe, true);
  testing::FullDisk disk;
  login();
  EXPECT_EQ(outcome(), "asks");
  EXPECT_TRUE(HelperLoginData::fRememberMe());
}

// The whole sign-in over a real network: the servers are given from outside, the device has no id yet, and a guest
// returns.
TEST_F(HelperLoginTest, signsAGuestInOverTheNetwork) {
  http.reset();
  testing::GameContext nextRun;
  auto server = make<testing::HttpServer>();
  server->mp_stPath_answer["/qy/finger"] = testing::HttpServer::answerOf(R"({"match": "found", "id": "qy+1&2"})");
  server->mp_stPath_answer["/qy/guestdevicelogin"] =
      testing::HttpServer::answerOf(R"({"userid": 1002, "loginid": "s1002"})");
  HelperDeveloper::overrideServers(text("web=", server->listening->port()));
  startUp();
  HelperSharedObject::remove(KstorageKey::MachineId);
  store(KstorageKey::GuestUserId, 1002);
  MachineId::init();
  login();
  EXPECT_TRUE(testing::waitUntil([&] {
    frames.next();
    return cloggedIn > 0;
  }));
  EXPECT_EQ(outcome(), "1002 s1002");
  EXPECT_TRUE(server->rgrequest.back().ends_with("\r\n\r\nuserid=1002&machine-id=qy%2B1%262"));
}

class HelperLoginInPageTest : public HelperLoginTest {
 protected:
  HelperLoginInPageTest() {
    startUp();
    begin();
  }

  testing::GameContext browser{Kenv::Home, Kworld::Corvella, Kruntime::Web};
  testing::CookiePage page;
};

TEST_F(HelperLoginInPageTest, takesThePagesSession) {
  URLs::initUrlBrowser("http://site/?loginid=page");
  login();
  EXPECT_EQ(variable("sessionID"), "page");
  answer(R"({"session": "false"})");
  EXPECT_EQ(outcome(), "asks");
  HelperLoginData::storeSignIn(1001, "new", false);
  EXPECT_EQ(HelperLoginData::sessionToken(), "new");

  URLs::initUrlBrowser("http://site/?loginid=page&frontpage=-2");
  testing::GameContext signedOut(Kenv::Home, Kworld::Corvella, Kruntime::Web);
  startUp();
  begin();
  URLs::initUrlBrowser("http://site/?loginid=page&frontpage=-2");
  login();
  EXPECT_EQ(asked(), "");
  EXPECT_EQ(outcome(), "asks");
}

TEST_F(HelperLoginInPageTest, takesTheSocialNetworksWordFromThePage) {
  page.cookies["facebook_loginid"] = "token";
  login();
  EXPECT_FALSE(page.cookies.contains("facebook_loginid"));
  network.succeed(platform::Json::object());
  frames.pass(300);
  EXPECT_EQ(asked(), "facebookAuthenticate");
  EXPECT_EQ(variable("access_token"), "token");
  answer(R"({"result": "success", "userid": 1003, "loginid": "s1003"})");
  EXPECT_EQ(outcome(), "1003 s1003");
  EXPECT_TRUE(HelperLoginData::fUseFacebookSignIn());
  EXPECT_EQ(stored(KstorageKey::LoginId), "s1003");
}

}  // namespace services
