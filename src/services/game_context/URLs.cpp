/*
 * Answers each request for an address from one of two sources: the static state that the start-up
 * fills through the init and update methods, or the settings documents, read anew at each call.
 * Nothing is cached, so an address changes as soon as its source does. Before a source exists, its
 * values are empty texts and not errors.
 */
#include "services/game_context/URLs.h"

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperString.h"
#include "services/error_dialogs/HelperErrorMessage.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Settings.h"

namespace services {

namespace urls_cpp {

// The caller names the field with a pointer to member, so that the test for settings that aren't
// there yet is written only once.
std::string setting(std::string WebServerSettings::*field) {
  return WebServerSettings::instance() ? WebServerSettings::instance()->*field : std::string();
}

// The first match wins if a name occurs twice. A name that is missing can't be told from one with
// an empty value.
std::string variable(const platform::UrlVariables& variables, std::string_view name) {
  for (const auto& [nameOther, value] : variables) {
    if (nameOther == name) return value;
  }
  return {};
}

}  // namespace urls_cpp

URLs::State URLs::s_state;

std::string URLs::urlMain() {
  // An address set by updateMainURL() takes precedence over the one in the settings.
  if (!s_state.urlMain.empty()) return s_state.urlMain;
  return AxiomaticSettings::instance() ? AxiomaticSettings::instance()->urlMain : std::string();
}
std::string URLs::urlCdn() {
  return urls_cpp::setting(&WebServerSettings::cdn);
}
std::string URLs::urlModules() {
  return urlCdn() + "/modules";
}
std::string URLs::urlImage() {
  return urls_cpp::setting(&WebServerSettings::image);
}
std::string URLs::urlGameImage() {
  return urls_cpp::setting(&WebServerSettings::gameImage);
}
std::string URLs::urlCdnDynamicPersonal() {
  return urls_cpp::setting(&WebServerSettings::cdnDynamicPersonal);
}
std::string URLs::urlCdnDynamicCommon() {
  return urls_cpp::setting(&WebServerSettings::cdnDynamicCommon);
}
std::string URLs::urlS3ImageBucket() {
  return (fUrlBrowserIsHttps() ? "https://" : "http://") + urls_cpp::setting(&WebServerSettings::s3ImageBucket);
}

// Derived from urlMain() at each call, as the port is, so both follow a change made by
// updateMainURL().
std::string URLs::stWebServer() {
  return HelperString::getURLServerName(urlMain());
}
int32_t URLs::portWebServer() {
  return HelperString::getURLPort(urlMain());
}
bool URLs::fWebServersInitialized() {
  return AxiomaticSettings::instance() && !AxiomaticSettings::instance()->urlMain.empty();
}

std::string URLs::urlBrowserVars(std::string_view name) {
  if (!Kruntime::fWeb()) throw Error("Attempt to access browser vars in runtime other than web");
  return urls_cpp::variable(s_state.urlBrowserVars, name);
}

// Outside a browser, the command line may name the place.
std::string URLs::deeplinkBrowser() {
  // Reads the variables directly, because urlBrowserVars() throws when the runtime isn't the web.
  return urls_cpp::variable(s_state.urlBrowserVars, "link");
}

// The session id isn't logged, nor are the page's variables, which may contain one.
void URLs::dump() {
  auto write = [](std::string_view name, TextPart value) { Output::trace("URLs", "  ", name, ": ", value.view()); };
  Output::trace("URLs", "URLs:");
  write("main", urlMain());
  write("content", urlCdn());
  write("images", urlImage());
  write("game images", urlGameImage());
  write("personal content", urlCdnDynamicPersonal());
  write("common content", urlCdnDynamicCommon());
  write("web server", text(stWebServer(), ":", portWebServer()));
  write("game server", text(stGameServer(), ":", portGameServer()));
  write("user id", userid());
  write("session id", sessionid().empty() ? "none" : "held");
  // Without a '?', find() gives npos and substr() keeps the whole address.
  write("page", std::string_view(urlBrowser()).substr(0, urlBrowser().find('?')));
}

void URLs::initLoginCredentials(int32_t userid, std::string_view sessionid) {
  s_state.userid = userid;
  s_state.sessionid = sessionid;
}

void URLs::initUrlBrowser(std::string_view url) {
  s_state.urlBrowser = url;
  std::size_t iquery = url.find('?');
  // A '?' in the first place doesn't count as the start of a query. For "page?link=x", iquery is 4
  // and "link=x" is decoded.
  bool fQuery = iquery != url.npos && iquery > 0;
  // Assigned even when there is no query, so that variables from an earlier address don't remain.
  s_state.urlBrowserVars = platform::formDecoded(fQuery ? url.substr(iquery + 1) : std::string_view());
}

// The host is kept twice, here and in HelperErrorMessage. Change it through this method, or the
// error messages will name another server than the one in use.
void URLs::updateGameServer(std::string_view stHost, int32_t port) {
  s_state.stGameServer = stHost;
  s_state.portGameServer = port;
  HelperErrorMessage::stGameServer = stHost;
}

}  // namespace services
