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

// A JSON document that configures the run. A key that is missing or of another kind than expected is reported, reads as
// "null", false or 0, and the rest of the document is read all the same.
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

// The start-up settings: for whom the client runs, and where its web server is.
class AxiomaticSettings : public SettingsBase {
 public:
  std::string stEnv, urlMain, stWorld;

  // For the start-up only. Throws an Error for what is no JSON.
  static const AxiomaticSettings& mkFromJSON(std::string_view json);
  // None until they are read.
  static const AxiomaticSettings* instance() { return s_state.get(); }

 private:
  friend class testing::GameContext;
  explicit AxiomaticSettings(std::string_view json);

  inline static std::unique_ptr<const AxiomaticSettings> s_state;
};

// What the web server says of the servers: their versions and the addresses of all content.
class WebServerSettings : public SettingsBase {
 public:
  std::string version, coreVersion;
  std::string dsop;
  std::string main, cdn, image, gameImage;
  std::string cdnDynamicPersonal, cdnDynamicPhotos, cdnDynamicContests, cdnDynamicCrews, cdnDynamicCommon;
  std::string s3ImageBucket;  // host and path, without a scheme
  int32_t landing = 0;
  bool future = false;
  std::string googleAnalyticsAccount, facebookAppId, facebookCanvasUrl;

  // For the start-up only, which can't go on without them. While they are awaited, a dialog tells the player after 20
  // seconds that they are late, or at once that they can't be had, and closes when they come. Its button asks again.
  static void await(const Callback<void()>& fnAgain);
  static void tellOfFailure();
  // Ends the wait. When the answer is missing or no JSON, a dialog says so, the result is none, and the settings hold
  // nothing.
  static const WebServerSettings* mkFromJSON(std::string_view json);
  // None until they are read.
  static const WebServerSettings* instance() { return s_state.get(); }

 private:
  friend class testing::GameContext;
  using SettingsBase::SettingsBase;
  bool parse();

  inline static std::unique_ptr<const WebServerSettings> s_state;
  static Ref<CancelableTimeout> s_timeout;
};

}  // namespace services
