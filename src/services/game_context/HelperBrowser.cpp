/*
 * Opens web addresses and carries calls between the client and its hosting page. Most traffic to
 * the page goes through externalCall, which first makes sure that there is a page and that its
 * script has answered isReady. Code that starts earlier hands its work to delayUntilJSReady, which
 * polls until that answer comes. The static s_state holds the answer, the ids for our own pages
 * and the last opened address, so setIdsForRequests must come before openWindow if the session is
 * to be added.
 */
#include "services/game_context/HelperBrowser.h"

#include "base/Error.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "platform/clock/Clock.h"
#include "platform/network/OpenUrl.h"
#include "platform/network/Url.h"
#include "services/game_context/URLs.h"
#include "services/loading/Secrets.h"

namespace services {

using platform::Json;

namespace helperBrowser_cpp {

// For functions that make no sense without a page. Those that also work elsewhere, such as
// openWindow, ask platform::webPage() themselves and handle null.
platform::WebPage& page() {
  if (!platform::webPage()) {
    throw Error("Attempt to call extenal interface from a platform where it isn't supported");
  }
  return *platform::webPage();
}

platform::WebPage& pageWhenReady() {
  platform::WebPage& page = helperBrowser_cpp::page();
  if (!HelperBrowser::fJavaScriptReady()) {
    throw Error("Attempt to call extenal interface before javascript is ready");
  }
  return page;
}

// Follows JavaScript's idea of truth: 0 and empty text are false, while a value of a kind after
// Text counts as true even if it has no content.
bool fTrue(const Json& value) {
  return value.flag() || value.number() || !value.text().empty() || value.kind() > Json::Kind::Text;
}

// Whether the address is on our web server, and not on another whose name begins alike.
bool fOnWebServer(std::string_view url) {
  std::string urlMain = URLs::urlMain();
  // Every address starts with an empty text, so without the first test an unset main URL would
  // match all of them.
  if (urlMain.empty() || !url.starts_with(urlMain)) return false;
  return urlMain.ends_with('/') || url.size() == urlMain.size() ||
         std::string_view("/?#").find(url[urlMain.size()]) != std::string_view::npos;
}

// Asks the page four times a second whether it is ready, without a limit.
struct WaitForPage : virtual Object {
  void wait() { Delayer::call(250, {this, &WaitForPage::test}); }
  void test() {
    if (HelperBrowser::fJavaScriptReady()) {
      Output::trace("HelperBrowser", "JS is Ready");
      fnCallback.callOnce();
      return;
    }
    // Four tests make a second, so only tests 0, 4, 8 and so on are traced, about one line a
    // second.
    if (cCall++ % 4 == 0) Output::trace("HelperBrowser", "JS not ready, retrying...");
    wait();
  }

