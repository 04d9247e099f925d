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

// One profile of the packaged start-up settings, which names the servers.
struct MobileAxiomaticJSON {
  // Reads all profiles. Empty, with an error, when the file can't be read.
  static std::vector<MobileAxiomaticJSON> loadStartupJSON();

  std::string stName, stJson;
};

// The access to all services that only phones have, or desktops that imitate one. Each service is made when it is first
// needed, and kept.
class MobileSingleton : public virtual Object {
 public:
  static bool fSupported();
  // Throws on a device that has no such services.
  static MobileSingleton* instance();
  // Disposes all services, at the end of a run and in tests.
  static void reset();

  // The name of the profile that a run takes unless a developer has chosen one in `axiomaticOverride`. The server of a
  // chosen profile stays, even if the first server names another.
  inline static std::string stProfileDefault = "default";
  inline static std::optional<MobileAxiomaticJSON> axiomaticOverride;
  bool fServerOverride() const { return axiomaticOverride.has_value(); }

  // The profile as a text. Empty, with an error, when there is no such profile.
  std::string loadAxiomaticJSON(std::string_view stProfile = stProfileDefault) const;
  // The environment that the profile names.
  std::string stEnv() const;

  const DeviceStats& getDevStats();
  CacheFiles* cache();
  IMobileStore* store();

  bool fPushSupported() const;
  // Asks for a push token, and passes each one that comes to the web server.
  void initPush();
  const std::string& pushToken() const { return m_pushToken; }

  bool fOfferWallSupported() const;
  MobileOfferWall* offerWall();

  bool fTrackingSupported() const;
  // Null on a device without install attribution.
  Mobiletrack* mobiletrack();

  // Copies every line of the log, from now on, to "log.txt" in the data folder.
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
