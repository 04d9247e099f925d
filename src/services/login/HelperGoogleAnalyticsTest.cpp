/*
 * Sends events through scripted HTTP and compares the addresses that come out, first as a mobile
 * app and then as a web page with a signed-in player. It also checks that the device's id is
 * created once, stored and used again, and that a failed hit leaves no trace in the log.
 */
#include "services/login/HelperGoogleAnalytics.h"

#include <gtest/gtest.h>

#include <regex>

#include "platform/web_page/WebPage.h"
#include "services/storage/HelperSharedObject.h"
#include "testing/GameContext.h"
#include "testing/Log.h"

namespace services {

TEST(HelperGoogleAnalytics, tellsEventsToTheWebServer) {
  testing::Log log;
  platform::ScriptedHttp http;
  // Without a stored id, the first event has to create one.
  HelperSharedObject::remove(KstorageKey::GUID);
  std::string stid;
  {
    testing::GameContext context;
    AxiomaticSettings::mkFromJSON(R"({"env": "qyhome", "world": "corvella", "main-url": "http://localhost:8080/qy/"})");
    WebServerSettings::mkFromJSON(HelperDeveloper::genWebserverJson());
    Plat::initDeviceValues(Kdevprofile::TabletiPad3, Kdistributor::WebStore);
    HelperGoogleAnalytics::track(Kgoogleanalytics::Heartbeat);
    HelperGoogleAnalytics::trackLowVolume(Kgoogleanalytics::SpentCoins, "a b&c\xC3\xA9\xE2\x82\xAC", "7");
    http.answer(0, "");
    http.answer(1, {.status = 500});
    http.answer(2, {.status = 500});
  }
  std::smatch match;
  std::string url = http.request(0).url;
  // Group 1 catches the new id. The back reference \2 demands that the screen equals the brand, as
  // no screen was named.
  ASSERT_TRUE(std::regex_match(
      url, match,
      std::regex(R"(http://localhost:8080/collect\?v=1&tid=UA-00000000-0&t=event&cid=([0-9A-F-]{36})&ec=qyhome)"
                 R"(&ea=Heartbeat&ds=app&an=(\w+)&cd=\2&z=0\.\d+(e-\d+)?&v=)")))
      << url;
  stid = match[1];
  EXPECT_TRUE(std::regex_match(stid, std::regex("[0-9A-F]{8}-([0-9A-F]{4}-){3}[0-9A-F]{12}"))) << stid;
  EXPECT_EQ(HelperSharedObject::readString(KstorageKey::GUID), stid);
  // The second event must carry the id of the first. Its label shows the three ways of escaping:
  // %20 and %26 for ASCII, %E9 for Latin-1 and %u20AC beyond it.
  EXPECT_TRUE(
      http.request(1).url.starts_with(text("http://localhost:8080/collect?v=1&tid=UA-51860274-3&t=event&cid=", stid,
                                           "&ec=qyhome&ea=SpentCoins&el=a%20b%26c%E9%u20AC&ev=7&ds=app&")))
      << http.request(1).url;
  EXPECT_TRUE(log.took("Google tracked Heartbeat"));
  EXPECT_FALSE(log.took("Google tracked") || log.took("WARNING"));

  // A run in a web page, with a signed-in player.
  platform::ScriptedWebPage page;
  page.results = {{"MBX.web.getCookie", ""}, {"MBX.web.setCookie", ""}};
  testing::GameContext context(Kenv::Home, Kworld::Corvella, Kruntime::Web);
  Plat::initDeviceValues(Kdevprofile::BrowserGoogleChrome, Kdistributor::WebStore);
  URLs::initUrlBrowser("http://a/?gclid=x1");
  HelperGoogleAnalytics::useridMe = 1001;
  HelperGoogleAnalytics::track(Kgoogleanalytics::SignUpView);
  // The user id is static, so it is set back before other tests run.
  HelperGoogleAnalytics::useridMe = 0;
  // On the web, without a screen, nothing stands between "ds" and "gclid". The first part took up
  // requests 0 to 2, so this event is number 3.
  EXPECT_NE(http.request(3).url.find("&ea=SignUpView&uid=1001&ds=web&gclid=x1&z="), std::string::npos)
      << http.request(3).url;
}

}  // namespace services
