#pragma once

#include <string>
#include <string_view>

#include "platform/web_page/WebPage.h"

namespace testing {
class GameContext;
}

namespace services {

// The connection to the web page that hosts a browser build. It also opens web addresses, on every device. The page can
// be called only after its script has said that it is ready.
class HelperBrowser {
 public:
  using Arguments = platform::WebPage::Arguments;

  // A page of our own web server opens with the signed-in player's session. A double click opens only one window.
  static void openWindow(std::string_view url, std::string_view stWindow = "_blank");
  // Shows a web page above the hosting one, with a message. Outside a browser it does nothing.
  static void openOverlay(std::string_view url, std::string_view message);
  // Leaves the client for this address: in the hosting page, or otherwise in the device's browser.
  static void navigateTo(std::string_view url, bool fPost = false);

  // The following are for the client's own infrastructure. Those that call the page throw without one, or before it is
  // ready; an error in the page is logged and returns null.
  static void setIdsForRequests(std::string_view stSessionId, std::string_view stUserId);
  static platform::Json externalCall(std::string_view functionName, const Arguments& arguments = {});
  static bool registerExternalCallback(std::string_view name, const Callback<void(const Arguments&)>& fn);
  static void delayUntilJSReady(const Callback<void()>& fnCallback);
  static bool fJavaScriptReady();

  static std::string getBrowserAgent();
  static bool fChrome() { return fAgentNames("chrome"); }
  static bool fSafari() { return fAgentNames("safari"); }
  static bool fFirefox() { return fAgentNames("firefox"); }
  static bool fIE() { return fAgentNames("msie"); }

 private:
  friend class testing::GameContext;
  struct State {
    bool fJSReady = false;
    std::string stSessionId, stUserId;
    std::string urlOpened;
    double secondsOpened = 0;
  };
  static State s_state;

  static bool fAgentNames(std::string_view stBrowser);
};

// The splash screen: a picture with which the hosting page covers the client until there is something to see.
class HelperSplashScreen {
 public:
  // Only the start-up calls this.
  static void setFShowingSplashScreen(bool fShowing) { s_fShowing = fShowing; }
  static void clearSplashScreen();

 private:
  friend class testing::GameContext;
  inline static bool s_fShowing = false;
};

}  // namespace services
