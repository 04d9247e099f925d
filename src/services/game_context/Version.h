#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace testing {
class GameContext;
}

namespace services {

// Fixed when the client is built.
struct VersionClient {
  static constexpr std::string_view version = "239.5764.18.2017-04-11";
};
struct GenBuildSettings {
  static constexpr bool fDebug = false, fTelemetry = false, fDeveloperBuild = false;
};

// The versions of the client and of the servers. Files are asked for by version, so that a new one replaces what was
// cached.
class Version {
 public:
  static constexpr std::string_view client() { return VersionClient::version; }
  // Empty until the web server's settings are read.
  static const std::string& serverMain() { return s_state.stServerMain; }
  static const std::string& serverCore() { return s_state.stServerCore; }

  // For the start-up only.
  static void init(std::string_view stServerMain, std::string_view stServerCore) {
    s_state = {std::string(stServerMain), std::string(stServerCore)};
  }

 private:
  friend class testing::GameContext;
  struct State {
    std::string stServerMain, stServerCore;
  };
  inline static State s_state;
};

}  // namespace services
