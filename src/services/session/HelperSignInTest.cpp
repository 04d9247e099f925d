#include <functional>

#include "services/session/HelperSignIn.h"

#include "services/session/HelperFacebook.h"
#include "services/session/HelperLoginData.h"
#include "services/session/MachineId.h"
#include "services/session/SessionTest.h"

namespace services {

class HelperSignInTest : public SessionTest {
 protected:
  HelperSignInTest() {
    store(KstorageKey::MachineId, "qy1");
    MachineId::init();
  }
  void signIn(std::string_view stEmail, std::string_view stHash = "hash", bool fGuest = false) {
    HelperSignIn::signIn(stEmail, stHash, 20, succeeded, failed, fGuest);
    frames.next();
  }

  std::string outcome;
  testing::Calls<std::function<void()>> succeeded{[this] { outcome += "signed in"; }};
  FString fsError;
  testing::Calls<std::function<void(const FString&)>> failed{[this](const FString& fsFailed) { fsError = fsFailed; }};
};

TEST_F(HelperSignInTest, keepsWhatTheServerAccepts) {
  HelperLoginData::fRememberMe(true);
  signIn("guest@x.example", "hash", true);
  answer(R"({"loginid": "s1002", "userid": 1002})");
  EXPECT_EQ(HelperLoginData::useridGuest(), 1002);
  EXPECT_EQ(HelperLoginData::email(), "");

  signIn("a@x.example");
  EXPECT_EQ(variable("locale"), "en");
  answer(R"({"loginid": "s1001", "userid": 1001})");
  EXPECT_EQ(HelperLoginData::userid(), 1001);
  EXPECT_EQ(HelperLoginData::email(), "a@x.example");
  EXPECT_EQ(HelperLoginData::passAsterisks(), "****************");
  EXPECT_TRUE(HelperLoginData::fRememberMe());
  EXPECT_EQ(URLs::sessionid(), "s1001");
  EXPECT_EQ(outcome, "signed insigned in");

  HelperLoginData::clearAll();
  EXPECT_FALSE(HelperLoginData::fHasSessionToken() || HelperLoginData::fHasLogout() || HelperLoginData::fRememberMe());
  EXPECT_EQ(HelperLoginData::passAsterisks() + HelperLoginData::email() + HelperLoginData::passHash(), "");
}

TEST_F(HelperSignInTest, tellsWhatIsWrong) {
  struct {
    const char *answer, *stError;
  } cases[] = {
      {R"({"email": "Wrong password"})", "Wrong password"},
      {"{}", "{}"},
      {R"({"loginid": null, "email": "Who is that?"})", "Who is that?"},
      {"<html>", "Could not parse: <html>"},
      {R"({"loginid": "s1001", )", R"(Could not parse: {"loginid": "********", )"},
  };
  for (auto& expected : cases) {
    signIn("a@x.example");
    answer(expected.answer);
    EXPECT_EQ(fsError.toString(), expected.stError);
    log.took("Could not parse: ");
  }
  EXPECT_FALSE(HelperLoginData::fHasSessionToken());

  int crequest = http->crequest();
  signIn("nobody", "da39a3ee5e6b4b0d3255bfef95601890afd80709");
  EXPECT_TRUE(fsError == LS("qy.login.email.enter"));
  signIn("a@x.example", "da39a3ee5e6b4b0d3255bfef95601890afd80709");
  EXPECT_TRUE(fsError == LS("qy.login.password.enter"));
  EXPECT_EQ(http->crequest(), crequest);
}

TEST_F(HelperSignInTest, followsOnlyTheLatestAttempt) {
  signIn("first@x.example");
  signIn("second@x.example");
  http->answer(0, R"({"loginid": "s1", "userid": 1})");
  EXPECT_EQ(outcome, "");
  EXPECT_EQ(HelperLoginData::email(), "");
  http->answer(1, R"({"loginid": "s2", "userid": 2})");
  EXPECT_EQ(outcome, "signed in");
  EXPECT_EQ(HelperLoginData::email(), "second@x.example");
  EXPECT_EQ(URLs::userid(), 2);
}

class HelperFacebookTest : public SessionTest {
 protected:
  HelperFacebookTest() { HelperFacebookMobile::functionShowCloseBar(showCloseBar); }
  ~HelperFacebookTest() override { HelperFacebookMobile::functionShowCloseBar(nullptr); }

