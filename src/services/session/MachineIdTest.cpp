#include "services/session/MachineId.h"

#include "base/Error.h"
#include "services/session/SessionTest.h"
#include "testing/CookiePage.h"

namespace services {

class MachineIdTest : public SessionTest {
 protected:
  static std::string id(std::string_view stPrefix) { return text(stPrefix, std::string(64 - stPrefix.size(), 'x')); }
};

TEST_F(MachineIdTest, isKeptOrNamedByTheServerOrMade) {
  EXPECT_THROW(MachineId::id(), Error);
  MachineId::init();
  EXPECT_EQ(asked(), "finger");
  EXPECT_EQ(variable("finger1").size(), 32u);
  EXPECT_EQ(variable("finger2"), "n/a");
  answer(R"({"match": "none"})");
  std::string stid = MachineId::id();
  EXPECT_EQ(stid.size(), 64u);
  EXPECT_TRUE(stid.starts_with("qy"));
  EXPECT_GE(stid.find_first_not_of("0123456789abcdef", 2), 42u);
  EXPECT_EQ(stid.find('u', 42), stid.npos);
  EXPECT_EQ(stored(KstorageKey::MachineId), stid);
  EXPECT_FALSE(log.took(stid));

  testing::GameContext nextRun;
  MachineId::init();
  EXPECT_EQ(MachineId::id(), stid);
  EXPECT_EQ(http->crequest(), 1);
}

TEST_F(MachineIdTest, isMadeUpWhileTheServerIsSlow) {
  int cready = 0;
  testing::Calls ready([&] { ++cready; });
  MachineId::init();
  MachineId::waitUntilMachineIdIsReady(ready);
  frames.pass(4900);
  EXPECT_EQ(cready, 0);
  frames.pass(200);
  EXPECT_EQ(cready, 1);
  std::string stid = MachineId::id();
  EXPECT_TRUE(stid.starts_with("qyfail"));
  EXPECT_EQ(stid.size(), 64u);
  EXPECT_EQ(stored(KstorageKey::MachineId), stid);
  // The late answer is ignored, since an account may be tied to the temporary id.
  answer(R"({"match": "found", "id": "qy5"})");
  EXPECT_EQ(MachineId::id(), stid);
  EXPECT_EQ(stored(KstorageKey::MachineId), stid);
}

TEST_F(MachineIdTest, isAskedForAgainWhenItWasMadeUp) {
  std::string stMadeUp = id("qyfail"), stNamed = id("qy");
  struct {
    const char* answer;  // null: no answer comes
    int32_t useridGuest;
    const char* stPrefix;
  } cases[] = {
      {R"({"match": "found", "id": "qyx"})", 0, "qyx"},
      {R"({"match": "found", "id": "qyfailyy"})", 0, "qy"},
      {R"({"match": "none"})", 0, "qy"},
      {nullptr, 0, "qyfailxx"},
      {"", 1001, "qyfailxx"},  // the guest account is tied to it, so the server isn't asked
  };
  for (auto& expected : cases) {
    testing::GameContext nextRun;
    startUp();
    store(KstorageKey::MachineId, stMadeUp);
    store(KstorageKey::GuestUserId, expected.useridGuest);
    MachineId::init();
    ASSERT_EQ(asked(), expected.useridGuest ? "" : "finger");
    if (expected.useridGuest) {
      EXPECT_EQ(MachineId::id(), stMadeUp);
    } else if (expected.answer) {
      answer(expected.answer);
    } else {
      failToAnswer();
      EXPECT_TRUE(log.took("could not parse json"));
    }
    EXPECT_TRUE(MachineId::id().starts_with(expected.stPrefix)) << MachineId::id();
    EXPECT_EQ(MachineId::id().starts_with("qyfail"), std::string_view(expected.stPrefix).starts_with("qyfail"));
    EXPECT_EQ(stored(KstorageKey::MachineId), MachineId::id());
  }
}

TEST_F(MachineIdTest, outlivesTheCookiesOfABrowser) {
  testing::GameContext browser(Kenv::Home, Kworld::Corvella, Kruntime::Web);
  startUp();
  testing::CookiePage page;
  page.results["MBX.web.getScreenInfo"] = "1920x1080";
  page.evercookies["machineid"] = "qykept";
  MachineId::init();
  page.answerEvercookie();
  EXPECT_EQ(MachineId::id(), "qykept");

  testing::GameContext madeUp(Kenv::Home, Kworld::Corvella, Kruntime::Web);
  startUp();
  page.evercookies["machineid"] = "qyfail1";
  MachineId::init();
  page.answerEvercookie();
  EXPECT_EQ(asked(), "finger");
  EXPECT_EQ(variable("finger2").size(), 32u);
  answer(R"({"match": "found", "id": "qynamed"})");
  EXPECT_EQ(page.cookies["machineid"].text(), "qynamed");
  EXPECT_EQ(page.evercookies["machineid"].text(), "qynamed");
}

}  // namespace services
