#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "base/Callback.h"
#include "base/Ref.h"

namespace platform {
class Json;
}
namespace testing {
class GameContext;
}

namespace services {

class CancelableTimeout;

// A JSON document that configures the run. If a key is missing, or has another type than expected, an error is logged,
// and "null", false or 0 is taken.
class SettingsBase {
 public:
  const std::string& stSource() const { return m_stSource; }

 protected:
  explicit SettingsBase(std::string_view stSource) : m_stSource(stSource) {}

  std::string getStringParam(std::string_view key, const platform::Json& params) const;
  bool getBooleanParam(std::string_view key, const platform::Json& params) const;
  int32_t getIntParam(std::string_view key, const platform::Json& params) const;
  void fail(std::string_view stMessage) const;

 private:
  void check(std::string_view key, const platform::Json& value, std::string_view stKind, bool fOfKind) const;

  std::string m_stSource;
};

// The start-up settings: the environment and the world, and the address of the web server.
class AxiomaticSettings : public SettingsBase {
 public:
  std::string stEnv, urlMain, stWorld;

  // Only the start-up calls this. Throws an Error if the text isn't JSON.
  static const AxiomaticSettings& mkFromJSON(std::string_view json);
  // Null until the settings are read.
  static const AxiomaticSettings* instance() { return s_state.get(); }

 private:
  friend class testing::GameContext;
  explicit AxiomaticSettings(std::string_view json);

  inline static std::unique_ptr<const AxiomaticSettings> s_state;
};

// The settings that the web server sends: the servers' versions, and the addresses of all content.
class WebServerSettings : public SettingsBase {
 public:
  std::string version, coreVersion;
  std::string dsop;
  std::string main, cdn, image, gameImage;
  std::string cdnDynamicPersonal, cdnDynamicPhotos, cdnDynamicContests, cdnDynamicCrews, cdnDynamicCommon;
  std::string s3ImageBucket;  // host and path, without "https://"
  int32_t landing = 0;
  bool future = false;
  std::string googleAnalyticsAccount, facebookAppId, facebookCanvasUrl;

  // Only the start-up calls this, which can't go on without the settings. If they are late (after 20 seconds) or can't
  // be loaded, a dialog tells the player. It closes when they come, and its button calls `fnAgain`.
  static void await(const Callback<void()>& fnAgain);
  static void tellOfFailure();
  // Reads the settings, and ends the wait. If the answer is missing or isn't JSON, a dialog says so, and the result is
  // null.
  static const WebServerSettings* mkFromJSON(std::string_view json);
  // Null until the settings are read.
  static const WebServerSettings* instance() { return s_state.get(); }

 private:
  friend class testing::GameContext;
  using SettingsBase::SettingsBase;
  bool parse();

  inline static std::unique_ptr<const WebServerSettings> s_state;
  static Ref<CancelableTimeout> s_timeout;
};

}  // namespace services
