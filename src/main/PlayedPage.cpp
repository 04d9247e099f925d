#include "main/PlayedPage.h"

#include "core/helpers/Delayer.h"
#include "platform/device/Quit.h"
#include "platform/network/OpenUrl.h"
#include "services/game_context/HelperDeveloper.h"
#include "services/game_context/URLs.h"

namespace client {

using platform::Json;
using services::HelperDeveloper;

namespace playedPage_cpp {

// The hosting page would start the client again for an address below the main URL. Any other address needs a real
// browser.
void redirect(const std::string& url) {
  url.starts_with(services::URLs::urlMain()) ? platform::restartAsked().fire() : (void)platform::openUrl(url);
}

}  // namespace playedPage_cpp

PlayedPage::PlayedPage(const std::string& stQuery) {
  parameters = {{"axiomaticJSON", HelperDeveloper::genAxiomaticJson()},
                {"browserUrl", HelperDeveloper::urlMain() + "?" + stQuery}};
}

Json PlayedPage::call(std::string_view function, const Arguments& arguments) {
  if (function == "isReady") return true;
  if (function == "MBX.web.getCookie") return m_cookies[arguments[0].text()];
  if (function == "MBX.web.setCookie") m_cookies[arguments[0].text()] = arguments[1];
  if (function == "MBX.web.removeCookie") m_cookies.erase(arguments[0].text());
  if (function == "MBX.web.getMbxEvercookie")
    core::Delayer::nextFrame({this, &PlayedPage::answerEvercookie, arguments[0].text()});
  if (function == "MBX.web.urlRedirect") playedPage_cpp::redirect(arguments[1].text());
  if (function == "MBX.web.urlRedirectPost" || function == "create_overlay") platform::openUrl(arguments[0].text());
  return {};
}

void PlayedPage::answerEvercookie(const std::string& name) {
  callClient("onMbxEvercookieReceived", {name});
}

void PlayedPage::openWindow(std::string_view url, std::string_view) {
  platform::openUrl(url);
}

}  // namespace client
