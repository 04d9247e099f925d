#include "services/storage/HelperCookie.h"

#include "base/Error.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "services/game_context/HelperBrowser.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Kruntime.h"
#include "services/storage/Verification.h"

namespace services {

using platform::Json;
using platform::StoredValue;

namespace helperCookie_cpp {

constexpr int32_t cminuteLifetime = 525600;  // 365 days

Json jsonFromValue(const StoredValue& value) {
  switch (value.kind) {
    case StoredValue::Text:
      return value.text;
    case StoredValue::Number:
      return value.number;
    case StoredValue::Flag:
      return value.number != 0;
    default:
      return Json();
  }
}

StoredValue valueFromJson(const Json& json) {
  switch (json.kind()) {
    case Json::Kind::None:
      return StoredValue();
    case Json::Kind::Number:
      return json.number();
    case Json::Kind::Flag:
      return json.flag();
    default:
      return json.text(json.write());
  }
}

// The first argument must be the cookie's name.
Json callPage(std::string_view stFunction, const platform::WebPage::Arguments& arguments) {
  if (!HelperCookie::fCookiesSupported()) throw Error("Cookies are unsupported in this context");
  std::string stCookie = arguments[0].text();
  if (Debugging::fVerifyCookiesAndSharedObjectSaves) {
    std::string stValue = arguments.size() > 1 ? verification::stValue(stCookie, valueFromJson(arguments[1])) : "";
    Output::debug("HelperCookie", "calling ", stFunction, " with args: ", stCookie, " ", stValue);
  }
  try {
    if (!platform::webPage()) throw Error("there is no hosting page");
    Json result = platform::webPage()->call(stFunction, arguments);
    if (Debugging::fVerifyCookiesAndSharedObjectSaves) {
      Output::debug("HelperCookie", stFunction, " gave: ", verification::stValue(stCookie, valueFromJson(result)));
    }
    return result;
  } catch (const std::exception& error) {
    Output::error("HelperCookie", "error calling ", stFunction, " : ", error.what());
    return Json();
  }
}

std::string stEvercookieWritten;

void verifyEvercookie(const platform::WebPage::Arguments& arguments) {
  if (arguments.size() < 2) return;
  verification::compare("persistent cookie", arguments[0].text(), stEvercookieWritten, arguments[1].text());
}

}  // namespace helperCookie_cpp

bool HelperCookie::fCookiesSupported() {
  return Kruntime::fWeb();
}

std::string HelperCookie::stCookie(const KstorageKey& key) {
  if (key.fSimpleCookie) return key.name;
  return text("mbx__", Kenv::current() ? Kenv::current()->stUrl() : std::string_view(), "__", key.name);
}

void HelperCookie::setCookie(std::string_view stCookie, const StoredValue& value) {
  using namespace helperCookie_cpp;
  callPage("MBX.web.setCookie", {stCookie, jsonFromValue(value), cminuteLifetime});
  if (Debugging::fVerifyCookiesAndSharedObjectSaves) {
    verification::compare("cookie", stCookie, value, getCookie(stCookie));
  }
}

StoredValue HelperCookie::getCookie(std::string_view stCookie) {
  return helperCookie_cpp::valueFromJson(helperCookie_cpp::callPage("MBX.web.getCookie", {stCookie}));
}

void HelperCookie::removeCookie(std::string_view stCookie) {
  helperCookie_cpp::callPage("MBX.web.removeCookie", {stCookie});
  if (!Debugging::fVerifyCookiesAndSharedObjectSaves) return;
  if (StoredValue value = getCookie(stCookie)) {
    Output::debug("HelperCookie", "Expected non-existent cookie for ", stCookie,
                  " found: ", verification::stValue(stCookie, value));
  }
}

void HelperCookie::setEvercookie(std::string_view stCookie, std::string_view stValue) {
  helperCookie_cpp::callPage("MBX.web.setMbxEvercookie", {stCookie, stValue});
  if (!Debugging::fVerifyCookiesAndSharedObjectSaves) return;
  helperCookie_cpp::stEvercookieWritten = stValue;
  getEvercookie(stCookie, &helperCookie_cpp::verifyEvercookie);
}

void HelperCookie::getEvercookie(std::string_view stCookie, const EvercookieCallback& fnCallback) {
  if (!fCookiesSupported()) throw Error("Cookies are unsupported in this context");
  HelperBrowser::registerExternalCallback("onMbxEvercookieReceived", fnCallback);
  helperCookie_cpp::callPage("MBX.web.getMbxEvercookie", {stCookie});
}

}  // namespace services
