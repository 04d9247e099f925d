/*
 * Tests HelperBrowser in its two situations: on a device without a hosting page, where a
 * ScriptedBrowser records the opened addresses, and inside a ScriptedWebPage, which answers from
 * its results and records its calls. The second test also moves time forward by frames to drive
 * the polling for readiness.
 */
#include "services/game_context/HelperBrowser.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "platform/network/OpenUrl.h"
#include "testing/Calls.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"

namespace services {

TEST(HelperBrowser, opensOurOwnPagesWithTheSession) {
  testing::Log log;
  testing::GameContext context;
  platform::ScriptedBrowser browser;
  // Has no slash at the end, so that "/qyte/" below begins alike and must still open without the
  // session.
  URLs::updateMainURL("http://web.example/qy");
  HelperBrowser::openWindow("http://web.example/qy/terms?a=1");
  HelperBrowser::setIdsForRequests("s3cret", "1001");
  // The first address was opened a moment ago, but now gets the ids and so counts as a new one.
  // The last two are equal, and only one of them opens.
  for (const char* url : {"http://web.example/qy/terms?a=1", "http://web.example/qyte/", "https://help.example/",
                          "https://help.example/"}) {
    HelperBrowser::openWindow(url);
  }
  HelperBrowser::navigateTo("http://pay.example/");
  EXPECT_EQ(browser.rgurl,
            (std::vector<std::string>{"http://web.example/qy/terms?a=1",
                                      "http://web.example/qy/terms?a=1&sessionID=s3cret&userID=1001",
                                      "http://web.example/qyte/", "https://help.example/", "http://pay.example/"}));
  EXPECT_TRUE(log.took("opening url: http://web.example/qy/terms?a=1"));
  EXPECT_FALSE(log.took("s3cret"));
  EXPECT_THROW(HelperBrowser::externalCall("isReady"), Error);
  HelperBrowser::openOverlay("http://pay.example/", "Wait");
}

TEST(HelperBrowser, talksToAPageThatIsReady) {
  testing::Log log;
  testing::GameContext context(Kenv::Home, Kworld::Corvella, Kruntime::Web);
  testing::Frames frames;
  platform::ScriptedWebPage page;
  bool fReady = false;
  testing::Calls ready([&] { fReady = true; });
  HelperBrowser::delayUntilJSReady(ready);
  EXPECT_THROW(HelperBrowser::externalCall("onPixelEvent"), Error);
  // The page is asked at about 250, 500, 750 and 1000 ms, and has no isReady yet. The next test is
  // due at 1250 ms, which the 160 ms below reach.
  frames.pass(1100);
  page.results["isReady"] = true;
  EXPECT_FALSE(fReady);
  frames.pass(160);
  EXPECT_TRUE(fReady);
  EXPECT_TRUE(log.took("JS not ready, retrying..."));
  // Of the four failed tests only the first leaves a line, and it has been taken already.
  EXPECT_FALSE(log.took("JS not ready, retrying..."));

  page.results["window.navigator.userAgent.toString"] = "Chrome/5 Safari/7";
  EXPECT_FALSE(HelperBrowser::fChrome());
  EXPECT_TRUE(HelperBrowser::fSafari());
  EXPECT_TRUE(HelperBrowser::externalCall("missing", {"a"}).fNone());
  EXPECT_TRUE(log.took("error calling missing : missing is not a function"));

  page.calls.clear();
  // Even an empty result makes the function exist; without one the call would fail like "missing"
  // above.
  page.results["MBX.web.urlRedirect"] = page.results["create_overlay"] = platform::Json();
  page.results["MBX.web.urlRedirectPost"] = platform::Json();
  HelperBrowser::navigateTo("http://a/");
  HelperBrowser::navigateTo("http://b/", true);
  HelperBrowser::openOverlay("http://c/", "Wait");
  EXPECT_EQ(page.calls,
            (std::vector<std::string>{"MBX.web.urlRedirect(url_redirect, http://a/)",
                                      "MBX.web.urlRedirectPost(http://b/)", "create_overlay(http://c/, Wait)"}));
}

}  // namespace services
