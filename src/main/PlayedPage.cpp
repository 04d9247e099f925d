#include "main/PlayedPage.h"

#include "core/helpers/Delayer.h"
#include "platform/device/Quit.h"
#include "platform/network/OpenUrl.h"
#include "services/game_context/HelperDeveloper.h"

namespace client {

using platform::Json;
using services::HelperDeveloper;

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
  if (function == "MBX.web.urlRedirect") platform::restartAsked().fire();
  return {};
}

void PlayedPage::answerEvercookie(const std::string& name) {
  callClient("onMbxEvercookieReceived", {name});
}

void PlayedPage::openWindow(std::string_view url, std::string_view) {
  platform::openUrl(url);
}

}  // namespace client
