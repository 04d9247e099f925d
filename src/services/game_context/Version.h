#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace testing {
class GameContext;
}

namespace services {

// The client's version, fixed when it is built.
struct VersionClient {
  static constexpr std::string_view version = "239.5764.18.2017-04-11";
};
struct GenBuildSettings {
  static constexpr bool fDebug = false, fTelemetry = false, fDeveloperBuild = false;
};

// The versions of the client and of the servers. Files are requested with a version in their address, so that a new one
// isn't taken from a cache.
class Version {
 public:
  static constexpr std::string_view client() { return VersionClient::version; }
  // Empty until the web server's settings are read.
  static const std::string& serverMain() { return s_state.stServerMain; }
  static const std::string& serverCore() { return s_state.stServerCore; }

  // Only the start-up calls this.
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
