#include "services/web_server/Wreq.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "testing/Calls.h"
#include "testing/ErrorDialogs.h"
#include "testing/GameContext.h"
#include "testing/Log.h"
#include "testing/Owner.h"

namespace services {

namespace wreqTest_cpp {

using platform::HttpMethod;
using testing::Calls;

struct WretvalEcho : Wretval {
  WretvalEcho(Wreq* wreq, const std::string& stAnswer) : Wretval(wreq), stText(stAnswer) {
    if (stAnswer == "bad") throw Error("can't read it");
    if (stAnswer.empty()) stError = "nothing came for " + wreqBase->getValue("stage");
  }
  std::string stText;
};

struct WreqEcho : WreqFor<WretvalEcho> {
  explicit WreqEcho(int32_t stage) : WreqFor(Kservlet::AccountCreationTracking) {
    setValue("stage", stage);
    setValue("sessionID", "mine");
  }
};

class WreqTest : public ::testing::Test {
 protected:
  WreqTest() {
    AxiomaticSettings::mkFromJSON(R"({"env": "qyhome", "world": "corvella", "main-url": "http://web:8080/qy/"})");
    Plat::initDeviceValues(Kdevprofile::BrowserGoogleChrome, Kdistributor::WebStore);
    URLs::initLoginCredentials(5, "secret");
  }

  testing::GameContext context;
  testing::ErrorDialogs dialogs;
  testing::Log log;
  platform::ScriptedHttp http;
};

TEST_F(WreqTest, asksTheServletAndReadsItsAnswerOnce) {
  std::vector<std::string> rganswer;
  Calls echo([&](const WretvalEcho& wretval) {
    rganswer.push_back(text(wretval.stText, "|", wretval.fSuccess(), "|", wretval.stError.value_or("")));
  });
  Ref<WreqEcho> wreq = make<WreqEcho>(3);
  wreq->send(nullptr, echo);
  EXPECT_THROW(wreq->send(), Error);

  const platform::HttpRequest& request = http.request(0);
  EXPECT_EQ(request.url, "http://web:8080/qy/accountCreationTracking");
  EXPECT_EQ(request.method, HttpMethod::Post);
  EXPECT_EQ(platform::formEncoded(request.variables),
            text("stage=3&sessionID=secret&env=qyhome&platform=", Plat::idPlat()));
  http.answer(0, "yes");
  EXPECT_TRUE(wreq->fReceived());

  // A call that fails gives an empty text, and so does an answer that can't be read.
  make<WreqEcho>(4)->send(nullptr, echo);
  http.answer(1, {.failure = platform::HttpFailure::Io, .stError = "no route", .fSent = false});
  http.answer(2, {.failure = platform::HttpFailure::Io, .stError = "broken"});
  EXPECT_EQ(dialogs.count(), 2);
  EXPECT_TRUE(log.took("broken\n\nURL: http://web:8080/qy/accountCreationTracking"));
  EXPECT_TRUE(log.took("-Could not load: http://web:8080/qy/accountCreationTracking"));
  make<WreqEcho>(5)->send(nullptr, echo);
  http.answer(3, "bad");
  EXPECT_TRUE(log.took("Could not create wretval object: can't read it"));
  EXPECT_EQ(rganswer,
            (std::vector<std::string>{"yes|true|", "|false|nothing came for 4", "|false|nothing came for 5"}));
  EXPECT_EQ(log.all().find("secret"), std::string::npos);
}

// A payment isn't repeated, whatever happened to the answer.
TEST_F(WreqTest, repeatsOnlyWhatChangesNothing) {
  struct Case {
    const Kservlet* kservlet;
    int crequest;
  };
  for (auto [kservlet, crequest] : {Case{Kservlet::QuickBuy, 1}, Case{Kservlet::PaymentCreditCard, 1},
                                    Case{Kservlet::CreateUser, 1}, Case{Kservlet::CheckSession, 2}}) {
    int crequestBefore = http.crequest();
    make<Wreq>(kservlet, Kloadfail::Silent)->send();
    http.answer(crequestBefore, {.failure = platform::HttpFailure::Io, .stError = "broken"});
    EXPECT_EQ(http.crequest() - crequestBefore, crequest) << kservlet->toString();
  }
  while (log.took("missing required variable")) continue;
}

TEST_F(WreqTest, endsWithItsOwnerAndStillReachesTheServer) {
  std::string stEvents;
  Calls echo([&](const WretvalEcho& wretval) { stEvents += wretval.stText; });
  auto owner = make<testing::Owner>();
  make<WreqEcho>(1)->send(owner, echo);
  make<WreqEcho>(2)->send(owner, echo)->cancel();
  make<WreqEcho>(3)->send(owner, echo);
  http.answer(2, "kept");
  owner->dispose();
  EXPECT_TRUE(http.fWaiting(0) && http.fWaiting(1));
  http.answer(0, "a");
  http.answer(1, "b");
  EXPECT_EQ(stEvents, "kept");
}

TEST_F(WreqTest, tellsWhatIsMissingAndGoesOutAllTheSame) {
  URLs::initLoginCredentials(0, "");
  make<Wreq>(Kservlet::VerifyGuest)->send();
  EXPECT_TRUE(log.took("sessionID == null"));
  EXPECT_TRUE(log.took("Expected variable \"machine-id\""));
  EXPECT_TRUE(log.took("Expected variable \"userid\""));
  EXPECT_EQ(http.crequest(), 1);
}

TEST_F(WreqTest, secureServletsHaveAnAddressOfTheirOwn) {
  EXPECT_EQ(Kservlet::QuickBuy.urlServlet(), "https://web:8443/qy/members/finance/quickBuy");
  EXPECT_EQ(Kservlet::SendScreenShotEmail.urlServlet(), "http://web:8080/qy//mailScreenShots");

  for (auto [urlMain, urlSecure] : {std::pair("http://localhost:8080/", "http://localhost:8080/"),
                                    {"https://localhost/", "https://localhost/"},
                                    {"HTTP://localhost.example.com/", "https://localhost.example.com/"}}) {
    URLs::updateMainURL(urlMain);
    make<Wreq>(Kservlet::CreditCardExpired)->send();
    EXPECT_TRUE(http.request(http.crequest() - 1).url.starts_with(urlSecure)) << urlMain;
    EXPECT_TRUE(http.request(http.crequest() - 1).fSecure);
  }
}

}  // namespace wreqTest_cpp

}  // namespace services
