// The offer walls. All of them have the same three offers, each of which can be taken once.
#include "platform/formats/Xml.h"
#include "standin/Feature.h"
#include "standin/players/Language.h"
#include "standin/profile/Mail.h"

namespace standin {
namespace offerWalls_cpp {

using platform::Json;

constexpr struct {
  const char* stkey;
  int32_t gems;
} kOffers[] = {{"survey", 15}, {"trailer", 5}, {"game", 40}};

std::string st(const WebCall& call, std::string_view stkey, const std::vector<std::string>& params = {}) {
  return say(call, text("qy.offerwall.page.", stkey), params);
}

struct OffersTaken {
  std::set<int32_t> ids;
  STORED_AS("offer walls offers taken", ids)
};

// Takes an offer. Returns the gems that it has brought. The player may have closed the wall long ago.
int32_t take(Player& player, int32_t id) {
  if (id < 0 || id >= std::ssize(kOffers) || !player.state<OffersTaken>().ids.insert(id).second) return 0;
  player.earn(0, kOffers[id].gems);
  sendMail(player, {.stkey = "gems", .type = "gems", .amount = kOffers[id].gems});
  return kOffers[id].gems;
}

// Answers the offer wall that a desktop shows in place of a phone's.
void answerOffers(WebCall& call, int32_t idTaken) {
  Player* player = call.signedIn();
  if (!player) return call.json(Json::object());
  Json answer = Json::object(), offers = Json::list();
  take(*player, idTaken);
  for (int32_t id = 0; id < std::ssize(kOffers); ++id) {
    if (player->state<OffersTaken>().ids.contains(id)) continue;
    offers.add(Json::object({{"id", id}, {"title", st(call, kOffers[id].stkey)}, {"gems", kOffers[id].gems}}));
  }
  answer.set("offers", offers);
  call.json(answer);
}

void properties(WebCall& call) {
  platform::Xml xml("properties");
  for (std::string_view stService :
       {"jungroup", "trialpay", "superrewards", "adgatemedia", "offertoro", "revenueuniverse"}) {
    platform::Xml service = xml.add(stService);
    service.set("host", text("localhost:", call.portWeb, "/walls/", stService));
    for (const char* stAccount : {"campaignID", "nonFBCampaignID", "site", "wallID", "appID", "deploymentID"}) {
      service.set(stAccount, "test");
    }
  }
  call.xml(xml.write());
}

// The player whose id is in a variable of the address, or in a folder of its path.
Player* visitor(const WebCall& call) {
  for (const char* stName : {"uid", "sid"}) {
    if (call.number(stName)) return call.world.find(call.number(stName));
  }
  for (Player* person : call.world.persons()) {
    if ((call.request.stPath + "/").find(text("/", person->userid, "/")) != std::string::npos) return person;
  }
  return nullptr;
}

void wall(WebCall& call) {
  Player* player = visitor(call);
  if (!player) return call.page(st(call, "title"), st(call, "nobody"));
  bool fPressed = call.request.stMethod == "POST" && !call.value("button").empty();
  int32_t gems = fPressed ? take(*player, call.number("button")) : 0;
  bool fAllTaken = player->state<OffersTaken>().ids.size() == std::size(kOffers);
  call.page(st(call, "title"),
            text("<b>", st(call, "test"), "</b></p><p>", gems ? st(call, "earned", {text(gems)}) + " " : "",
                 st(call, "arrival"), fAllTaken ? "</p><p>" + st(call, "all_taken") : ""));
  for (int32_t id = 0; id < std::ssize(kOffers); ++id) {
    if (player->state<OffersTaken>().ids.contains(id)) continue;
    call.buttons({{text(id), st(call, "offer", {st(call, kOffers[id].stkey), text(kOffers[id].gems)})}});
  }
}

const Feature feature{
    servlet("offerwall/offers", [](WebCall& call) { answerOffers(call, -1); }),
    servlet("offerwall/take", [](WebCall& call) { answerOffers(call, call.number("id")); }),
    servlet("config/vellum-properties.xml", &properties),
    servlet("/walls/*", &wall),
    servlet("members/trackOfferWallUse", "OK"),
    info(MsgTag::kTagMessageOfferDisplayed, [](Call& call) { call.ok(); }),
};

}  // namespace offerWalls_cpp
}  // namespace standin
