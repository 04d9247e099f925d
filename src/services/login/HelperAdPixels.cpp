/*
 * Runs a two-step exchange with the web server: the first request gets a list of pixels, the
 * second reports which of them the page accepted. The pixels are fired while the first answer is
 * being read, in the constructor of its return value, so their states are ready when the
 * completion callback runs. Failures at either step end in the same final callback, which gets the
 * user id and no result.
 */
#include "services/login/HelperAdPixels.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "platform/formats/Json.h"
#include "platform/network/Url.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/HelperDeveloper.h"
#include "services/game_context/Plat.h"
#include "services/game_context/URLs.h"
#include "services/session/HelperJSON.h"
#include "services/web_server/Wreq.h"

namespace services {

using platform::Json;

namespace helperAdPixels_cpp {

enum PixelAction { KactionGet = 1, KactionSet = 2 };
enum PixelState { SUCCESS = 1, FAILURE = 2 };

// Adds the web server's scheme to a partner's address, which comes as "//partner/pixel".
std::string urlWhole(std::string_view url) {
  std::string stScheme = platform::urlScheme(url);
  if (stScheme == "http" || stScheme == "https") return std::string(url);
  url.remove_prefix(std::min(url.find_first_not_of(":/"), url.size()));
  return text(platform::urlScheme(URLs::urlMain()), "://", url);
}

// An exception from the page call becomes false, so one pixel that fails doesn't stop those after
// it.
bool fFire(std::string_view url) {
  try {
    HelperBrowser::externalCall("onPixelEvent", {"TriggerPixel", urlWhole(url)});
    return true;
  } catch (const std::exception&) {
    return false;
  }
}

// Fires the pixels that the answer lists.
class WretvalAdPixels : public Wretval {
 public:
  WretvalAdPixels(Wreq* wreq, const std::string& stAnswer) : Wretval(wreq) {
    Json json = HelperJSON::parse(stAnswer);
    // An empty answer counts as a list without pixels, not as an error.
    if (json.fNone() && !stAnswer.empty()) {
      stError = HelperJSON::stUnusable(stAnswer);
      Output::error("WretvalAdPixels", *stError);
    }
    for (const Json& pixel : json["pixels"].elements()) {
      bool fFired = fFire(pixel["url"].text());
      // The id is passed on as the JSON value it came as, so 7 stays a number and "x" a string.
      rgPixelResponses.add(Json::object({{"id", pixel["id"]}, {"state", int(fFired ? SUCCESS : FAILURE)}}));
    }
  }

  Json rgPixelResponses = Json::list();
};

class WreqAdPixels : public WreqFor<WretvalAdPixels> {
 public:
  WreqAdPixels(PixelAction action, int32_t userid) : WreqFor(Kservlet::AdPartnerPixels, Kloadfail::Warning, false) {
    setValue("action", int(action));
    setValue("userID", userid);
  }
};

// One exchange with the web server. It is kept alive by the callbacks that are still to come.
struct Exchange : Object {
  const int32_t userid;
  KeptCallback<void(int32_t)> functionCallback;
  int32_t cPixelsTriggered = 0;

  Exchange(int32_t userid, const Callback<void(int32_t)>& functionCallback)
      : userid(userid), functionCallback(functionCallback) {}

  void getPixelsComplete(const WretvalAdPixels& wretval) {
    if (!wretval.fSuccess()) {
      Output::warn("HelperAdPixels", "getPixelsComplete failed ", *wretval.stError);
      return finish();
    }
    // Counts the listed pixels, whether or not they fired. The report is sent even if the list is
    // empty.
    cPixelsTriggered = int32_t(wretval.rgPixelResponses.count());
    auto wreq = make<WreqAdPixels>(KactionSet, userid);
    wreq->setValue("pixels", Json::object({{"pixels", wretval.rgPixelResponses}}).write());
    wreq->send(nullptr, {this, &Exchange::setPixelsComplete});
  }

  // The answer to the report has the same type as the first one, so any pixels listed in it would
  // have been fired as well. Success and failure differ just in the log line.
  void setPixelsComplete(const WretvalAdPixels& wretval) {
    if (wretval.fSuccess()) {
      Output::info("HelperAdPixels", "HelperAdPixels updated ", cPixelsTriggered, " ad pixels");
    } else {
      Output::info("HelperAdPixels", "HelperAdPixels failed to update ", cPixelsTriggered,
                   " ad pixels: ", *wretval.stError);
    }
    finish();
  }

  void finish() { functionCallback.callOnce(userid); }
};

}  // namespace helperAdPixels_cpp

void HelperAdPixels::start(int32_t userid, const Callback<void(int32_t)>& functionCallback) {
  using namespace helperAdPixels_cpp;
  // This reference holds the exchange until a callback has been registered that keeps it.
  Ref<Exchange> exchange = make<Exchange>(userid, functionCallback);
  if (!Plat::fDesktop() || HelperDeveloper::fStandAlone()) {
    // Waiting for the next frame keeps the callback out of this call when no request is made.
    Delayer::nextFrame({exchange.get(), &Exchange::finish});
  } else {
    make<WreqAdPixels>(KactionGet, userid)->send(nullptr, {exchange.get(), &Exchange::getPixelsComplete});
  }
}

}  // namespace services
