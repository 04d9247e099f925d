#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace testing {
class GameContext;
}

namespace services {

// What developers and tests change for one run, before the start-up reads it: whose servers are used, and how the
// graphics are set up. It also writes the settings documents of runs against a developer's servers.
//
// From outside the servers are named by one environment variable, in the words with which the local stand-in announces
// itself; a port alone means one of this machine:
//
//   CORVELLA_SERVERS="web=8080 game=9310"
//   CORVELLA_SERVERS="web=test.example:80 game=test.example:9310"
//
// The web server's address then takes the place of the one in the start-up settings, in every kind of run.
class HelperDeveloper {
 public:
  static constexpr std::string_view kLocalhost = "localhost";

  // For the start-up, first thing.
  static void readEnvironment();
  // Takes what the variable holds. What can't be understood is left out, with a warning.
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
  // The main URL names this machine.
  static bool fRunningOnDeveloperMachine();

  // Set by the start-up debug menu; empty texts leave the choice to the client.
  inline static std::string stOverrideTexture, stOverrideResolution, stGlazeRenderProfile;
  inline static bool fForceSoftwareRenderMode = false;

  // The two settings documents.
  static std::string genAxiomaticJson();
  static std::string genWebserverJson();

 private:
  friend class testing::GameContext;
  struct State {
    std::string stWebServerHost, stGameServerHost;
    int32_t portWebServer = 8080, portGameServer = 9310;  // 0 stands for 80
  };
  static State s_state;
};

}  // namespace services
