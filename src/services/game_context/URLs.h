#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/network/Url.h"

namespace testing {
class GameContext;
}

namespace services {

// The servers' addresses, and the signed-in player. They are set during the start-up from the settings documents, the
// hosting page and the sign-in. Every address that the client requests begins with one of these. Values that aren't
// known yet are empty.
class URLs {
 public:
  // The developers' account, for game servers that don't ask for a sign-in.
  static constexpr int32_t useridDefault = 3, privateidDefault = 0;
  static constexpr std::string_view sessionidDefault = "123_3";

  // Addresses of the web server and the content.
  static std::string urlMain();
  static std::string urlCdn();
  static std::string urlModules();
  static std::string urlImage();
  static std::string urlGameImage();
  static std::string urlCdnDynamicPersonal();
  static std::string urlCdnDynamicCommon();
  static std::string urlS3ImageBucket();
  static std::string stWebServer();
  static int32_t portWebServer();
  static bool fWebServersInitialized();

  static const std::string& stGameServer() { return s_state.stGameServer; }
  static int32_t portGameServer() { return s_state.portGameServer; }
  static bool fGameServersInitialized() { return !s_state.stGameServer.empty(); }

  // The signed-in player. Whoever has the session id is signed in: it must appear in no log and in no message.
  static int32_t userid() { return s_state.userid; }
  static const std::string& sessionid() { return s_state.sessionid; }

  // The address of the page that hosts a browser build.
  static const std::string& urlBrowser() { return s_state.urlBrowser; }
  static bool fUrlBrowserIsHttps() { return s_state.urlBrowser.starts_with("https:"); }
  // A variable of the page's query, or empty. Throws outside a browser.
  static std::string urlBrowserVars(std::string_view name);
  // The place or feature that the page wants the client to open first.
  static std::string deeplinkBrowser();

  // Logs the addresses.
  static void dump();

  // Only the start-up calls this.
  static void initLoginCredentials(int32_t userid, std::string_view sessionid);
  static void initUrlBrowser(std::string_view url);
  static void updateMainURL(std::string_view url) { s_state.urlMain = url; }
  static void updateGameServer(std::string_view stHost, int32_t port);

 private:
  friend class testing::GameContext;
  struct State {
    std::string urlMain;  // from the server that phones ask first
    std::string stGameServer;
    int32_t portGameServer = 0;
    int32_t userid = 0;
    std::string sessionid;
    std::string urlBrowser;
    platform::UrlVariables urlBrowserVars;
  };
  static State s_state;
};

}  // namespace services