  void authenticate() { HelperFacebook::instance()->facebookAuthenticate(complete, failed); }

  std::string outcome;
  testing::Calls<std::function<void(const WretvalFacebookAuth&)>> complete{[this](const WretvalFacebookAuth& wretval) {
    outcome += wretval.fSuccess() ? wretval.loginid : *wretval.stError;
  }};
  FString fsError;
  testing::Calls<std::function<void(const FString&)>> failed{[this](const FString& fsFailed) { fsError = fsFailed; }};
  KeptCallback<void()> close;
  Ref<Object> closeBar;
  testing::Calls<std::function<Ref<Object>(platform::WebView*, const Callback<void()>&)>> showCloseBar{
      [this](platform::WebView*, const Callback<void()>& onClose) {
        close = onClose;
        return closeBar = make<CancellableFlag>();
      }};
};

TEST_F(HelperFacebookTest, asksTheNetworkAndThenOurServer) {
  HelperFacebook::mk();
  EXPECT_EQ(network.calls.back(), "start ");
  authenticate();
  EXPECT_EQ(network.calls.back(), "signIn public_profile, user_friends, email");
  ASSERT_TRUE(network.view);
  close.callOnce();
  EXPECT_TRUE(fsError == LS("qy.login.play.facebook.error.text"));
  EXPECT_FALSE(network.view);
  EXPECT_TRUE(closeBar->fDisposed());

  authenticate();
  network.succeed(platform::Json::object({{"accessToken", "token"}}));
  EXPECT_EQ(asked(), "facebookAuthenticate");
  EXPECT_EQ(variable("reg"), "no_redirect");
  answer(R"({"result": "failure"})");
  EXPECT_EQ(outcome, R"({"result": "failure"})");
  EXPECT_FALSE(HelperLoginData::fHasSessionToken());

  outcome.clear();
  authenticate();
  EXPECT_EQ(variable("access_token"), "token") << "the network isn't asked again";
  answer(R"({"result": "success", "userid": 1003, "loginid": "s1003"})");
  EXPECT_EQ(outcome, "s1003");
  EXPECT_EQ(HelperLoginData::userid(), 1003);
  EXPECT_TRUE(HelperLoginData::fUseFacebookSignIn());
  EXPECT_FALSE(closeBar->fDisposed());
  HelperFacebook::instance()->signInFacebookComplete();
  EXPECT_TRUE(closeBar->fDisposed());
}

TEST_F(HelperFacebookTest, doesNotWaitForeverForTheNetwork) {
  HelperFacebook::mk();
  int cready = 0;
  testing::Calls ready([&] { ++cready; });
  HelperFacebook::instance()->waitForInit(ready);
  frames.pass(2700);
  EXPECT_EQ(cready, 0);
  frames.pass(200);
  EXPECT_EQ(cready, 1);
  HelperFacebook::instance()->waitForInit(ready);
  frames.next();
  EXPECT_EQ(cready, 2);
}

TEST_F(HelperFacebookTest, tellsTheOfferServicesWhoThePlayerIs) {
  HelperFacebook::mk();
  testing::Calls success([&](const std::string& stId) { outcome += stId; });
  testing::Calls error([&](const platform::Json& fail) { outcome += fail["error"].text(); });
  HelperFacebook::instance()->showOffers(success, error);
  EXPECT_EQ(network.calls.back(), R"(graph /me/ {"fields":"third_party_id"})");
  network.succeed(platform::Json::object({{"third_party_id", "abc"}}));
  HelperFacebook::instance()->showOffers(success, error);
  network.fail(platform::Json::object({{"error", " no"}}));
  EXPECT_EQ(outcome, "abc no");
}

}  // namespace services
