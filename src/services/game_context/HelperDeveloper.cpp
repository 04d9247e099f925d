/*
 * Keeps the servers that a developer has chosen and derives addresses and settings documents from
 * them. overrideServers splits its text into words, and readServer turns each into a host and a
 * port in s_state. The getters fill in what was left out, and urlMain and the two documents are
 * built on them. Overrides must therefore be in place before a document is written.
 */
#include "services/game_context/HelperDeveloper.h"

#include <algorithm>
#include <cstdlib>

#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "platform/formats/Json.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/URLs.h"
#include "services/game_context/Version.h"

namespace services {

using platform::Json;

namespace helperDeveloper_cpp {

// Reads "host:port", "host" or "port".
bool readServer(std::string_view st, std::string& stHost, int32_t& port) {
  std::size_t icolon = st.rfind(':');
  // Without a colon the whole text is tried as a port. "8080" gives localhost and 8080,
  // "test.example" gives that host and leaves the port as it was, and "test.example:80" gives
  // both.
  std::string_view stPort = st.substr(icolon == st.npos ? 0 : icolon + 1);
  std::optional<int32_t> portRead = HelperNumber::parseWhole(stPort);
  bool fPort = portRead && *portRead >= 0 && *portRead <= 65535;
  // Refuses an empty text, a colon without a host (":80") and a colon without a valid port
  // ("host:abc"). Nothing has been written so far, so a refused word leaves the earlier server in
  // place.
  if (st.empty() || icolon == 0 || (icolon != st.npos && !fPort)) return false;
  stHost = icolon != st.npos ? st.substr(0, icolon) : fPort ? HelperDeveloper::kLocalhost : st;
  if (fPort) port = *portRead;
  return true;
}

}  // namespace helperDeveloper_cpp

HelperDeveloper::State HelperDeveloper::s_state;

void HelperDeveloper::readEnvironment() {
  // getenv returns null for an unset variable; the defaults then stay.
  if (const char* stServers = std::getenv("CORVELLA_SERVERS")) overrideServers(stServers);
}

void HelperDeveloper::overrideServers(std::string_view stServers) {
  while (!stServers.empty()) {
    std::string_view stServer = stServers.substr(0, stServers.find(' '));
    // Removes the word and the space after it. The last word has no space, and min keeps the
    // removal within the text: for "game=9310" it takes 9 characters, not 10.
    stServers.remove_prefix(std::min(stServer.size() + 1, stServers.size()));
    // Two spaces in a row give an empty word, which is passed over without a warning.
    bool fRead = stServer.empty();
    if (stServer.starts_with("web=")) {
      fRead = helperDeveloper_cpp::readServer(stServer.substr(4), s_state.stWebServerHost, s_state.portWebServer);
    } else if (stServer.starts_with("game=")) {
      fRead = helperDeveloper_cpp::readServer(stServer.substr(5), s_state.stGameServerHost, s_state.portGameServer);
    }
    if (!fRead) Output::warn("HelperDeveloper", "CORVELLA_SERVERS has no such server: ", stServer);
  }
}

std::string HelperDeveloper::stWebServerHost() {
  // The host stays empty in s_state, because fOverrideWebServer takes an empty host to mean that
  // nothing was overridden.
  return s_state.stWebServerHost.empty() ? std::string(kLocalhost) : s_state.stWebServerHost;
}

std::string HelperDeveloper::stGameServerHost() {
  return s_state.stGameServerHost.empty() ? std::string(kLocalhost) : s_state.stGameServerHost;
}

std::string HelperDeveloper::stWebServerAndPort() {
  // A port of 0 is written as 80, so "web=test.example:0" gives "test.example:80".
  return text(stWebServerHost(), ":", s_state.portWebServer ? s_state.portWebServer : 80);
}

std::string HelperDeveloper::stGameServerAndPort() {
  return text(stGameServerHost(), ":", s_state.portGameServer);
}

std::string HelperDeveloper::urlMain() {
  return text("http://", stWebServerAndPort(), "/qy/");
}

bool HelperDeveloper::fStandAlone() {
  return Kruntime::fStandAlone();
}

bool HelperDeveloper::fRunningOnDeveloperMachine() {
  // Asks for the main URL in use, which need not be the one that urlMain() of this class builds.
  std::string url = lowerCase(URLs::urlMain());
  return url.find(kLocalhost, 1) != url.npos;
}

std::string HelperDeveloper::genAxiomaticJson() {
  return Json::object({{"env", "qyhome"}, {"main-url", urlMain()}, {"world", "corvella"}}).write(4);
}

// All content comes from the one web server, so that a developer's or a test's run contacts no other host.
std::string HelperDeveloper::genWebserverJson() {
  std::string urlRoot = text("http://", stWebServerAndPort(), "/");
  std::string urlDynamic = urlRoot + "dyn/shared/";
  return Json::object({
                          {"version", VersionClient::version},
                          {"core-version", VersionClient::version},
                          {"dsop", "Tn4xWq8pLz2cVb6hRk"},
                          {"main", urlMain()},
                          {"cdn", urlMain()},
                          {"image", urlRoot + "i/"},
                          {"game-image", urlRoot + "i/zv/"},
                          {"cdn-dynamic-personal", urlDynamic},
                          {"cdn-dynamic-photos", urlDynamic},
                          {"cdn-dynamic-contests", urlDynamic},
                          {"cdn-dynamic-crews", urlDynamic},
                          {"cdn-dynamic-common", urlDynamic},
                          {"s3-image-bucket", stWebServerAndPort() + "/"},
                          {"landing", 103},
                          {"future", true},
                          {"server-type", "dev"},
                          {"platform-overrides", Json::object()},
                          {"google-analytics-account", "UA-00000000-0"},
                          {"facebook-app-id", "100000000000000"},
                          {"facebook-canvas-url", "https://localhost:8443/zv/facebookAuthenticate?redir=developer"},
                      })
      .write(4);
}

}  // namespace services
