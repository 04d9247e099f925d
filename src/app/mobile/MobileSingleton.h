#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/mobile/DeviceStats.h"
#include "base/Ref.h"

namespace app {

class CacheFiles;
class IMobileStore;
class MobileOfferWall;
class Mobiletrack;

// One profile of the packaged start-up settings.
struct MobileAxiomaticJSON {
  // None, with an error, when the file can't be read.
  static std::vector<MobileAxiomaticJSON> loadStartupJSON();

  std::string stName, stJson;
};

// The way to everything that only phones have, and desktops that imitate one. Each service is made when it is first
// asked for, and stays.
class MobileSingleton : public virtual Object {
 public:
  static bool fSupported();
  // Throws where it isn't supported.
  static MobileSingleton* instance();
  // For the end of a run, and for tests.
  static void reset();

  // The profile that a run takes, unless a developer has chosen one, whose server then counts whatever the first server
  // says.
  inline static std::string stProfileDefault = "default";
  inline static std::optional<MobileAxiomaticJSON> axiomaticOverride;
  bool fServerOverride() const { return axiomaticOverride.has_value(); }

  // Empty, with an error, when there is no such profile.
  std::string loadAxiomaticJSON(std::string_view stProfile = stProfileDefault) const;
  // As the profile has it.
  std::string stEnv() const;

  const DeviceStats& getDevStats();
  CacheFiles* cache();
  IMobileStore* store();

  bool fPushSupported() const;
  // Asks for a token, and tells the web server of each that comes.
  void initPush();
  const std::string& pushToken() const { return m_pushToken; }

  bool fOfferWallSupported() const;
  MobileOfferWall* offerWall();

  bool fTrackingSupported() const;
  // None where it isn't supported.
  Mobiletrack* mobiletrack();

  // From now on every line of the log is also in "log.txt" of the data folder.
  void logOutputToFile();

 private:
  friend Ref<MobileSingleton> base::make<MobileSingleton>();
  MobileSingleton();
  void onDispose() override;
  void onPushToken(const std::string& stToken);

  std::optional<DeviceStats> m_deviceStats;
  Ref<CacheFiles> m_cache;
  Ref<IMobileStore> m_store;
  Ref<MobileOfferWall> m_offerWall;
  Ref<Mobiletrack> m_mobiletrack;
  std::string m_pushToken;
  bool m_fLoggingToFile = false;
};

}  // namespace app
