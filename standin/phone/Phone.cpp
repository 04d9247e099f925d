// What phones ask of the web server: whether they may start, payments, push, and the services that a desktop plays.

#include <algorithm>
#include <map>
#include <set>

#include "core/debugging/Output.h"
#include "standin/Feature.h"
#include "standin/players/Profile.h"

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
  std::set<int32_t> offersTaken;
  std::map<int32_t, int32_t> mp_orderid_productid;  // open ones
  int32_t corder = 0;
  STORED(stPushToken, offersTaken, mp_orderid_productid, corder)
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

constexpr struct {
  const char* stTitle;
  int32_t gems;
} rgoffer[] = {{"Answer a short survey", 15}, {"Watch a trailer", 5}, {"Try another of our games", 40}};

void answerOffers(WebCall& call, int32_t idTaken) {
  Player* player = call.signedIn();
  if (!player) return call.json(Json::object());
  std::set<int32_t>& taken = player->state<PhoneAccount>().offersTaken;
  Json answer = Json::object(), offers = Json::list();
  for (int32_t id = 0; id < std::ssize(rgoffer); ++id) {
    if (id == idTaken && taken.insert(id).second) {
      player->earn(0, rgoffer[id].gems);
      answer.set("gems", rgoffer[id].gems);
    }
    if (!taken.contains(id))
      offers.add(Json::object({{"id", id}, {"title", rgoffer[id].stTitle}, {"gems", rgoffer[id].gems}}));
  }
  answer.set("offers", offers);
  call.json(answer);
}

// Gems by product.
const std::map<int32_t, int32_t> products{{26, 50},   {4, 110},  {21, 230}, {6, 600},  {28, 1300},
                                          {29, 2800}, {58, 350}, {19, 900}, {2, 1800}, {59, 4000}};

void initiatePayment(WebCall& call) {
  Player* player = call.signedIn();
  int32_t productid = call.number("productID");
  if (!player || !products.contains(productid)) {
    return call.xml("<r><statusCode>0</statusCode><statusMessage>That can't be bought.</statusMessage></r>");
  }
  auto& account = player->state<PhoneAccount>();
  account.mp_orderid_productid[++account.corder] = productid;
  call.xml(text("<r><statusCode>1</statusCode><orderID>", account.corder, "</orderID></r>"));
}

void book(Player& player, int32_t orderid) {
  auto& account = player.state<PhoneAccount>();
  auto order = account.mp_orderid_productid.extract(orderid);
  if (order) player.earn(0, products.at(order.mapped()));
}

// An order that was booked before is confirmed again.
void completePayment(WebCall& call) {
  Player* player = call.signedIn();
  int32_t orderid = call.number("orderID");
  if (!player || orderid < 1 || orderid > player->state<PhoneAccount>().corder ||
      call.world.takeSetting("next", "declined")) {
    return call.xml("<r><status>2</status><statusMessage>The payment was declined.</statusMessage></r>");
  }
  book(*player, orderid);
  call.xml("<r><status>1</status></r>");
}

// The desktop's store shows no proof: its client only says that there are gems to look for.
void bookNewestOrder(Player& player, const MessageBody& request) {
  auto& account = player.state<PhoneAccount>();
  if (request.getBoolean(Tag::kDBGems)) book(player, account.corder);
}

const Feature feature{
    onNotifyServer(&bookNewestOrder),
    servlet("mobileserver", &mobileServer),
    setting("mobileserver", "info|stop|update|maintenance", "what phones are told before they start"),
    servlet("addPushNotificationToken", &addPushToken),
    servlet("attribution", &attribution),
    servlet("offerwall/offers", [](WebCall& call) { answerOffers(call, -1); }),
    servlet("offerwall/take", [](WebCall& call) { answerOffers(call, call.number("id")); }),
    servlet("ext/initiatePayment", &initiatePayment),
    servlet("completeGooglePlayPayment", &completePayment),
    servlet("completeAmazonInAppPurchase", &completePayment),
    servlet("completeITunesPayment", &completePayment),
    setting("next", "declined", "the next store payment is refused"),
    servlet("/i/qy/ad-block-tests/social/icons/test.txt", "not blocked"),
};

}  // namespace phone_cpp

}  // namespace standin
