/*
 * Plays the exchange against a scripted web server and a scripted page, and checks the variables
 * sent, the calls made to the page and the moment of the final callback. The first test follows
 * the successful path, the second the failures and the device on which no request is made.
 */
#include "services/login/HelperAdPixels.h"

#include <gtest/gtest.h>

#include "platform/web_page/WebPage.h"
#include "services/game_context/HelperBrowser.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"

namespace services {

namespace helperAdPixelsTest_cpp {

// Sets up a desktop browser with a main address in https. The constructor's body runs after the
// members declared below it exist, so the settings are made within the game context.
class HelperAdPixelsTest : public ::testing::Test {
 public:
  HelperAdPixelsTest() {
    AxiomaticSettings::mkFromJSON(R"({"env": "qyhome", "world": "corvella", "main-url": "https://web/qy/"})");
    Plat::initDeviceValues(Kdevprofile::BrowserGoogleChrome, Kdistributor::WebStore);
  }
  // Joins the variables of one request as "name=value ", which lets a test compare them all at
  // once.
  std::string sent(int irequest) {
    std::string stSent;
    for (const auto& [name, value] : http.request(irequest).variables) stSent += text(name, "=", value, " ");
    return stSent;
  }
  void onDone(int32_t userid) { stDone += text(userid, ";"); }

  testing::Frames frames;
  testing::GameContext context{Kenv::Home, Kworld::Corvella, Kruntime::Web};
  testing::Log log;
  platform::ScriptedHttp http;
  platform::ScriptedWebPage page;
  std::string stDone;
};

TEST_F(HelperAdPixelsTest, hasThePageFireThemAndReportsBack) {
  const char* stPixels = R"({"pixels": [{"id": 7, "url": "//partner/a"}, {"id": "x", "url": "http://partner/b"}]})";
  page.results = {{"isReady", true}, {"onPixelEvent", true}};
  HelperAdPixels::start(1001, {this, &HelperAdPixelsTest::onDone});
  EXPECT_EQ(sent(0), "action=1 userID=1001 ");
  http.answer(0, stPixels);
  EXPECT_EQ(sent(1), R"(action=2 userID=1001 pixels={"pixels":[{"id":7,"state":1},{"id":"x","state":1}]} )");
  // Drops the readiness queries, so the comparison holds however many the helper makes.
  std::erase(page.calls, "isReady");
  EXPECT_EQ(page.calls, (std::vector<std::string>{"onPixelEvent(TriggerPixel, https://partner/a)",
                                                  "onPixelEvent(TriggerPixel, http://partner/b)"}));
  // The pixels have fired, but the callback must wait for the answer to the report.
  EXPECT_EQ(stDone, "");
  http.answer(1, "{}");
  EXPECT_EQ(stDone, "1001;");
  EXPECT_TRUE(log.took("HelperAdPixels updated 2 ad pixels"));
}

TEST_F(HelperAdPixelsTest, goesOnWhateverFails) {
  // The callback comes also if the page isn't ready, and if the server doesn't answer.
  HelperAdPixels::start(1, {this, &HelperAdPixelsTest::onDone});
  // No page results are scripted here, so the call fails and the pixel is reported with state 2.
  http.answer(0, R"({"pixels": [{"id": 7, "url": "//partner/a"}]})");
  EXPECT_EQ(sent(1), R"(action=2 userID=1 pixels={"pixels":[{"id":7,"state":2}]} )");
  http.answer(1, {.status = 500});
  HelperAdPixels::start(2, {this, &HelperAdPixelsTest::onDone});
  // "null" is not empty but parses to nothing, which makes the first step fail; no report follows,
  // and the callback comes right away.
  http.answer(2, "null");
  EXPECT_TRUE(log.took("Could not parse") && log.took("getPixelsComplete failed"));
  EXPECT_EQ(stDone, "1;2;");

  // On phones the web server isn't asked.
  Plat::initDeviceValues(Kdevprofile::TabletiPad3, Kdistributor::WebStore);
  HelperAdPixels::start(3, {this, &HelperAdPixelsTest::onDone});
  EXPECT_EQ(stDone, "1;2;");
  frames.next();
  EXPECT_EQ(stDone, "1;2;3;");
  // Two requests came from user 1, one from user 2 and none from user 3.
  EXPECT_EQ(http.crequest(), 3);
}

}  // namespace helperAdPixelsTest_cpp

}  // namespace services
