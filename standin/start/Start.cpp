// What the client requests while it starts.

#include "base/Text.h"
#include "services/game_context/HelperDeveloper.h"
#include "standin/Feature.h"

namespace standin {

namespace start_cpp {

using platform::Json;

// The configuration for clients that weren't started by a web server, with the address of this one.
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

void systemInfo(Call& call) {
  call.answer.addDate(Tag::kTagTime, call.world.date());
  call.answer.addBoolean(Tag::kDBDevelopment, call.world.setting("cheats") != "off");
}

void gameServerHost(WebCall& call) {
  call.json(Json::object({{"gameserver", "localhost"}, {"port", call.portGame}}));
}

const Feature feature{
    servlet("/collect", ""),
    servlet("inc/properties.jsp", &properties),
    servlet("config/gameserverhost", &gameServerHost),
    info(MsgTag::kTagMessageGetSystemInfo, &systemInfo),
    info(MsgTag::kTagMessageLog, [](Call& call) { call.ok(); }),
};

}  // namespace start_cpp

}  // namespace standin
