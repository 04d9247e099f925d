/*
 * Tests the settings, the addresses drawn from them, and the knowledge of the device. Each test
 * makes a `testing::GameContext` for the static state it works on, and a `testing::Log` that it
 * asks for the expected messages. The settings are fed with documents from `HelperDeveloper`,
 * whole or damaged on purpose, and the results are read through the same static getters that the
 * client uses.
 */
#include "services/game_context/Settings.h"

#include <gtest/gtest.h>

#include "base/Error.h"
#include "platform/formats/Json.h"
#include "testing/ErrorDialogs.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"

namespace services {

using platform::Json;

TEST(Settings, ofADeveloperNameOnlyTheDevelopersServers) {
  testing::Log log;
  testing::GameContext context;
  // Entries are separated by spaces. A port alone stands for localhost, as the addresses below
  // show; an entry with a port that isn't a number, or with an unknown server, is refused with a
  // message.
  HelperDeveloper::overrideServers("web=18080 game=test.example:19310 web=test:x beer=5");
  EXPECT_TRUE(log.took("no such server: web=test:x"));
  EXPECT_TRUE(log.took("no such server: beer=5"));
  EXPECT_EQ(HelperDeveloper::stGameServerAndPort(), "test.example:19310");

  AxiomaticSettings::mkFromJSON(HelperDeveloper::genAxiomaticJson());
  EXPECT_EQ(URLs::urlMain(), "http://localhost:18080/qy/");
  EXPECT_EQ(URLs::portWebServer(), 18080);
  EXPECT_TRUE(HelperDeveloper::fRunningOnDeveloperMachine());
  // The address in the start-up settings doesn't replace the one that a developer has set.
  AxiomaticSettings::mkFromJSON(R"({"env": "brannock", "main-url": "https://live.example/qy/", "world": "corvella"})");
  EXPECT_EQ(URLs::urlMain(), "http://localhost:18080/qy/");

  ASSERT_TRUE(WebServerSettings::mkFromJSON(HelperDeveloper::genWebserverJson()));
  EXPECT_EQ(URLs::urlImage(), "http://localhost:18080/");
  EXPECT_EQ(URLs::urlModules(), "http://localhost:18080/qy//modules");
  EXPECT_EQ(WebServerSettings::instance()->landing, 103);
  EXPECT_TRUE(WebServerSettings::instance()->future);
}

TEST(Settings, areReadAsFarAsTheyCanBe) {
  testing::Log log;
  testing::GameContext context;
  Json document = Json::parse(HelperDeveloper::genWebserverJson());
  // The first "/i/" is at 11, but the one at the end is at 16 = 19 - 3, so nothing is cut.
  document.set("image", "http://host/i/zv/i/");
  // Texts that look like a number and a flag: they aren't converted, but replaced by 0 and false.
  document.set("landing", "103");
  document.set("future", "true");
  // A null value is treated like the missing key below: both are reported as missing, and read as
  // "null".
  document.set("cdn", Json());
  document.remove("facebook-canvas-url");
  const WebServerSettings* settings = WebServerSettings::mkFromJSON(document.write());
  ASSERT_TRUE(settings);
  EXPECT_EQ(settings->image, "http://host/i/zv/i/") << "only an \"/i/\" that is the first one is cut";
  EXPECT_EQ(settings->landing, 0);
  EXPECT_FALSE(settings->future);
  EXPECT_EQ(settings->cdn, "null");
  // This field is read after the damaged ones, which shows that a complaint doesn't stop the
  // reading.
  EXPECT_EQ(settings->googleAnalyticsAccount, "UA-00000000-0");
  for (const char* complaint :
       {"Parameter is not a int, landing= \"103\"", "Parameter is not a Boolean, future= \"true\"",
        "Parameter cdnis missing or null", "Parameter facebook-canvas-urlis missing or null"}) {
    EXPECT_TRUE(log.took(complaint)) << complaint;
  }
}

TEST(Settings, thatCannotBeReadAreToldOf) {
  testing::Log log;
  testing::GameContext context;
  testing::ErrorDialogs dialogs;
  std::string whole = HelperDeveloper::genWebserverJson();
  // An empty answer, a page in place of JSON, and a document cut off after 300 characters.
  for (const std::string& json : {std::string(), std::string("<html>Bad gateway</html>"), whole.substr(0, 300)}) {
    EXPECT_FALSE(WebServerSettings::mkFromJSON(json));
    EXPECT_TRUE(log.took("SettingsBase: json parsing error: "));
    // The failed object has replaced the former one, and its `cdn` was never filled.
    EXPECT_EQ(URLs::urlCdn(), "");
  }
  // One dialog for each of the three texts, so index 2 below is the last.
  ASSERT_EQ(dialogs.count(), 3);
  EXPECT_NE(dialogs[2].stMessage.find("Could not read the web server's settings"), std::string::npos);

  // Unlike the web server's settings, the start-up settings have no dialog for this, and the error
  // reaches the caller.
  EXPECT_THROW(AxiomaticSettings::mkFromJSON("{\"env\""), Error);
  EXPECT_FALSE(URLs::fWebServersInitialized());
}

TEST(Settings, thatAreLateAreToldOf) {
  testing::Log log;
  testing::GameContext context;
  testing::ErrorDialogs dialogs;
  testing::Frames frames;
  WebServerSettings::await(nullptr);
  // Ten milliseconds more than the limit of 20 seconds in `await()`.
  frames.pass(20'010);
  ASSERT_EQ(dialogs.count(), 1);
  EXPECT_NE(dialogs[0].stMessage.find("- Could not load the web server's settings"), std::string::npos);
  // Settings that come after the dialog has opened still count, and close it.
  WebServerSettings::mkFromJSON(HelperDeveloper::genWebserverJson());
  EXPECT_FALSE(dialogs[0].fOpen);
}

TEST(URLs, knowTheHostingPage) {
  testing::Log log;
  testing::GameContext context(Kenv::Home, Kworld::Corvella, Kruntime::Web);
  // Covers an escaped slash, a plus sign for a space, a name without a value, a pair with neither
  // name nor value, and a percent sign that begins no escape and is kept.
  URLs::initUrlBrowser("https://site/play?link=slots%2Fgold+rush&loginid=s3cret&debug&=&x=100%");
  EXPECT_EQ(URLs::deeplinkBrowser(), "slots/gold rush");
  EXPECT_EQ(URLs::urlBrowserVars("loginid"), "s3cret");
  EXPECT_EQ(URLs::urlBrowserVars("debug"), "");
  EXPECT_EQ(URLs::urlBrowserVars("x"), "100%");
  EXPECT_TRUE(URLs::urlS3ImageBucket().starts_with("https://"));

  URLs::initLoginCredentials(1001, "s3cret");
  URLs::dump();
  EXPECT_TRUE(log.took("page: https://site/play"));
  EXPECT_TRUE(log.took("user id: 1001"));
  // The text occurs both in the page's address and in the credentials, and neither may get into
  // the log through `dump()`.
  EXPECT_FALSE(log.took("s3cret"));

  // An address with an empty query must also clear the deep link of the one before.
  URLs::initUrlBrowser("http://site/play?");
  EXPECT_EQ(URLs::deeplinkBrowser(), "");
  testing::GameContext installed;
  EXPECT_EQ(URLs::deeplinkBrowser(), "");
  EXPECT_THROW(URLs::urlBrowserVars("link"), Error);
}

TEST(Plat, knowsTheDeviceByItsProfile) {
  testing::Log log;
  testing::GameContext browser(Kenv::Home, Kworld::Corvella, Kruntime::Web);
  EXPECT_EQ(Kdevprofile::fromPlatformId(703), Kdevprofile::BrowserSafari);
  EXPECT_EQ(Kdevprofile::fromModelName("ipad3"), Kdevprofile::TabletiPad3);
  // The name isn't matched to a row, so the result is the guess for the running system, here a
  // desktop.
  EXPECT_EQ(Kdevprofile::fromModelName("iphone6splus"), Kdevprofile::UnknownDesktopBrowser);
  EXPECT_TRUE(log.took("guessing: {Kdevprofile: id=7, model=unknown desktop}"));
  // No profile has been set in this context, so the number is that of `Kdevprofile::Unknown`.
  EXPECT_EQ(Plat::idPlat(), -1);
  EXPECT_TRUE(log.took("before it's set"));
  EXPECT_THROW(Kdistributor::fromName("Corner shop"), Error);

  // The flags are joined in the order of the tests in the loop, and "mobile " brings its own
  // space. `TabletiPad3` is numbered between 100 and 199 and counts as an iPad; the generic iPad
  // is not, and counts as a phone.
  struct {
    const Kdevprofile& kdevprofile;
    const Kruntime& kruntime;
    const char* flags;
  } cases[] = {
      {Kdevprofile::TabletiPad3, Kruntime::FakedDesktopMobile, "mobile iPad"},
      {Kdevprofile::TabletiPadGeneric, Kruntime::Mobile, "mobile phone"},
      {Kdevprofile::BrowserGoogleChrome, Kruntime::StandAlone, "desktop"},
      {Kdevprofile::Unknown, Kruntime::StandAlone, ""},
  };
  for (auto& expected : cases) {
    testing::GameContext context(Kenv::Home, Kworld::Corvella, expected.kruntime);
    Plat::initDeviceValues(expected.kdevprofile, Kdistributor::WebStore);
    std::string flags;
    if (Plat::fDesktop()) flags += "desktop";
    if (Plat::fMobile()) flags += "mobile ";
    if (Plat::fIpad()) flags += "iPad";
    if (Plat::fPhone()) flags += "phone";
    EXPECT_EQ(flags, expected.flags) << expected.kdevprofile.toString();
  }
  EXPECT_TRUE(log.took("device profile is degenerate: {Kdevprofile: id=-1"));
}

}  // namespace services
