/*
 * Holds the single object through which the program reaches the services of a phone, and reads the
 * packaged start-up profiles. instance() makes that object on the first call and returns the same
 * one until reset() disposes it; a later call then makes a new one. The getters for the services
 * work the same way within the object, so a service that isn't used costs nothing. Push goes one
 * step further: initPush() subscribes, and onPushToken() stores the token and sends it to the web
 * server.
 */
#include "app/mobile/MobileSingleton.h"

#include "app/mobile/CacheFiles.h"
#include "app/mobile/MobileOfferWall.h"
#include "app/mobile/Mobiletrack.h"
#include "app/mobile/store/MobileStoreFactory.h"
#include "app/startup/PackagedSettings.h"
#include "base/Error.h"
#include "core/debugging/OutputDelegates.h"
#include "platform/formats/Json.h"
#include "platform/phone/Phone.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Plat.h"
#include "services/game_context/URLs.h"
#include "services/loading/PathAnnotation.h"
#include "services/loading/Qloadmgr.h"

namespace app {

using platform::Json;

namespace mobileSingleton_cpp {

Ref<MobileSingleton> instance;

}  // namespace mobileSingleton_cpp

std::vector<MobileAxiomaticJSON> MobileAxiomaticJSON::loadStartupJSON() {
  Json profiles;
  try {
    profiles = Json::parse(platform::packagedFolder().read("axiomatic.json").value_or(""));
  } catch (const Error& error) {
    Output::error("MobileAxiomaticJSON", "Loading Mobile axiomatic json failed: ", error.what());
  }
  // After an error `profiles` still has its initial, empty state, so the loop adds nothing and the
  // caller gets an empty list.
  std::vector<MobileAxiomaticJSON> rgprofile;
  for (const auto& [stName, json] : profiles.entries()) rgprofile.push_back({stName, json.write()});
  return rgprofile;
}

bool MobileSingleton::fSupported() {
  return Kruntime::fQylon() && (Kruntime::fMobile() || Kruntime::fFakeMobile());
}

MobileSingleton* MobileSingleton::instance() {
  using mobileSingleton_cpp::instance;
  if (instance) return instance;
  if (!fSupported()) throw Error("MobileSingleton is not supported in runmode: ", Kruntime::current()->name());
  instance = make<MobileSingleton>();
  return instance;
}

void MobileSingleton::reset() {
  disposeAndClear(mobileSingleton_cpp::instance);
}

MobileSingleton::MobileSingleton() {
  for (const platform::FileEntry& entry : platform::packagedFolder().list()) {
    if (!entry.fFolder) Output::trace(this, entry.name, "    ", entry.cbyte);
  }
  // Without the file an empty JSON object is parsed, which is valid and holds no annotations.
  PathAnnotation::parseAnnotationJSON(platform::packagedFolder().read("annotations-regexp.json").value_or("{}"));
}

// Services are made on demand, so either may still be null here. Disposing the cache matters for
// its data: it writes out the access times that it has only in memory.
void MobileSingleton::onDispose() {
  if (m_cache) m_cache->dispose();
  if (m_store) m_store->dispose();
}

// A developer's choice wins whatever name is passed in. Otherwise the packaged file is read again
// on each call, and the first profile with the given name is returned.
std::string MobileSingleton::loadAxiomaticJSON(std::string_view stProfile) const {
  if (axiomaticOverride) return axiomaticOverride->stJson;
  for (const MobileAxiomaticJSON& profile : MobileAxiomaticJSON::loadStartupJSON()) {
    if (profile.stName == stProfile) return profile.stJson;
  }
  Output::error(this, "Cannot find mobile json profile named: ", stProfile);
  return {};
}

std::string MobileSingleton::stEnv() const {
  std::string stJson = loadAxiomaticJSON();
  // A profile that wasn't found comes back as an empty text, which must not reach the parser; the
  // environment is then empty as well.
  return stJson.empty() ? std::string() : Json::parse(stJson)["env"].text();
}

// Calculated once and then kept, so a change of the screen's size has no effect later. The
// reference points into this object and must not be used after it is gone.
const DeviceStats& MobileSingleton::getDevStats() {
  if (!m_deviceStats) m_deviceStats = MobileDeviceStatsFactory::calcDeviceStats();
  return *m_deviceStats;
}

CacheFiles* MobileSingleton::cache() {
  if (!m_cache) m_cache = make<CacheFiles>();
  return m_cache;
}

IMobileStore* MobileSingleton::store() {
  if (!m_store) m_store = MobileStoreFactory::create();
  return m_store;
}

// Includes the test of the platform's `push` pointer, which is why initPush() can use that pointer
// once this has returned true.
bool MobileSingleton::fPushSupported() const {
  return !Kenv::fBrannock() && platform::phone().push;
}

void MobileSingleton::initPush() {
  Output::trace(this, "initializing push");
  if (!fPushSupported()) return Output::warn(this, "Push not supported on this platform ", Kruntime::current()->name());
  if (Kruntime::fiOS()) Output::debug(this, "initializing push for iOS");
  if (Kruntime::fAndroid()) Output::debug(this, "initializing push for Android");
  platform::phone().push->subscribe(
      Kruntime::fAndroid() ? PackagedSettings::value("stGCMSenderId") : "", {this, &MobileSingleton::onPushToken},
      [](const std::string& stData) { Output::trace("MobileSingleton", "notification data: ", stData); });
}

void MobileSingleton::onPushToken(const std::string& stToken) {
  // An empty token means that the registration failed. A token received earlier is kept, and
  // nothing is sent.
  if (stToken.empty()) return Output::trace(this, "token not received, registration failed");
  m_pushToken = stToken;
  Qloadmgr::addRequest(URLs::urlMain() + "addPushNotificationToken",
                       {{"env", std::string(Kenv::current()->stUrl())},
                        {"platform", text(Plat::idPlat())},
                        {"userID", text(URLs::userid())},
                        {"token", stToken}},
                       nullptr, {.fOnce = true});
}

bool MobileSingleton::fOfferWallSupported() const {
  return !Kenv::fBrannock() && platform::phone().offers;
}

// Makes the object without asking whether the wall is supported. Check fOfferWallSupported()
// before calling init() or showWall() on it, as they use the platform's `offers` without a test.
MobileOfferWall* MobileSingleton::offerWall() {
  if (!m_offerWall) m_offerWall = make<MobileOfferWall>();
  return m_offerWall;
}

bool MobileSingleton::fTrackingSupported() const {
  return Kenv::fBrannock();
}

Mobiletrack* MobileSingleton::mobiletrack() {
  // Where tracking isn't supported the member stays null, and each call returns null.
  if (!m_mobiletrack && fTrackingSupported()) m_mobiletrack = make<Mobiletrack>();
  return m_mobiletrack;
}

void MobileSingleton::logOutputToFile() {
  // exchange() sets the flag and returns its old value, so only the first call adds a delegate; a
  // second delegate would log every line twice.
  if (!std::exchange(m_fLoggingToFile, true))
    Output::addDelegate(make<FileOutputDelegate>(platform::dataFolder().path()));
}

}  // namespace app
