#include <algorithm>

#include "standin/Days.h"
#include "standin/Feature.h"
#include "standin/players/Profile.h"

namespace standin {
namespace banners_cpp {

using platform::Json;

constexpr double kMinute = 60'000;
constexpr int32_t kRequest = 1, kRegister = 1;

struct Offer {
  int32_t action;
  const char *stLayout, *stFrame;
  int32_t coins = 0;
  double msOpen = 0;  // 0 if the offer has no end
  bool fModal = false;
};

constexpr Offer kOffers[] = {
    {kRegister, "register", "frames/save_character", 100'000},
    {2, "upgrade", "frames/upgrade_vip"},
    {3, "verify_email", "frames/verify_email"},
    {8, "buy_gems", "frames/gem_coin_bonus", 0, 15 * kMinute},
    {11, "network_offer", "frames/gem_coin_bonus"},
    {12, "brannock", "brannock/background", 0, 0, true},
};

struct Offers {
  int32_t actionDue = 0;
  int32_t idLast = 0;
  Date dateLast;
  STORED_AS("banners offers", actionDue, idLast, dateLast)
};

const Offer* offerOf(int32_t action) {
  auto found = std::ranges::find(kOffers, action, &Offer::action);
  return found == std::end(kOffers) ? nullptr : found;
}

// Answers which banner to show. Unless a setting has chosen one, only guests get one, once a day and only in a lively
// world.
void incentiveActions(Call& call) {
  Offers& offers = call.player.state<Offers>();
  if (call.request.getInteger(Tag::kTagAction) != kRequest)
    return call.refuse(call.request.getLong(Tag::kDBID) == Long::fromInt(offers.idLast) ? Kserror::Success
                                                                                        : Kserror::Missing);

  double now = call.world.date().milliseconds;
  bool fDue = now - offers.dateLast.milliseconds > kDay || fFromWrongClock(call.world, offers.dateLast);
  bool fGuestsTurn = call.world.fLively() && call.player.state<Profile>().fGuest && fDue;
  const Offer* offer = offerOf(offers.actionDue ? std::exchange(offers.actionDue, 0) : fGuestsTurn ? kRegister : 0);
  if (!offer) return call.refuse(Kserror::Missing);
  offers.dateLast = {now};
  MessageBody& answer = call.ok();
  answer.addLong(Tag::kDBID, Long::fromInt(++offers.idLast));
  answer.addString(Tag::kDBBanner, offer->stLayout);
  answer.addInteger(Tag::kDBType, offer->action);
  answer.addInteger(Tag::kDBCoins, offer->coins);
  answer.addDate(Tag::kDBEnd, {offer->msOpen ? now + offer->msOpen : 0});
  answer.addInteger(Tag::kDBAction, 1);
}

bool order(Player& player, std::string_view stAction) {
  auto found = std::ranges::find(kOffers, stAction, [](const Offer& offer) { return text(offer.action); });
  if (found != std::end(kOffers)) player.state<Offers>().actionDue = found->action;
  return found != std::end(kOffers);
}

// The layout of a banner. A strip is 1800 by 210, and a modal one is a poster of 1600 by 1000.
Json layoutOf(const Offer& offer) {
  auto key = [&](const char* stPart) { return text("qy.incentive.", offer.stLayout, ".", stPart); };
  auto at = [](Json element, int x, int y, const char* stAlign, const char* stValign) {
    for (const auto& [stKey, value] : {Json::Entry{"x", x}, {"y", y}, {"align", stAlign}, {"valign", stValign}})
      element.set(stKey, value);
    return element;
  };
  Json frame = Json::object({{"image", text("features/incentive_banners/", offer.stFrame)}});
  Json title =
      Json::object({{"text", key("title")}, {"bold", true}, {"size", offer.fModal ? 100 : 60}, {"color", "0xFFE9A8"}});
  Json line = Json::object({{"text", key("text")}, {"size", offer.fModal ? 56 : 42}});
  Json accept = Json::object({{"button", key("button")}, {"id", "buy"}});
  Json close = Json::object({{"button", ""}, {"id", "close"}});
  auto layout = [&](const Json& elements) {
    return Json::object({{"id", offer.stLayout}, {"modal", offer.fModal}, {"elements", elements}});
  };
  if (offer.fModal) {
    return layout(Json::list({frame, at(title, 800, 570, "center", "center"), at(line, 800, 680, "center", "center"),
                              at(accept, 800, 850, "center", "center"), at(close, 1575, 25, "right", "top")}));
  }
  return layout(Json::list({frame, at(title, 240, 68, "left", "center"), at(line, 240, 142, "left", "center"),
                            at(accept, 1610, 105, "right", "center"), at(close, 1775, 105, "right", "center"),
                            Json::object({{"tween", "this"}, {"field", "y"}, {"from", 240}, {"to", 0}})}));
}

std::optional<std::string> layouts(std::string_view) {
  Json layouts = Json::list();
  for (const Offer& offer : kOffers) layouts.add(layoutOf(offer));
  return Json::object({{"layouts", layouts}}).write(2);
}

const Feature feature{
    info(MsgTag::kTagMessageIncentiveActions, &incentiveActions),
    Content{"*/config/incentiveBannersClient.json", &layouts},
    servlet("members/facebookOfferWall", R"({"facebook_offer_id": 99})"),
    ChatCommand{"/banner", &order},
    setting("banner", "1|2|3|8|11|12", "the banner with this action is the next to be due",
            [](Player& player, const Setting& value) { order(player, value.st); }),
};

}  // namespace banners_cpp
}  // namespace standin
