// Requests that only phones send to the web server: whether they may start, push notifications, and attribution.

#include <algorithm>
#include <map>
#include <set>

#include "core/debugging/Output.h"
#include "standin/Feature.h"

namespace standin {

namespace phone_cpp {

using platform::Json;

void mobileServer(WebCall& call) {
  Setting action = call.world.setting("mobileserver");
  std::string stAttributes;
  if (action == "maintenance") {
    stAttributes = R"( maintenance="true")";
  } else if (action) {
    const char* st = action == "info"   ? "The pool is being cleaned tonight."
                     : action == "stop" ? "Corvella is closed today."
                                        : "Please get the newest version of Corvella.";
    stAttributes = text(" action=\"", action.st, "\" text=\"", st, '"');
  }
  call.xml(text("<m url=\"http://localhost:", call.portWeb, "/qy\"", stAttributes, "/>"));
}

struct PhoneAccount {
  std::string stPushToken;
  STORED_AS("phone phone account", stPushToken)
};

void addPushToken(WebCall& call) {
  if (Player* player = call.world.find(call.number("userID")))
    player->state<PhoneAccount>().stPushToken = call.value("token");
  call.json(Json::object());
}

void attribution(WebCall& call) {
  Output::info("StandIn", "attribution: ", call.value("name"), " = ", call.value("value"));
  call.json(Json::object());
}

const Feature feature{
    servlet("mobileserver", &mobileServer),
    setting("mobileserver", "info|stop|update|maintenance", "what phones are told before they start"),
    servlet("addPushNotificationToken", &addPushToken),
    servlet("attribution", &attribution),
    servlet("/i/qy/ad-block-tests/social/icons/test.txt", "not blocked"),
};

}  // namespace phone_cpp

}  // namespace standin
