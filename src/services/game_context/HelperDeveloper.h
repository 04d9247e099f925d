#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace testing {
class GameContext;
}

namespace services {

// Overrides that developers and tests set before the start-up: which servers are used, and how the graphics are set up.
// It also writes the settings documents for runs against a developer's servers.
//
// An environment variable can name the servers, in the words with which the local stand-in announces itself. A port
// alone means this machine:
//
//   CORVELLA_SERVERS="web=8080 game=9310"
//   CORVELLA_SERVERS="web=test.example:80 game=test.example:9310"
//
// The web server's address then replaces the one in the start-up settings, whatever the runtime.
class HelperDeveloper {
 public:
  static constexpr std::string_view kLocalhost = "localhost";

  // The start-up calls this first.
  static void readEnvironment();
  // Reads the variable's value. A part that can't be read is skipped, with a warning.
  static void overrideServers(std::string_view stServers);

  static bool fOverrideWebServer() { return !s_state.stWebServerHost.empty(); }
  static bool fOverrideMobileHosts() { return fOverrideWebServer() && !s_state.stGameServerHost.empty(); }
  static std::string stWebServerHost();
  static std::string stGameServerHost();
  static int32_t portWebServer() { return s_state.portWebServer; }
  static int32_t portGameServer() { return s_state.portGameServer; }
  static std::string stWebServerAndPort();
  static std::string stGameServerAndPort();
  static std::string urlMain();

  static bool fStandAlone();
  // Whether the main URL names this machine.
  static bool fRunningOnDeveloperMachine();

  // Set by the start-up debug menu; if empty, the client chooses.
  inline static std::string stOverrideTexture, stOverrideResolution, stGlazeRenderProfile;
  inline static bool fForceSoftwareRenderMode = false;

  // These write the two settings documents.
  static std::string genAxiomaticJson();
  static std::string genWebserverJson();

 private:
  friend class testing::GameContext;
  struct State {
    std::string stWebServerHost, stGameServerHost;
    int32_t portWebServer = 8080, portGameServer = 9310;  // 0 means port 80
  };
  static State s_state;
};

}  // namespace services
