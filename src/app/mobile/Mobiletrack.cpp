/*
 * Forwards events to the phone's attribution service once init() has connected it, which happens
 * only if the phone has such a service and the environment is Brannock's.
 */
#include "app/mobile/Mobiletrack.h"

#include "app/mobile/MobileSingleton.h"
#include "app/startup/PackagedSettings.h"
#include "core/debugging/Output.h"
#include "platform/phone/Phone.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/URLs.h"

namespace app {

void Mobiletrack::init() {
  if (m_fAvailable) return;
  platform::AttributionService* service = platform::phone().attribution;
  if (!service) return Output::error(this, "Install attribution is supported only on Android and iOS");
  std::string stEnv = MobileSingleton::instance()->stEnv();
  if (stEnv != Kenv::Brannock.stUrl()) return Output::info(this, "Install attribution is not supported for ", stEnv);
  service->create(PackagedSettings::value(Kruntime::fAndroid() ? "attributionIdAndroid" : "attributionIdiOS"), "USD");
  Output::info(this, "Install attribution is initialised");
  service->linkIdentity("userId", text(URLs::userid()));
  // Set last, so that an init() that returned early can be tried again, while one after a success
  // does nothing. It also tells sendEvent() that the phone had a service.
  m_fAvailable = true;
}

void Mobiletrack::sendEvent(const std::string& name, const std::string& value) {
  if (m_fAvailable) platform::phone().attribution->trackEvent(name, value);
}

}  // namespace app
