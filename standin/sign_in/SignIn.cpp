// What the web server tells while the client starts and signs a player in.

#include <cstdlib>

#include "base/Text.h"
#include "services/game_context/HelperDeveloper.h"
#include "standin/Feature.h"

namespace standin {

namespace signIn_cpp {

using platform::Json;

// Nobody's password is kept: an address is always the same player, and a session names its user.
int32_t useridOf(std::string_view email) {
  uint32_t hash = 2166136261u;
  for (unsigned char byte : email) hash = (hash ^ byte) * 16777619u;
  return 1001 + int32_t(hash % 900'000);
}

std::string sessionOf(std::string_view userid) {
  return text("s", userid);
}

void validSession(WebCall& call) {
  std::string_view session = call.value("sessionID");
  if (session.size() < 2 || session[0] != 's' || session.find_first_not_of("0123456789", 1) != std::string_view::npos) {
    return call.json(Json::object({{"session", "false"}}));
  }
  call.json(Json::object({{"session", "true"}, {"userid", std::atoi(std::string(session.substr(1)).c_str())}}));
}

void guestLogin(WebCall& call) {
  int32_t userid = std::atoi(std::string(call.value("userid")).c_str());
  if (userid <= 0) return call.json(Json::object({{"result", "unknown"}}));
  call.json(Json::object({{"userid", userid}, {"loginid", sessionOf(text(userid))}}));
}

void login(WebCall& call) {
  int32_t userid = useridOf(call.value("email"));
  call.json(Json::object({{"loginid", sessionOf(text(userid))}, {"userid", userid}}));
}

void createUser(WebCall& call) {
  call.json(Json::object({{"result", "success"}, {"userID", useridOf(call.value("email"))}}));
}

// The document of runs without a web server, with this one's address in it.
void properties(WebCall& call) {
  std::string document = services::HelperDeveloper::genWebserverJson();
  std::string host = services::HelperDeveloper::stWebServerAndPort(), here = text("localhost:", call.portWeb);
  for (std::size_t i = document.find(host); i != std::string::npos; i = document.find(host, i + here.size())) {
    document.replace(i, host.size(), here);
  }
  Json json = Json::parse(document);
  json.set("future", false);
  call.json(json);
}

void gameServerHost(WebCall& call) {
  call.json(Json::object({{"gameserver", "localhost"}, {"port", call.portGame}}));
}

const Feature feature{
    servlet("/collect", ""),
    servlet("config/game_sorting.json", "{}"),
    servlet("inc/properties.jsp", &properties),
    servlet("config/gameserverhost", &gameServerHost),
    servlet("finger", R"({"match":"none"})"),
    servlet("validsession", &validSession),
    servlet("guestdevicelogin", &guestLogin),
    servlet("login", &login),
    servlet("logout", "{}"),
    servlet("createUser", &createUser),
    servlet("accountCreationTracking", "{}"),
    servlet("adPartnerPixels", R"({"pixels":[]})"),
    servlet("members/saveGuest", [](WebCall& call) { call.xml("<r><status>1</status></r>"); }),
};

}  // namespace signIn_cpp

}  // namespace standin
