#pragma once

#include <string>

#include "base/Callback.h"

namespace services {
class CancelableTimeout;
}

namespace app {

// The first requests of a start, to the web server.
class MobileStartupServlets {
 public:
  // Receives the web server's settings document, or an empty text if it couldn't be loaded.
  using Retrieved = Callback<void(const std::string& json)>;

  static void queryStartupSettingsServlet(const std::string& urlPrefix, const Retrieved& callback);
  // Asks whether a phone may start, and with which server. If there is maintenance, or the player chooses to stop or to
  // update, the start ends there.
  static void queryMobileServer(const Retrieved& callback);
};

// Asks which game server hosts a place, and stores the answer in `URLs`. If there is no usable answer, the player is
// told so and can let it ask again.
class HelperGameServerHost : public virtual Object {
 public:
  using Told = Callback<void(HelperGameServerHost* host)>;
  explicit HelperGameServerHost(const Told& callback) : m_callback(callback) {}

  // Starts the request. It calls back once, when the server is known.
  void connect(int32_t idPlace, int32_t idOwner = 0);
  void cancel();

 private:
  void ask();
  void onAnswer(const std::string& stAnswer);

  KeptCallback<void(HelperGameServerHost*)> m_callback;
  Ref<CancelableTimeout> m_timeout;
  int32_t m_idPlace = 0, m_idOwner = 0;
  std::string m_stError;
};

class HelperExternalMeddlingDetector {
 public:
  // Tries to load a file that ad blockers usually block, and reports whether it was blocked.
  static void detectMeddling(const Callback<void(bool fBlocked)>& fnfMeddling);
};

}  // namespace app
