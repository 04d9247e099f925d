/*
 * Defines the services on whose walls players earn gems, and builds the address of a wall's page
 * for a player. Each service has a template with names in braces; urlProvider cuts it up and has
 * fill look up each name, first among the values of the player and the game, then in the service's
 * element of the properties. The finished address is checked, and an empty string means that there
 * is no page to show.
 */
#include "features/gem_central/KGemProvider.h"

#include <cmath>

#include "core/display_strings/FString.h"
#include "core/helpers/HelperString.h"
#include "platform/network/Loopback.h"
#include "platform/network/Url.h"
#include "server/server_objects/player_interface/Kgender.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Plat.h"
#include "services/game_context/URLs.h"

namespace gem_central {
namespace kGemProvider_cpp {

// Searches depth first and counts the starting element itself. A match deep inside the first child
// therefore wins over the second child. An empty Xml, for which fNone() holds, means not found.
platform::Xml findElement(const platform::Xml& xml, std::string_view stName) {
  if (xml.name() == stName) return xml;
  for (const platform::Xml& child : xml.children()) {
    if (platform::Xml found = findElement(child, stName); !found.fNone()) return found;
  }
  return {};
}

}  // namespace kGemProvider_cpp

// The element found is a temporary, so the attribute is copied into a string before the expression
// ends.
std::string VellumProperties::value(std::string_view stElement, std::string_view stAttribute) const {
  return std::string(kGemProvider_cpp::findElement(m_xml, stElement).attribute(stAttribute));
}

// clang-format off
const KGemProvider
    KGemProvider::Encrave{56, "Encrave", "encrave", "encrave", "http://{landing}?uid={userid}&country=US"},
    KGemProvider::FacebookTrialPay{2, "TrialPay", "trialpay"},
    KGemProvider::FacebookSuperSonic{2, "SuperSonic", "supersonic"},
    KGemProvider::JunGroup{18, "JunGroup", "jungroup", "jungroup",
        "https://{host}/embedded_videos/catalog_frame?uid={userid}&site={site}&pid={campaignID}&sub_id={userid}_{now}"},
    KGemProvider::Matomy{17, "Matomy", "matomy", "matomy",
        "http://{host}/offer/?id={campaignID}&user_id={userid}&gender={gender}&age=55&offer=5"},
    KGemProvider::PayGarden{64, "PayGarden", "paygarden", "paygarden", "{paymentURL}?{postback}&account-id={userid}"},
    KGemProvider::Personaly{66, "Personaly", "personaly", "personaly",
        "http://{host}/widget/?appid={appID}&userid={userid}&date_of_birth=1961-01-01&gender={gender}"},
    KGemProvider::Radium{29, "Radium", "radiumone", "gwallet",
        "http://{host}/network-node/impression?appId={campaignID}&userId={userid}&gender={gender}&age=55"},
    KGemProvider::SponsorPay{32, "SponsorPay", "sponsorpay", "sponsorpay",
        "http://{host}/?appid={campaignID}&uid={userid}&gender={gender}"},
    KGemProvider::SuperRewards{36, "SuperRewards", "superrewards", "superrewards",
        "http://{host}/super/offers?h={campaignID}&uid={userid}"},
    KGemProvider::SuperSonic{21, "SuperSonic", "supersonic", "supersonic",
        "http://{host}/delivery/panel.php?applicationKey={campaignID}&applicationUserId={userid}"},
    KGemProvider::MobileOfferWall{49, "Offer Wall", "offer_wall"},
    KGemProvider::TrialPay{63, "TrialPay", "trialpay", "trialpay",
        "https://{host}/dispatch/{nonFBCampaignID}?sid={userid}&order_info={userid}"},
    KGemProvider::Virool{35, "Virool", "virool", "virool", "http://{host}/offers/wall/{campaignID}?suid={userid}"},
    KGemProvider::OfferToro{74, "OfferToro", "offer_torro", "offertoro", "http://{host}/ifr/show/1562/{userid}/{appID}"},
    KGemProvider::AdKnowledge{67, "AdKnowledge", "ad_bistro", "adknowledge",
        "{main}offerwalls/adknowledge.jsp?affiliateID={affiliateID}&authToken={authToken}&userID={userid}"},
    KGemProvider::RevenueUniverse{75, "Revenue Universe", "revenue_universe", "revenueuniverse",
        "http://{host}/wall/{deploymentID}/offers?uid={userid}"},
    KGemProvider::AdGateMedia{80, "AdGate Media", "adgate_media", "adgatemedia",
        "http://{host}/{wallID}/{userid}?gender={gender}"};
// clang-format on

int32_t KGemProvider::providerId() const {
  // The providers are static objects, so comparing addresses identifies them. The mobile wall has
  // two ids: 48 on an iPad, and its own 49 elsewhere.
  return this == MobileOfferWall && Plat::fIpad() ? 48 : valueBase();
}

// The names handled here take precedence: an attribute called "userid" or "now" in the properties
// would never be read.
std::string KGemProvider::fill(std::string_view stName, const VellumProperties& properties, const PlayerMe& me) const {
  if (stName == "userid") return text(me.userid());
  // Any gender other than Male is passed on as "f".
  if (stName == "gender") return me.kgender() == Kgender::Male ? "m" : "f";
  if (stName == "now") return text(std::floor(Date::now().milliseconds));
  if (stName == "main") return URLs::urlMain();
  // Yields a whole run of encoded name=value pairs, not a single value, so the template puts it
  // directly after the question mark.
  if (stName == "postback") {
    return platform::formEncoded({{"email", me.stEmail()}, {"postback-url", URLs::urlMain() + "completePayGarden"}});
  }
  // Not a value itself: it picks the attribute that holds the host in this environment, and the
  // lookup below reads it.
  if (stName == "landing") stName = Kenv::current() == Kenv::Pellory ? "hostPellory" : "host";
  return properties.value(m_stElement, stName);
}

std::string KGemProvider::urlProvider(const VellumProperties& properties, const PlayerMe& me) const {
  std::string url;
  for (std::string_view piece : HelperString::split(m_stPage, '{')) {
    std::size_t iend = piece.find('}');
    url += iend == piece.npos ? std::string(piece)
                              : text(fill(piece.substr(0, iend), properties, me), piece.substr(iend + 1));
  }
  std::string stScheme = platform::urlScheme(url);
  // Checked after filling, because some templates begin with a value that brings its own scheme. A
  // provider without a template ends here too, as its address is empty.
  if (stScheme != "http" && stScheme != "https") return {};
  if (url.find_first_of("/?", stScheme.size() + 3) == stScheme.size() + 3) return {};
  // A server on this machine has no certificate, so it is reached by http.
  return platform::fOnThisMachine(url) ? url.replace(0, stScheme.size(), "http") : url;
}

// Two providers have a notice; for the others the result is empty.
std::string KGemProvider::overlayMessageProvider() const {
  if (this == OfferToro) return LS("Pages.OfferToro.notice").toString();
  return this == RevenueUniverse ? LS("Pages.RevenueUniverse.notice").toString() : "";
}

}  // namespace gem_central
