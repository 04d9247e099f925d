/*
 * Runs the offer wall as a chain of callbacks: init() connects, onConnect() passes on the user's
 * id and requests the content, and onContent() notes in two flags how the request went. An error
 * ends the chain at that step. The flags let other code ask about the outcome before it calls
 * showWall().
 */
#include "app/mobile/MobileOfferWall.h"

#include "app/startup/PackagedSettings.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "platform/phone/Phone.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/URLs.h"

namespace app {

namespace mobileOfferWall_cpp {
// The request and the later showing must name the same placement, so both take it from here.
constexpr const char* stOfferWallPlacementName = "OfferWall";
}

void MobileOfferWall::init() {
  platform::UrlVariables options{{"enable_logging", text(Future::fEnabled())}};
  if (Kruntime::fiOS()) options.emplace_back("collect_hardware_address", "1");
  platform::phone().offers->connect(
      PackagedSettings::value(Kruntime::fAndroid() ? "offerWallKeyAndroid" : "offerWallKeyiOS"), options,
      {this, &MobileOfferWall::onConnect});
}

void MobileOfferWall::onConnect(const std::string& stError) {
  if (!stError.empty()) return Output::error(this, "onConnectFail");
  Output::trace(this, "onConnectSuccess");
  platform::phone().offers->setUserId(text(URLs::userid()));
  platform::phone().offers->requestContent(mobileOfferWall_cpp::stOfferWallPlacementName,
                                           {this, &MobileOfferWall::onContent});
}

void MobileOfferWall::onContent(const std::string& stError) {
  m_fOfferWallCannotConnect = !stError.empty();
  if (m_fOfferWallCannotConnect) return Output::error(this, "onRequestFailure: ", stError);
  Output::trace(this, "onRequestSuccess, onContentReady");
  // Set only when the content has arrived; a successful connection alone doesn't make the wall
  // ready.
  m_fOfferWallReady = true;
}

void MobileOfferWall::showWall() {
  Output::trace(this, "showing offer wall, placement.isContentReady =", m_fOfferWallReady);
  platform::phone().offers->showContent(mobileOfferWall_cpp::stOfferWallPlacementName);
}

}  // namespace app