  KeptCallback<void()> fnCallback;
  int32_t cCall = 0;
};

}  // namespace helperBrowser_cpp

HelperBrowser::State HelperBrowser::s_state;

void HelperBrowser::setIdsForRequests(std::string_view stSessionId, std::string_view stUserId) {
  s_state.stSessionId = stSessionId;
  s_state.stUserId = stUserId;
}

void HelperBrowser::openWindow(std::string_view url, std::string_view stWindow) {
  constexpr double kSecondsDoubleClick = 0.5;
  std::string urlWhole(url);
  // Both ids are needed; if either is empty, the address opens unchanged.
  if (!s_state.stSessionId.empty() && !s_state.stUserId.empty() && helperBrowser_cpp::fOnWebServer(url)) {
    urlWhole = platform::urlWithVariables(url, {{"sessionID", s_state.stSessionId}, {"userID", s_state.stUserId}});
  }
  double seconds = platform::clock().seconds();
  // The comparison includes the added ids, so the same page opened again after sign-in is not
  // taken for a double click. A dropped repeat doesn't renew the time: after an opening at 10.0 s,
  // one at 10.4 s is dropped and one at 10.6 s opens.
  if (urlWhole == s_state.urlOpened && seconds - s_state.secondsOpened < kSecondsDoubleClick) return;
  s_state.urlOpened = urlWhole;
  s_state.secondsOpened = seconds;
  // Logs the address as it was passed in, not urlWhole, which may contain the session id.
  Output::trace("HelperBrowser", "opening url: ", withoutSecrets(url));
  if (platform::WebPage* page = platform::webPage()) {
    page->openWindow(urlWhole, stWindow);
  } else {
    platform::openUrl(urlWhole);
  }
}

void HelperBrowser::openOverlay(std::string_view url, std::string_view message) {
  if (platform::WebPage* page = platform::webPage()) page->call("create_overlay", {url, message});
}

void HelperBrowser::navigateTo(std::string_view url, bool fPost) {
  if (!platform::webPage()) {
    // The device's browser can only fetch an address (GET), so the address must contain everything that the page needs.
    platform::openUrl(url);
  } else if (fPost) {
    externalCall("MBX.web.urlRedirectPost", {url});
  } else {
    externalCall("MBX.web.urlRedirect", {"url_redirect", url});
  }
}

Json HelperBrowser::externalCall(std::string_view functionName, const Arguments& arguments) {
  // Stands outside the try block, so a missing or unready page throws to the caller, while an
  // error in the call itself ends in the null result below. A caller can't tell that null from a
  // page function that returned nothing.
  platform::WebPage& page = helperBrowser_cpp::pageWhenReady();
  if (Debugging::fShowJavascriptCalls) {
    std::string stArguments(functionName);
    for (const Json& argument : arguments) stArguments += "," + argument.text(argument.write());
    Output::debug("HelperBrowser", "calling Java Script: ", functionName, " with args: ", withoutSecrets(stArguments));
  }
  try {
    Json result = page.call(functionName, arguments);
    if (Debugging::fShowJavascriptCalls) {
      Output::debug("HelperBrowser", "Java Script return value: ", result.text(result.write()));
    }
    return result;
  } catch (const std::exception& error) {
    Output::error("HelperBrowser", "error calling ", functionName, " : ", error.what());
    return Json();
  }
}

// False means that the page refused the callback; a missing or unready page throws instead.
bool HelperBrowser::registerExternalCallback(std::string_view name, const Callback<void(const Arguments&)>& fn) {
  platform::WebPage& page = helperBrowser_cpp::pageWhenReady();
  try {
    page.expose(name, fn);
    Output::trace("HelperBrowser", "callback registered ", name);
    return true;
  } catch (const std::exception& error) {
    Output::trace("HelperBrowser", "error registering callback ", name, " : ", error.what());
    return false;
  }
}

bool HelperBrowser::fJavaScriptReady() {
  platform::WebPage& page = helperBrowser_cpp::page();
  // Once the page has said yes it isn't asked again. Until then, each call asks anew.
  if (s_state.fJSReady) return true;
  try {
    s_state.fJSReady = helperBrowser_cpp::fTrue(page.call("isReady", {}));
  } catch (const std::exception& error) {
    // An exception counts as "not yet": the flag stays false and the next call tries again.
    Output::trace("HelperBrowser", "Error checking if JS is ready, guess it isn't");
    Output::trace("HelperBrowser", error.what());
  }
  return s_state.fJSReady;
}

void HelperBrowser::delayUntilJSReady(const Callback<void()>& fnCallback) {
  // Called only for its exception, so that a missing page is reported here to the caller and not
  // later from the timer.
  helperBrowser_cpp::page();
  Output::trace("HelperBrowser", "Checking to see if JS is ready...");
  Ref<helperBrowser_cpp::WaitForPage> wait = make<helperBrowser_cpp::WaitForPage>();
  wait->fnCallback = fnCallback;
  // The first test comes after 250 ms, so the callback never runs inside this call, even if the
  // page is ready already.
  wait->wait();
}

std::string HelperBrowser::getBrowserAgent() {
  // externalCall can call functions but not read properties, hence the detour through toString.
  return externalCall("window.navigator.userAgent.toString").text();
}

// The name doesn't count at the very beginning, where browsers name another one for compatibility.
bool HelperBrowser::fAgentNames(std::string_view stBrowser) {
  // The agent is put in lower case, so stBrowser must be in lower case, too. In "chrome/5
  // safari/7" the search from 1 misses "chrome" at 0 and finds "safari" at 9.
  std::string stAgent = lowerCase(getBrowserAgent());
  return stAgent.find(stBrowser, 1) != stAgent.npos;
}

void HelperSplashScreen::clearSplashScreen() {
  platform::WebPage* page = platform::webPage();
  if (!s_fShowing || !page) return;
  Output::trace("HelperSplashScreen", "clearing web page splash screen");
  try {
    // Bypasses externalCall, which would swallow the error. The flag falls only after the call has
    // succeeded, so a later call can try again.
    page->call("MBX.web.qyLoginReady", {});
    s_fShowing = false;
  } catch (const std::exception& error) {
    Output::warn("HelperSplashScreen", "the page doesn't clear it: ", error.what());
  }
}

}  // namespace services
