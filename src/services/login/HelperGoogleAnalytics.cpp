/*
 * Writes each hit as the query of a "/collect" address and sends it by loading that address as a
 * file. Both the static functions of HelperGoogleAnalytics and the methods of AnalyticsTracker end
 * in urlOfHit, which adds the fields common to all hits: the device's id, the user id, the kind of
 * client and the click id. Events pass through urlOfEvent first. Free texts are escaped before
 * they are joined, so that they can't break up the query.
 */
#include "services/login/HelperGoogleAnalytics.h"

#include <limits>

#include "base/Text.h"
#include "core/debugging/Output.h"
#include "core/helpers/PRandom.h"
#include "platform/clock/Clock.h"
#include "platform/device/OperatingSystem.h"
#include "platform/formats/Digest.h"
#include "services/game_context/Kcorvella.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Plat.h"
#include "services/game_context/Settings.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloadmgr.h"
#include "services/login/AnalyticsTracker.h"
#include "services/storage/HelperSharedObject.h"

namespace services {

// The text of a row is sent as the event's action, so changing it changes what is reported.
const Kgoogleanalytics Kgoogleanalytics::SignUpView{"SignUpView"}, Kgoogleanalytics::SignUpAttempt{"SignUpAttempt"},
    Kgoogleanalytics::SignUpSuccess{"SignUpSuccess"}, Kgoogleanalytics::WonCoins{"WonCoins"},
    Kgoogleanalytics::SpentCoins{"SpentCoins"}, Kgoogleanalytics::BoughtGems{"BoughtGems"},
    Kgoogleanalytics::SpentGems{"SpentGems"}, Kgoogleanalytics::GoToPlace{"GoToPlace"},
    Kgoogleanalytics::PaymentDialogShown_Resident{"PaymentDialogShown_Resident"},
    Kgoogleanalytics::PaymentDialogShown_Gems{"PaymentDialogShown_Gems"},
    Kgoogleanalytics::PaymentDialogShown_Gift{"PaymentDialogShown_Gift"},
    Kgoogleanalytics::PaymentDialogShown_IgnoreCountry{"PaymentDialogShown_IgnoreCountry"},
    Kgoogleanalytics::PaymentDialogCheckout{"PaymentDialogCheckout"}, Kgoogleanalytics::GlazeDriver{"GlazeDriver"},
    Kgoogleanalytics::GlazeInit{"GlazeInit"}, Kgoogleanalytics::GlazeFallback{"GlazeFallback"},
    Kgoogleanalytics::GlazeFailure{"GlazeFailure"}, Kgoogleanalytics::Heartbeat{"Heartbeat"};

namespace helperGoogleAnalytics_cpp {

// The analytics service's host. Without one, the events go to the web server.
constexpr std::string_view kAnalyticsHost = "";
constexpr std::string_view kPropertyLowVolume = "UA-51860274-3";

// The random id of this device, created at the first use.
class GUID {
 public:
  // Returns the stored id if there is one. Otherwise it hashes the time, the operating system, a
  // random number and a counter, gives the result the shape of a GUID and stores it, so that later
  // calls find the same id.
  static std::string create() {
    std::string stid = HelperSharedObject::readString(KstorageKey::GUID);
    if (!stid.empty()) return stid;
    static int32_t cid = 0;
    stid = platform::sha1(text(platform::clock().date(), int(platform::operatingSystem()),
                               randomFraction() * std::numeric_limits<double>::max(), cid++));
    // In a hexadecimal digest the characters from 'a' on are the digits a to f, which become
    // capitals.
    for (char& c : stid) {
      if (c >= 'a') c += 'A' - 'a';
    }
    stid.resize(32);
    // Inserts from the back, so that a new hyphen doesn't shift the places still to come. The 32
    // digits become groups of 8, 4, 4, 4 and 12, which makes 36 characters.
    for (std::size_t ihyphen : {20, 16, 12, 8}) stid.insert(ihyphen, "-");
    HelperSharedObject::write(KstorageKey::GUID, stid);
    return stid;
  }
};

// Writes the given number of hexadecimal digits, highest first. cdigit is already lowered when the
// shift uses it, so two digits are taken at shifts 4 and 0: 0xE9 gives "%E9".
void appendEscaped(std::string& result, uint32_t unit, int cdigit) {
  constexpr char digits[] = "0123456789ABCDEF";
  result += cdigit == 4 ? "%u" : "%";
  while (cdigit-- > 0) result += digits[unit >> (cdigit * 4) & 15];
}

// Escapes a text as the service expects it: UTF-16 code units beyond Latin-1 become %uXXXX.
std::string escaped(std::string_view st) {
  std::string result;
  // There is no step in the loop's head because nextCharacter moves the position past the
  // character it reads.
  for (std::size_t position = 0; position < st.size();) {
    char32_t code = nextCharacter(st, position);
    // The limit of 128 guards the cast to char: U+012B would otherwise be cut to 0x2B and pass for
    // a plus sign.
    bool fPlain = fLetter(code) || fDigit(code) ||
                  (code && code < 128 && std::string_view("@*_+-./").find(char(code)) != std::string_view::npos);
    if (fPlain) {
      result += char(code);
    } else if (code < 256) {
      appendEscaped(result, code, 2);
    } else if (code < 0x10000) {
      appendEscaped(result, code, 4);
    } else {
      // Splits the character into a surrogate pair. For U+1F600 the first unit is 0xD800 + (0xF600
      // >> 10) = 0xD83D and the second 0xDC00 + 0x200 = 0xDE00. The second needs no subtraction,
      // as 0x10000 has no bits among the lowest ten.
      appendEscaped(result, 0xD800 + ((code - 0x10000) >> 10), 4);
      appendEscaped(result, 0xDC00 + (code & 0x3FF), 4);
    }
  }
  return result;
}

// Serves as the completion callback of tracked events; a load that yields no asset is passed over
// without a log line.
void onTracked(const Kgoogleanalytics* kgoogleanalytics, const Asset& asset) {
  if (asset) Output::info("HelperGoogleAnalytics", "Google tracked ", kgoogleanalytics->stAction());
}

// `stFields` are the fields of this type of hit. Only screen views name a screen.
std::string urlOfHit(std::string_view stPropertyId, std::string_view stType, std::string_view stFields,
                     std::string_view stScreen = {}) {
  std::string stHost(kAnalyticsHost);
  if (stHost.empty()) stHost = text(URLs::stWebServer(), ":", URLs::portWebServer());
  std::string url =
      text("http://", stHost, "/collect?v=1&tid=", stPropertyId, "&t=", stType, "&cid=", GUID::create(), stFields);
  // A user id of 0 means that nobody is signed in, and the field is left out.
  if (HelperGoogleAnalytics::useridMe) url += text("&uid=", HelperGoogleAnalytics::useridMe);
  url += Plat::fMobile() ? "&ds=app" : "&ds=web";
  // Mobile hits carry the brand and a screen name in any case, with the brand standing in for a
  // missing screen. Web hits have both fields just when a screen is named.
  if (Plat::fMobile() || !stScreen.empty()) {
    std::string stBrand = Kcorvella::current()->toString();
    url += text("&an=", stBrand, "&cd=", stScreen.empty() ? stBrand : escaped(stScreen));
  }
  std::string stClick = Kruntime::fWeb() ? URLs::urlBrowserVars("gclid") : std::string();
  if (!stClick.empty()) url += "&gclid=" + stClick;
  // The random number makes each address different, so that a cache doesn't answer in place of the
  // server.
  return text(url, "&z=", randomFraction());
}

std::string urlOfEvent(std::string_view stPropertyId, std::string_view stCategory, std::string_view stAction,
                       std::string_view stLabel, std::string_view stValue) {
  // Category and action are sent in any case, while an empty label or value leaves out its field.
  std::string stFields = text("&ec=", escaped(stCategory), "&ea=", escaped(stAction));
  if (!stLabel.empty()) stFields += "&el=" + escaped(stLabel);
  if (!stValue.empty()) stFields += "&ev=" + escaped(stValue);
  return urlOfHit(stPropertyId, "event", stFields);
}

void send(const std::string& url, const Qloadmgr::Complete& functionComplete = nullptr) {
  Qloadmgr::addFile(url, functionComplete, {.kloadfail = Kloadfail::Silent});
}

// Uses the environment's name as the category, which keeps events of different environments apart
// within one account.
void sendTrackingEvent(std::string_view stPropertyId, const Kgoogleanalytics* kgoogleanalytics,
                       std::string_view stLabel, std::string_view stValue) {
  send(urlOfEvent(stPropertyId, Kenv::current()->stUrl(), kgoogleanalytics->stAction(), stLabel, stValue),
       {kgoogleanalytics, &onTracked});
}

}  // namespace helperGoogleAnalytics_cpp

void HelperGoogleAnalytics::track(const Kgoogleanalytics* kgoogleanalytics, std::string_view stLabel,
                                  std::string_view stValue) {
  const WebServerSettings* settings = WebServerSettings::instance();
  // If there are no settings yet, the account is an empty text. The temporary string lives until
  // the call returns, and the address is composed within that call.
  helperGoogleAnalytics_cpp::sendTrackingEvent(settings ? settings->googleAnalyticsAccount : std::string(),
                                               kgoogleanalytics, stLabel, stValue);
}

void HelperGoogleAnalytics::trackLowVolume(const Kgoogleanalytics* kgoogleanalytics, std::string_view stLabel,
                                           std::string_view stValue) {
  helperGoogleAnalytics_cpp::sendTrackingEvent(helperGoogleAnalytics_cpp::kPropertyLowVolume, kgoogleanalytics, stLabel,
                                               stValue);
}

void AnalyticsTracker::pageView(std::string_view stSite, std::string_view stPage) const {
  using namespace helperGoogleAnalytics_cpp;
  send(urlOfHit(m_stPropertyId, "pageview", text("&dh=", escaped(stSite), "&dp=", escaped(stPage))));
}

void AnalyticsTracker::screenView(std::string_view stScreen) const {
  using namespace helperGoogleAnalytics_cpp;
  // The screen goes in as its own argument and not among the fields, because urlOfHit joins it
  // with the brand.
  send(urlOfHit(m_stPropertyId, "screenview", {}, stScreen));
}

void AnalyticsTracker::event(std::string_view stCategory, std::string_view stAction, std::string_view stLabel,
                             std::string_view stValue) const {
  using namespace helperGoogleAnalytics_cpp;
  // Sent without a completion callback, so unlike track() it logs nothing on success.
  send(urlOfEvent(m_stPropertyId, stCategory, stAction, stLabel, stValue));
}

}  // namespace services
