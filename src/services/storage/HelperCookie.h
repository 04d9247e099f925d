#pragma once

#include <string>
#include <string_view>

#include "platform/storage/KeyValueStore.h"
#include "platform/web_page/WebPage.h"
#include "services/storage/KstorageKey.h"

namespace services {

// The cookies of the page that hosts a browser build. Everywhere else, each of these functions throws. An error in the
// page is logged, and gives null.
class HelperCookie {
 public:
  using StoredValue = platform::StoredValue;
  // Gets the cookie's name and value. The value is missing or empty if there is no such cookie.
  using EvercookieCallback = Callback<void(const platform::WebPage::Arguments&)>;

  static bool fCookiesSupported();

  static void setCookie(const KstorageKey& key, const StoredValue& value) { setCookie(stCookie(key), value); }
  static StoredValue getCookie(const KstorageKey& key) { return getCookie(stCookie(key)); }
  static void removeCookie(const KstorageKey& key) { removeCookie(stCookie(key)); }
  // Sets a cookie that survives the deletion of others. The page answers later, and only to the latest caller.
  static void setEvercookie(const KstorageKey& key, std::string_view stValue) { setEvercookie(stCookie(key), stValue); }
  static void getEvercookie(const KstorageKey& key, const EvercookieCallback& fnCallback) {
    getEvercookie(stCookie(key), fnCallback);
  }

  // The same by the cookie's own name; only the start-up calls these.
  static void setCookie(std::string_view stCookie, const StoredValue& value);
  static StoredValue getCookie(std::string_view stCookie);
  static void removeCookie(std::string_view stCookie);
  static void setEvercookie(std::string_view stCookie, std::string_view stValue);
  static void getEvercookie(std::string_view stCookie, const EvercookieCallback& fnCallback);

 private:
  static std::string stCookie(const KstorageKey& key);
};

}  // namespace services
