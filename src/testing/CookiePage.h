/*
 * Answers the cookie functions from maps in memory and hands other calls to ScriptedWebPage.
 * Evercookies take two steps: asking only notes the name, and the value reaches the client once
 * the test calls answerEvercookie.
 */
#pragma once

#include "base/Error.h"
#include "platform/web_page/WebPage.h"

namespace testing {

// A hosting page that is ready, and keeps cookies.
class CookiePage : public platform::ScriptedWebPage {
 public:
  CookiePage() { results["isReady"] = true; }

  platform::Json call(std::string_view function, const Arguments& arguments) override {
    // Comes before the dispatch, so that calls meant for the base class fail too.
    if (fFailing) throw base::Error("the page has failed");
    if (function == "MBX.web.getCookie") return find(cookies, arguments);
    if (function == "MBX.web.setCookie") return cookies[arguments[0].text()] = arguments[1];
    // Answers whether the cookie existed: removing it twice gives true, then false.
    if (function == "MBX.web.removeCookie") return cookies.erase(arguments[0].text()) > 0;
    if (function == "MBX.web.setMbxEvercookie") return evercookies[arguments[0].text()] = arguments[1];
    // Only the latest name is kept, so a second request before the answer replaces the first.
    if (function == "MBX.web.getMbxEvercookie") return stEvercookieAsked = arguments[0].text();
    return ScriptedWebPage::call(function, arguments);
  }
  // Sends the page's answer about its evercookie, when the test wants it to come.
  void answerEvercookie() {
    callClient("onMbxEvercookieReceived", {stEvercookieAsked, find(evercookies, {stEvercookieAsked})});
  }

  std::map<std::string, platform::Json> cookies, evercookies;
  std::string stEvercookieAsked;
  bool fFailing = false;

 private:
  static platform::Json find(const std::map<std::string, platform::Json>& cookies, const Arguments& arguments) {
    auto found = cookies.find(arguments[0].text());
    // An unknown name gives a default Json and, unlike operator[], adds no entry to the map.
    return found == cookies.end() ? platform::Json() : found->second;
  }
};

}  // namespace testing
