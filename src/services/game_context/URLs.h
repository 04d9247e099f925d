#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/network/Url.h"

namespace testing {
class GameContext;
}

namespace services {

// Where the servers are, and who is signed in. Filled during the start-up from the settings documents, the hosting page
// and the sign-in; every address that the client asks for begins with one of these. What isn't known yet is empty.
class URLs {
 public:
  // The developers' session, for game servers that ask for none.
  static constexpr int32_t useridDefault = 3, privateidDefault = 0;
  static constexpr std::string_view sessionidDefault = "123_3";

  // The web server, and the content.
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

  // The signed-in player. The session id signs in whoever has it: it belongs in no log and in no message.
  static int32_t userid() { return s_state.userid; }
  static const std::string& sessionid() { return s_state.sessionid; }

  // The hosting page of a browser build.
  static const std::string& urlBrowser() { return s_state.urlBrowser; }
  static bool fUrlBrowserIsHttps() { return s_state.urlBrowser.starts_with("https:"); }
  // A variable of the page's query, empty when it has none of that name. Throws in every other runtime.
  static std::string urlBrowserVars(std::string_view name);
  // The place or feature at which the page asks to begin.
  static std::string deeplinkBrowser();

  // Writes the addresses to the log.
  static void dump();

  // For the start-up only.
  static void initLoginCredentials(int32_t userid, std::string_view sessionid);
  static void initUrlBrowser(std::string_view url);
  static void updateMainURL(std::string_view url) { s_state.urlMain = url; }
  static void updateGameServer(std::string_view stHost, int32_t port);

 private:
  friend class testing::GameContext;
  struct State {
    std::string urlMain;  // named by the server that phones ask first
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
