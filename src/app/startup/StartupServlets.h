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
  // Gets the web server's settings document; an empty text when it couldn't be had.
  using Retrieved = Callback<void(const std::string& json)>;

  static void queryStartupSettingsServlet(const std::string& urlPrefix, const Retrieved& callback);
  // Phones ask first whether they may go on, and with which server. Maintenance, and the advice to stop or to update,
  // end the start there.
  static void queryMobileServer(const Retrieved& callback);
};

// Asks which game server hosts a place, and enters that in `URLs`.
class HelperGameServerHost : public virtual Object {
 public:
  using Told = Callback<void(HelperGameServerHost* host)>;
  explicit HelperGameServerHost(const Told& callback) : m_callback(callback) {}

  // Starts the request. It calls back once.
  void connect(int32_t idPlace, int32_t idOwner = 0);
  bool fSucceeded() const { return m_fAnswered && m_stError.empty(); }
  const std::string& stError() const { return m_stError; }

 private:
  void onAnswer(const std::string& stAnswer);

  KeptCallback<void(HelperGameServerHost*)> m_callback;
  Ref<CancelableTimeout> m_timeout;
  std::string m_stError;
  bool m_fAnswered = false;
};

class HelperExternalMeddlingDetector {
 public:
  // Loads a file of the kind that ad blockers hold back, and tells whether it was.
  static void detectMeddling(const Callback<void(bool fBlocked)>& fnfMeddling);
};

}  // namespace app
